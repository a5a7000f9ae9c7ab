import type { Result } from '@/core/navigation/result';
/** The result of a change to a team; its button reloads the team hub. */
export const teamResult = (header: string, body: string): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'team',
});
