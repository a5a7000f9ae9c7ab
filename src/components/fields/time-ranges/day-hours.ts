import { signal } from '@angular/core';
import { FormArray } from '@angular/forms';
import { MySchedule, type ScheduleDay, type TimeRangeForm } from '@/api/my-schedule';
import type { TimeBlock } from '@/utils/static-data';

/** The bookable hours of one day while they are edited. */
export class DayHours {
  readonly form = new FormArray<TimeRangeForm>([]);
  readonly ranges = signal<TimeRangeForm[]>([]);

  constructor(private readonly mySchedule: MySchedule) {}

  get blocks(): TimeBlock[] {
    return this.form.getRawValue();
  }

  reset(ranges: ScheduleDay['time_ranges'] = []): void {
    this.form.clear();
    for (const { start, end } of ranges) this.mySchedule.addTimeRange(start, end, this.form);
    this.check();
  }

  add(): void {
    this.mySchedule.addNewTimeRange(this.form);
    this.check();
  }

  remove(index: number): void {
    this.form.removeAt(index);
    this.check();
  }

  /** A range is judged by its neighbours, so every change concerns all of them. */
  check(): void {
    for (const range of this.form.controls) range.updateValueAndValidity();
    this.ranges.set([...this.form.controls]);
  }
}
