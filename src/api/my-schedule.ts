import { inject, Injectable } from '@angular/core';
import { type FormArray, FormControl, FormGroup, Validators } from '@angular/forms';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
import { FormValidators } from '@/utils/form-validators';
import { type TimeBlock, timeRanges } from '@/utils/static-data';
import type { Id } from './job-records';

export interface ScheduleDay {
  date: string;
  /** Empty on a day that clients can't book. */
  time_ranges: { start: string; end: string }[];
}

export interface ScheduleChange {
  start_date: string;
  time_blocks: TimeBlock[];
  /** That day only, or that day and the same weekday after it. */
  schedule_type: 'single_time' | 'recurring';
}

export interface ScheduleCancellations {
  cleanings_to_cancel: {
    date: string;
    time: string;
    service_type_details: { name: string };
    performance: string;
    fee: number;
  }[];
  bonuses_to_cancel: {
    bonus_amount: number;
    keep_bookable_times: string;
    keep_bookable_start_date: string;
    keep_bookable_end_date: string;
  }[];
}

/** Every text is shown as the server sends it. */
export interface AccountChange {
  /** "schedule_change", "pay_rate_change" or another setting. */
  item_type: string;
  created_at: string;
  history_change_cleaning?: string | null;
  data: {
    setting_changed?: string | null;
    times_marked_bookable?: string | null;
    change_created_at?: string | null;
    history_change_created_at?: string | null;
    history_change_days?: string | null;
    team_service_name?: string | null;
    user_new_rate?: number | null;
    user_repeat_rate?: number | null;
  };
}

export type TimeRangeForm = FormGroup<{ start_time: FormControl<string>; end_time: FormControl<string> }>;

const MONTH_LIFETIME = 120000;

/** The pro's bookable hours. */
@Injectable({ providedIn: 'root' })
export class MySchedule {
  private readonly http = inject(HttpClient);
  private readonly store = inject(RodeDuvoruv);

  private expiry?: ReturnType<typeof setTimeout>;

  /** With a key the month comes from its stored copy for the next two minutes. */
  async fetchMonthAvailability(
    month: number,
    year: number,
    key?: 'current-month' | 'next-month',
  ): Promise<ScheduleDay[]> {
    const stored = key && (await this.store.retrieve(`schedule-${key}`));
    if (stored) {
      // A copy from before the application's last start has no timer yet.
      this.expireMonths();
      return stored;
    }
    const records = await this.http.getList<ScheduleDay>(
      path`api/v2/ruzurozoro/schedule?month=${month}&year=${year}`,
    );
    const days = wholeMonth(month, year, records);
    if (key) {
      await this.store.save(`schedule-${key}`, days);
      this.expireMonths();
    }
    return days;
  }

  /** A day's record: from the days already read, else from its month. */
  async findDay(date: string, known: ScheduleDay[] = []): Promise<ScheduleDay | undefined> {
    const isDay = (day: ScheduleDay) => day.date === date;
    const [year, month] = date.split('-').map(Number);
    return known.find(isDay) ?? (await this.fetchMonthAvailability(month, year)).find(isDay);
  }

  fetchDateAvailability(date: string): Promise<unknown> {
    return this.http.get(path`api/v1/ruzurozoro/schedule/${date}?includes=availability`);
  }

  fetchScheduleChangeHistory(): Promise<AccountChange[]> {
    return this.http.getList('api/v1/ruzurozoro/account-change-history');
  }

  /** Always asks the server: an old copy would hide jobs that the change cancels. */
  loadCancellations(change: ScheduleChange): Promise<ScheduleCancellations> {
    return this.http.getNoCache(
      `api/v2/ruzurozoro/cleanings/preview-cancellations/schedule-changes?${this.cancelUrlParams(change)}`,
    );
  }

  cancelUrlParams({ start_date, schedule_type, time_blocks }: ScheduleChange): string {
    return [
      path`start_date=${start_date}&schedule_type=${schedule_type}`,
      ...time_blocks.map(
        ({ start_time, end_time }) =>
          `time_blocks[][start_time]=${start_time}&time_blocks[][end_time]=${end_time}`,
      ),
    ].join('&');
  }

  saveSchedule(change: ScheduleChange & { cancellation_reason_id: Id }): Promise<unknown> {
    void this.forgetMonths();
    return this.http.post('api/v2/ruzurozoro/schedule', change);
  }

  async pauseSchedule(pause: { pause_date: string | Date; pause_reason: string }): Promise<unknown> {
    void this.forgetMonths();
    const id = (await this.store.retrieve('hk_id')) ?? '';
    return this.http.put(path`api/v1/ruzurozoro/${id}/pause`, pause);
  }

  addTimeRange(start = '', end = '', ranges: FormArray<TimeRangeForm>): void {
    const time = (value: string) =>
      new FormControl(value, { nonNullable: true, validators: Validators.required });
    const validators = FormValidators.timeRangesValidation(ranges.controls);
    ranges.push(new FormGroup({ start_time: time(start), end_time: time(end) }, { validators }));
  }

  /** Adds a range half an hour after the last one, six hours long where the day allows it. */
  addNewTimeRange(ranges: FormArray<TimeRangeForm>): void {
    const last = ranges.controls.at(-1);
    if (!last) return this.addTimeRange('08:00', '17:00', ranges);

    const slots = timeRanges().map(({ value }) => value);
    const end = slots.indexOf(last.value.end_time ?? '');
    this.addTimeRange(slots[end + 1], slots[end + 13] ?? slots.at(-1), ranges);
  }

  private expireMonths(): void {
    this.expiry ??= setTimeout(() => {
      this.expiry = undefined;
      void this.forgetMonths();
    }, MONTH_LIFETIME);
  }

  private forgetMonths(): Promise<void> {
    return this.store.delete('schedule-current-month', 'schedule-next-month');
  }
}

/** A day that clients can't book may have no record. */
function wholeMonth(month: number, year: number, records: ScheduleDay[]): ScheduleDay[] {
  const first = dayjs(new Date(year, month - 1));
  return Array.from({ length: first.daysInMonth() }, (_, index) => {
    const date = first.add(index, 'day').format('YYYY-MM-DD');
    return { date, time_ranges: records.find((day) => day.date === date)?.time_ranges ?? [] };
  });
}
