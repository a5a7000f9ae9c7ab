import { Injectable, type Provider } from '@angular/core';
import {
  DateAdapter,
  MAT_DATE_FORMATS,
  MAT_NATIVE_DATE_FORMATS,
  NativeDateAdapter,
} from '@angular/material/core';
import { dayjs } from '@/utils/date-provider';

const YEAR_FIRST = /^(?<year>\d{4})[-/. ](?<month>\d\d?)[-/. ](?<day>\d\d?)$/;
const YEAR_LAST = /^(?<month>\d\d?)[-/. ](?<day>\d\d?)([-/. ](?<year>(\d\d)?\d\d))?$/;

/** Reads days as local ones; the browser takes "2027-01-15" for the evening before, and "2/31" for March. */
@Injectable()
export class DayAdapter extends NativeDateAdapter {
  /** A day without a year is the coming one. */
  override parse(text: string): Date | null {
    if (!text.trim()) return null;
    const typed = (YEAR_FIRST.exec(text.trim()) ?? YEAR_LAST.exec(text.trim()))?.groups;
    if (!typed) return this.invalid();
    const [month, day] = [Number(typed['month']), Number(typed['day'])];
    const today = dayjs().startOf('day');
    const years = typed['year'] ? [typed['year'].padStart(4, '20')] : [today.year(), today.year() + 1];
    // What can't be a month must be the day.
    const pattern = month > 12 ? 'YYYY-D-M' : 'YYYY-M-D';
    const days = years.map((year) => dayjs(`${year}-${month}-${day}`, pattern, true));
    const found = days.find((day) => day.isValid() && (typed['year'] || !day.isBefore(today)));
    return found?.toDate() ?? this.invalid();
  }

  override deserialize(value: unknown): Date | null {
    return super.deserialize(value && typeof value === 'string' ? dayjs(value).toDate() : value);
  }
}

/** What a calendar needs of its component. */
export const CALENDAR_PROVIDERS: Provider[] = [
  { provide: DateAdapter, useClass: DayAdapter },
  { provide: MAT_DATE_FORMATS, useValue: MAT_NATIVE_DATE_FORMATS },
];
