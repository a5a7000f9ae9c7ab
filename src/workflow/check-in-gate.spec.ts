/*
 * Checks how long a pass for a free day lasts, with a stub in place of OnRails that reports no
 * cleanings.
 */
import { TestBed } from '@angular/core/testing';
import { OnRails } from '@/api/on-rails';
import { Events } from '@/core/bus/events';
import { CheckInGate } from './check-in-gate';

describe('CheckInGate', () => {
  it('lets a pro pass on a free day, but not the next pro who signs in', async () => {
    const getTodayCleaningsToCheckin = async () => [];
    TestBed.configureTestingModule({
      providers: [{ provide: OnRails, useValue: { getTodayCleaningsToCheckin } }],
    });
    const gate = TestBed.inject(CheckInGate);
    const due = { show_cleaning_confirmation_page: true, show_today_cleanings: false };
    gate.letPassToday();
    expect(await gate.isDue(due)).toBe(false);
    // Logging out clears the remembered day, so isDue answers true before it even asks for
    // cleanings.
    TestBed.inject(Events).publish('auth:logout', { forced: false });
    expect(await gate.isDue(due)).toBe(true);
  });
});
