import type { Result } from '@/core/navigation/result';

/** "Ok" opens the introduction screen, which redirects a signed-in pro to the dashboard. */
export const linkResult = (header: string, body: string): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'introduction',
});
