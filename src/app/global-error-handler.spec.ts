/*
 * Hands failures of different shapes to the handler and compares the text that the logger receives
 * as its second argument.
 */
import { TestBed } from '@angular/core/testing';
import { TimeoutError } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { GlobalErrorHandler } from './global-error-handler';

/**
 * Of an id split at its hyphens only the last part is shown, so 'web-7-42' ends as 42.
 */
const refusal = { request_id: 'web-7-42' };

it.each<[unknown, string]>([
  ['as text', 'as text'],
  [{ rejection: { message: 'inner' } }, 'inner'],
  [{ error: { error: { message: 'No access', ...refusal } } }, 'No access: 42'],
  [new TimeoutError(), 'The current request is taking too long. Please try again in a moment'],
  [{ message: 'Taken', ...refusal }, 'Taken'],
  [refusal, 'An error has occurred: 42'],
  [undefined, 'An error has occurred'],
])('records %o as "%s"', (failure, message) => {
  const error = vi.spyOn(TestBed.inject(Logger), 'error');
  TestBed.inject(GlobalErrorHandler).handleError(failure);
  expect(error.mock.lastCall?.[1]).toBe(message);
});
