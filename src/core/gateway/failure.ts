/** The server didn't answer in time. */
export class TimeoutError extends Error {
  override readonly name = 'TimeoutError';

  constructor() {
    super('Timeout has occurred');
  }
}

/** The server couldn't be reached. It has no message, so that no screen shows technical words. */
export class ConnectionError extends Error {
  override readonly name = 'ConnectionError';
}

/** The server broke down over the request (5xx), or something on the way answered with a page of its own. */
export class BreakdownError extends Error {
  override readonly name = 'BreakdownError';

  constructor(answer?: unknown) {
    super(typeof answer === 'string' ? answer : '');
    // Callers read an error body's members wherever it comes from.
    if (typeof answer === 'object') Object.assign(this, answer);
  }
}

/** Nothing was sent, since nobody can tell what became of an earlier try. */
export class DoubtError extends Error {
  override readonly name = 'DoubtError';
}

/** Tells a lost connection or a time-out from an answer. */
export function unanswered(failure: unknown): failure is TimeoutError | ConnectionError {
  return failure instanceof TimeoutError || failure instanceof ConnectionError;
}

/** Whether the server may have acted all the same; its own refusal says that it hasn't. */
export const inDoubt = (failure: unknown): boolean =>
  unanswered(failure) || failure instanceof BreakdownError || failure instanceof DoubtError;

/** What a failure says: the message of its `error` member, else its own, else nothing. */
export function failureText(failure: unknown): string {
  return messageOf((failure as { error?: unknown } | null)?.error) || messageOf(failure);
}

/** Whether the server has no record of what was asked for. */
export function isNotFound(failure: unknown): boolean {
  const { code, message } = (failure ?? {}) as { code?: unknown; message?: unknown };
  return Number(code) === 404 || message === 'ActiveRecord::RecordNotFound';
}

/** The pro closed a chooser or a recorder: the action ends, and nothing needs to be said. */
export class CancelledError extends Error {
  override readonly name = 'CancelledError';
}

/** Thrown by the browser for a fault of the code itself, in words for its developers. */
const FAULTS = [TypeError, ReferenceError, RangeError, SyntaxError];

/** What the pro is told of a failure: always something, unless they cancelled the action themselves. */
export function actionFailureText(failure: unknown): string {
  if (failure instanceof CancelledError) return '';
  const isFault = FAULTS.some((type) => failure instanceof type);
  // Reaches the log as if nobody had caught it.
  if (isFault) reportError(failure);
  const text = typeof failure === 'string' ? failure : failureText(failure);
  // The server names a failure of its own by its class: "ActiveRecord::RecordNotFound".
  return isFault || !text || /^\w+::\w+$/.test(text) ? 'Something went wrong.' : text;
}

function messageOf(value: unknown): string {
  const message = (value as { message?: unknown } | null | undefined)?.message;
  return typeof message === 'string' ? message : '';
}
