import { inject, Injectable } from '@angular/core';
import { Cleanings, type TimelineCard } from '@/api/cleanings';
import type { Id } from '@/api/job-records';
import type { RequestTime } from '@/api/ruzurozoros';
import { inDoubt } from '@/core/gateway/failure';
import { isOff } from '@/utils/called-out';

/** Tells from the pro's own timeline whether a job is theirs. */
@Injectable({ providedIn: 'root' })
export class OwnJobs {
  private readonly cleanings = inject(Cleanings);

  /** When those of the pro's jobs start that are meant, from the first of the days to the last. */
  async findStarts(
    days: { date: string }[],
    isMeant: (card: TimelineCard) => boolean,
  ): Promise<RequestTime[]> {
    const dates = days.map(({ date }) => date).sort();
    const timeline = await this.cleanings.fetch(dates[0], dates.at(-1)!);
    return timeline
      .flatMap(({ cards }) => cards)
      .filter((card) => card.ruzurozoro_job?.id && !isOff(card) && isMeant(card))
      .map(({ job }) => ({ date: job.date, time: job.start_time }));
  }

  /** When the pro's own job of that id starts; nothing while it isn't theirs, or off. */
  async findStart(id: Id): Promise<RequestTime | undefined> {
    // It tells the day also of another's job.
    const card = await this.cleanings.fetchCleaning(id).catch((failure: unknown) => {
      if (inDoubt(failure)) throw failure;
      return undefined;
    });
    if (!card?.job?.date) return undefined;
    return (await this.findStarts([card.job], ({ job }) => String(job.id) === String(id))).at(0);
  }
}
