import type { Result } from '@/core/navigation/result';
/** The result of a change to a service; its button reloads the list of services. */
export const serviceResult = (header: string, body = ''): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'services',
});
