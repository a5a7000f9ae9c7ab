import type { Result } from '@/core/navigation/result';

/** Tells a standby pro to wait; "Ok" leads back to the given step. */
export const tooEarlyStandby = (buttonRoute: string): Result => ({
  header: 'Too Early for Action',
  body: 'You are on standby for this job.  You cannot do this action until 5 minutes prior to the job for standby jobs.',
  buttonText: 'Ok',
  buttonRoute,
});
