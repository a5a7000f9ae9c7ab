import type { OwnJob } from '@/api/cleanings';
import type { Opportunity } from '@/api/ruzurozoros';

/** In degrees, about 100 m: the two records needn't round a position alike. */
const TOLERANCE = 0.001;

/** Whether a job on the pro's schedule is this opportunity. It comes without an id, so time and place decide. */
export const isBookedAs = (start: Opportunity, { date, start_time, address }: OwnJob): boolean =>
  date === start.date &&
  start_time === start.time &&
  Math.abs(address?.latitude - start.latitude) < TOLERANCE &&
  Math.abs(address?.longitude - start.longitude) < TOLERANCE;
