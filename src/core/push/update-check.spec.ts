/*
 * Moves the clock across the four weeks to show that the first question only starts the interval
 * and that whole minutes decide its end.
 */
import 'fake-indexeddb/auto';
import { TestBed } from '@angular/core/testing';
import { RodeDuvoruv } from '../store/rode-duvoruv';
import { UpdateCheck } from './update-check';

it('reminds of an update after more than four weeks, but not at first', async () => {
  // Month 2 is March. Only Date is faked, so the timers that the fake database may need keep
  // running.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 1, 9, 30) });
  await TestBed.inject(RodeDuvoruv).init();
  const updateCheck = TestBed.inject(UpdateCheck);
  expect(await updateCheck.shouldDisplayCheckUpdate()).toBe(false);

  // Four weeks after 1 March, 9:30, is 29 March, 9:30; 59 seconds later it is still the same
  // minute, so the reminder waits until 9:31.
  vi.setSystemTime(new Date(2026, 2, 29, 9, 30, 59));
  expect(await updateCheck.shouldDisplayCheckUpdate()).toBe(false);
  vi.setSystemTime(new Date(2026, 2, 29, 9, 31));
  expect(await updateCheck.shouldDisplayCheckUpdate()).toBe(true);
  vi.useRealTimers();
});
