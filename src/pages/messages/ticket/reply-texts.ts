import type { Result } from '@/core/navigation/result';

/** When the Concierge replies; the pro's e-mail follows the text, if it is known. */
export const replySentence = (replyTime: string, email: string): string =>
  `We expect to reply within ${replyTime}. ` +
  (email ? 'We will reply both in the app and to your email ' : 'We will reply in the app.');

/** The result of a new ticket and of a reply. */
export const messageSent = (replyTime: string, email: string, buttonRoute: string): Result => ({
  header: 'Message Sent',
  body: replySentence(replyTime, email) + email,
  buttonText: 'Ok',
  buttonRoute,
});
