import { computed, inject, Injectable, signal } from '@angular/core';
import { Cleanings, type TimelineCard, type TimelineDay } from '@/api/cleanings';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { inTime } from '@/utils/async-helpers';
import { dayjs } from '@/utils/date-provider';
import { JobCompletion } from '@/workflow/job-completion';
import { MWNotices } from '@/workflow/mw-notices';
import { MWStore } from '@/workflow/mw-store';
import { sameJob } from '@/workflow/workflow-job';
import type { CalendarPeriod, CalendarWeek } from './jobs-calendar-component';

interface Listed {
  days: TimelineDay[];
  /** In milliseconds; 0 for the copy of an earlier visit. */
  readAt: number;
}

/** A list may be taken for new that long, and a tap waits that long for the card of an old one. */
const FRESH_FOR = 120_000;
const PATIENCE = 2000;

/** What the calendar and the list of the jobs screen show: the month's counts and the chosen week's jobs. */
@Injectable()
export class JobsWeek {
  private readonly cleanings = inject(Cleanings);
  private readonly commonUtils = inject(CommonUtils);
  private readonly jobCompletion = inject(JobCompletion);
  private readonly logger = inject(Logger);
  private readonly mwNotices = inject(MWNotices);
  private readonly mwStore = inject(MWStore);

  readonly calendarJobCounts = signal<Record<string, number>>({});
  /** Why the chosen week couldn't be read; what was known of it before stays listed. */
  readonly error = signal('');
  /** Undefined while nothing is known of the chosen week. */
  private readonly listed = signal<Listed | undefined>(undefined);
  private readonly firstDate = signal('');
  /** By the first day of their week. */
  private readonly cleaningsCache = new Map<string, Listed>();
  private period?: CalendarPeriod;
  private week?: CalendarWeek;

  readonly loading = computed(() => !this.listed() && !this.error());
  readonly hasJobs = computed(() => this.listed()?.days.some(({ cards }) => cards.length) ?? true);
  readonly upcomingCleanings = computed(() => {
    const first = this.firstDate();
    const last = daysAfter(first, 7);
    const days = this.listed()?.days.filter(({ date }) => date >= first && date <= last) ?? [];
    return days.sort((a, b) => a.date.localeCompare(b.date));
  });

  @Loading({ behind: true })
  async changePeriod(period: CalendarPeriod): Promise<void> {
    this.period = period;
    this.cleaningsCache.clear();
    const counts = await this.cleanings.getCalendarJobCounts(period.startDate, period.endDate);
    if (this.period === period) this.calendarJobCounts.set(counts);
  }

  /** Lists the chosen week's jobs from a day on. */
  listFrom(date: string): void {
    this.firstDate.set(date);
  }

  /** What is known of the week shows at once; only a pro who sees nothing yet has to wait for the answer. */
  @Loading({ behind: true })
  async chooseWeek(week: CalendarWeek): Promise<void> {
    this.week = week;
    this.error.set('');
    this.listFrom(week.selectedDate);
    const { startWeekDate } = week;
    const known = this.cleaningsCache.get(startWeekDate) ?? (await this.lastListed(startWeekDate));
    if (this.week === week) this.listed.set(known);
    const overlay = known ? undefined : await this.commonUtils.showLoading();
    await this.getCleanings(week);
    await overlay?.dismiss();
  }

  retry(): void {
    if (this.week) void this.chooseWeek(this.week);
  }

  /** Wherever the pro goes from here, jobs may be changed. */
  leave(): void {
    this.listed.update((listed) => listed && { ...listed, readAt: 0 });
  }

  /** The card as it is now, if the list may be old. Private jobs, and today's, are read as they open. */
  async latest(card: TimelineCard): Promise<TimelineCard> {
    const { card_type, job } = card;
    const isFresh = Date.now() - (this.listed()?.readAt ?? 0) < FRESH_FOR;
    if (isFresh || card_type === 'current_cleaning' || job.type === 'custom') return card;
    return inTime(this.cleanings.fetchCleaning(job.id), PATIENCE, 'Too slow')
      .then((latest) => (latest.job ? latest : card))
      .catch(() => card);
  }

  private async lastListed(start: string): Promise<Listed | undefined> {
    const days = await this.cleanings.lastFetched(start, daysAfter(start, 7));
    return days && { days, readAt: 0 };
  }

  private async getCleanings(week: CalendarWeek): Promise<void> {
    // The pro may choose another week at any time.
    const isChosen = () => this.week === week;
    const start = week.startWeekDate;
    try {
      const listed = this.cleaningsCache.get(start) ?? {
        days: await this.cleanings.fetch(start, daysAfter(start, 7)),
        readAt: Date.now(),
      };
      this.cleaningsCache.set(start, listed);
      if (!isChosen()) return;
      this.listed.set(listed);
      void this.checkIfPastJobNeedsSyncing();
    } catch (failure) {
      this.logger.error(failure);
      if (isChosen()) this.error.set(await this.mwNotices.buildErrorAlert(failure));
    }
  }

  private async checkIfPastJobNeedsSyncing(): Promise<void> {
    const jobId = await this.mwStore.getJobId();
    // A call-out that was undone may have left an old card beside the new one.
    const cards = this.upcomingCleanings()
      .flatMap(({ cards }) => cards)
      .filter(({ job }) => sameJob(job.id, jobId));
    const isPast = cards.length && cards.every(({ card_type }) => card_type === 'past_cleaning');
    if (jobId && isPast) await this.jobCompletion.endClosedJob(jobId);
  }
}

const daysAfter = (date: string, days: number) => dayjs(date).add(days, 'day').format('YYYY-MM-DD');
