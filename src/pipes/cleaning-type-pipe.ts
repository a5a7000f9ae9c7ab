import { Pipe, type PipeTransform } from '@angular/core';
import { getCleaningDuration } from '@/utils/cleaning-type-durations';

/** The length of a service type as "1 hour" or "2.5 hours"; nothing for an unknown type. */
@Pipe({ name: 'deroCleaningType' })
export class CleaningTypePipe implements PipeTransform {
  transform(type: string | null | undefined): string {
    const hours = getCleaningDuration(String(type).toLowerCase());
    return hours ? `${hours} ${hours > 1 ? 'hours' : 'hour'}` : '';
  }
}
