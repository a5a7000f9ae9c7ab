import type { JobDurations } from '@/api/private-client';

/** A duration as its two selects hold it; both are minutes, so that their sum is the duration. */
export interface HoursAndMinutes {
  jobHours: number;
  jobMinutes: number;
}

/** The minutes that the pro reported, else those that were measured; 0 while unknown. */
export const knownDuration = (durations: JobDurations | null | undefined): number =>
  durations?.reported_by_ruzurozoro || durations?.from_start_to_end_moment || 0;

/** Rounds to five minutes. */
export function splitDuration(minutes: number | null | undefined): HoursAndMinutes {
  const rounded = Math.round((minutes ?? 0) / 5) * 5;
  return { jobHours: rounded - (rounded % 60), jobMinutes: rounded % 60 };
}

/** "2 hours 30 minutes", "1 hour", "45 minutes"; with `zeroHours`, "0 hours 45 minutes". */
export function durationText(minutes: number, { zeroHours = false } = {}): string {
  const { jobHours, jobMinutes } = splitDuration(minutes);
  const hours = jobHours === 60 ? '1 hour' : `${jobHours / 60} hours`;
  return [(jobHours || zeroHours) && hours, jobMinutes && `${jobMinutes} minutes`].filter(Boolean).join(' ');
}
