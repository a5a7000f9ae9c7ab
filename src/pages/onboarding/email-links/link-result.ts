import type { Result } from '@/core/navigation/result';

/** The introduction hands a signed-in pro on to the dashboard. */
export const linkResult = (header: string, body: string): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'introduction',
});
