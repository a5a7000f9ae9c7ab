/*
 * Pins the rounding to five minutes and the wording built on it, on both sides of a full hour.
 */
import { durationText, splitDuration } from './job-duration';

describe('job durations', () => {
  // 157 rounds to 155, which is 120 plus 35.
  it.each([
    [0, 0, 0, ''],
    [45, 0, 45, '45 minutes'],
    [59, 60, 0, '1 hour'],
    [62, 60, 0, '1 hour'],
    [157, 120, 35, '2 hours 35 minutes'],
    [178, 180, 0, '3 hours'],
  ])('rounds %i minutes to %i and %i', (minutes, jobHours, jobMinutes, text) => {
    expect(splitDuration(minutes)).toEqual({ jobHours, jobMinutes });
    expect(durationText(minutes)).toBe(text);
  });
});
