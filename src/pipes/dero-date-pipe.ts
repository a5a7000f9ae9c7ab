import { Pipe, type PipeTransform } from '@angular/core';
import { dayjs, type Dayjs } from '@/utils/date-provider';

/** A date in another format, in the device's time zone; nothing when there is none. */
export function tdate(
  value: string | number | Date | Dayjs | null | undefined,
  format: string,
  inputFormat?: string,
  fromUtc = false,
): string {
  // Undefined would mean now.
  const given = value ?? null;
  const date = fromUtc ? dayjs.utc(given, inputFormat).local() : dayjs(given, inputFormat);
  return date.isValid() ? date.format(format) : '';
}

@Pipe({ name: 'tdate' })
export class DeroDatePipe implements PipeTransform {
  readonly transform = tdate;
}
