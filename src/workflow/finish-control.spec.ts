/*
 * Checks the slider's text for each kind of page and the step recorded last. A row's settings go
 * into localStorage first, as if an earlier visit had left them there, and FinishControl is then
 * asked for the text.
 */
import { TestBed } from '@angular/core/testing';
import { FinishControl } from './finish-control';
import type { ToDoContext } from './to-do-context';

const shared = (isPrivate: boolean) =>
  ({ page: 'SharedJobPage', uuid: 'a-b', sharedJob: { isPrivate } }) as ToDoContext;

it.each<[ToDoContext, Record<string, string>, string]>([
  [{ page: 'MWToDosPage' } as ToDoContext, {}, 'Finish Job'],
  [{ page: 'PrivateJobPage', jobId: 4 } as ToDoContext, {}, "Tell Client I've Started"],
  [
    { page: 'PrivateJobPage', jobId: 4 } as ToDoContext,
    { 'privateJobStarted/4': 'true' },
    "Tell Client I've Finished",
  ],
  [shared(true), {}, "Tell Client I've Started"],
  [shared(true), { 'sharedJob/a-b/last-moment': 'start' }, "Tell Client I've Finished"],
  [shared(false), {}, "Tell Client I'm on the Way"],
  [shared(false), { 'sharedJob/a-b/last-moment': 'on_the_way' }, "Tell Client I've Arrived"],
  [shared(false), { 'sharedJob/a-b/last-moment': 'arrived_at_home' }, "Tell Client I've Started"],
  [shared(false), { 'sharedJob/a-b/last-moment': 'start' }, "Tell Client I've Finished"],
  [{ page: 'SharedToDoListPage' } as ToDoContext, {}, "Tell Client I've Started"],
])('%j after %j says "%s"', (context, settings, text) => {
  // The rows share one localStorage: a step left by one row would change the text of a later one
  // that expects none.
  localStorage.clear();
  Object.entries(settings).forEach(([key, value]) => localStorage.setItem(key, value));
  expect(TestBed.inject(FinishControl).getSliderText(context)).toBe(text);
});
