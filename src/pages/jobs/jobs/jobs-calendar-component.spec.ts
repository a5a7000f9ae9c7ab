/*
 * Opens the calendar on a fixed day, taps its buttons as a pro would and compares all that it
 * emits. The three outputs write into one list, so each expectation checks the order of the events
 * as well as their values. A tap returns just what it caused, because the list is emptied whenever
 * it is read.
 */
import { TestBed } from '@angular/core/testing';
import { JobsCalendarComponent } from './jobs-calendar-component';

describe('JobsCalendarComponent', () => {
  afterEach(() => vi.useRealTimers());

  /** Shows the calendar on a day, with a list of all that it tells the screen. */
  function open(today: string, jobs = {}) {
    // Noon without a zone is local time, so the day is the same wherever the tests run. Timers
    // stay real, as just Date is faked.
    vi.useFakeTimers({ now: new Date(`${today}T12:00`), toFake: ['Date'] });
    const fixture = TestBed.createComponent(JobsCalendarComponent);
    const calendar = fixture.componentInstance;
    const told: string[] = [];
    calendar.selectedPeriod.subscribe(({ startDate, endDate }) => told.push(`${startDate} to ${endDate}`));
    calendar.selectedWeekEmitter.subscribe((week) =>
      told.push(`${week.startWeekDate} from ${week.selectedDate}`),
    );
    calendar.selectedStartDate.subscribe((date) => told.push(date));
    fixture.componentRef.setInput('jobs', jobs);
    fixture.detectChanges();
    const buttons = () => [...fixture.nativeElement.querySelectorAll('button')] as HTMLButtonElement[];
    const tap = (name: string | number, nth = 0) => {
      buttons()
        .filter((button) => [button.ariaLabel, button.textContent?.trim()].includes(String(name)))
        .at(nth)!
        .click();
      fixture.detectChanges();
      return told.splice(0);
    };
    return { told: told.splice(0), tap, days: () => buttons().slice(2) };
  }

  it.each([
    // Its first row ends with the 29th, 30th and 31st of the month before.
    ['2024-05-29', ['2024-04-28 to 2024-06-01', '2024-05-26 from 2024-05-29', '2024-05-29']],
    // After a last Saturday comes a week of the next month.
    ['2026-02-03', ['2026-02-01 to 2026-03-07', '2026-02-01 from 2026-02-03', '2026-02-03']],
  ])('opens on %s', (today, told) => {
    expect(open(today).told).toEqual(told);
  });

  it('tells of the first week of another month', () => {
    const { tap } = open('2026-03-03');
    // February 2026 begins on a Sunday and ends on a Saturday: five rows, the last of which is 1
    // to 7 March.
    expect(tap('Previous month')).toEqual([
      '2026-02-01 from 2026-02-01',
      '2026-02-01',
      '2026-02-01 to 2026-03-07',
    ]);
  });

  it('tells of a day, and of its week unless that is chosen already', () => {
    const { tap } = open('2026-01-14');
    expect(tap(16)).toEqual(['2026-01-16']);
    // The grid of January 2026 starts on 28 December, so it has two buttons "30" and the first is
    // December's.
    expect(tap(30)).toEqual(['2025-12-30', '2025-12-28 from 2025-12-30']);
  });

  it('counts the jobs of a day in up to four dots', () => {
    // The third day has no entry at all, which has to read like a count of 0.
    const { days } = open('2026-02-03', { '2026-02-01': 7, '2026-02-02': 1 });
    const shown = days().map((day) => [day.title, day.querySelectorAll('i').length]);
    expect(shown.slice(0, 3)).toEqual([
      ['7 jobs', 4],
      ['1 jobs', 1],
      ['No jobs', 0],
    ]);
  });
});
