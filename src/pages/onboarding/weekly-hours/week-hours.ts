import { inject, signal } from '@angular/core';
import { FormArray } from '@angular/forms';
import { MySchedule } from '@/api/my-schedule';
import { DayHours } from '@/components/fields/time-ranges/day-hours';
import { Certification } from '@/core/session/certification';
import { WEEK_DAYS } from '@/utils/static-data';

/** The bookable hours of every week while they are edited. Create it in a field of the screen. */
export class WeekHours {
  private readonly certification = inject(Certification);
  private readonly mySchedule = inject(MySchedule);

  readonly days = WEEK_DAYS.map((day) => ({
    day,
    ticked: signal(false),
    hours: new DayHours(this.mySchedule),
  }));
  readonly form = new FormArray(this.days.map(({ hours }) => hours.form));

  /** Finishes the certification step; a week without any hours isn't sent. */
  async save(): Promise<void> {
    const week = this.days.map(({ day, hours }) => ({ day, time_blocks: hours.blocks }));
    if (!week.some(({ time_blocks }) => time_blocks.length)) {
      throw new Error('You must add available times to save your schedule.');
    }
    await this.certification.finishStep('bookable_times', { ruzurozoro_schedule_week: week });
  }
}
