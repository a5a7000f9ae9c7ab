/*
 * Compares the formatters with fixed texts. The rows of the table are computed while the tests are
 * being collected, before `beforeEach` has run, so they may hold only calls that depend on neither
 * clock nor time zone. Cases that do depend on them belong in the separate test below, where both
 * are pinned.
 */
import { CleaningTypePipe } from './cleaning-type-pipe';
import { abbrLastName } from './dero-abbreviate-last-name';
import { DeroCountdownPipe } from './dero-countdown-pipe';
import { tcurrency } from './dero-currency-pipe';
import { DeroCurrencyRoundPipe } from './dero-currency-round-pipe';
import { tdate } from './dero-date-pipe';
import { duration } from './dero-duration-pipe';
import { formatDateTitle } from './format-date-title-pipe';
import { telephone } from './telephone-pipe';
import { ttime } from './time-pipe';
import { titleWords } from './title-words-pipe';

const tcurrencyRound = (cents: number) => new DeroCurrencyRoundPipe().transform(cents);
const cleaningType = (type: string) => new CleaningTypePipe().transform(type);
/**
 * With 0 as the current time, the end is simply the time left in milliseconds: 65 becomes 65000
 * and reads "01:05".
 */
const seconds = (left: number) => new DeroCountdownPipe().transform(left * 1000, 0 as never);

describe('formatters', () => {
  beforeEach(() => {
    // Must come before the clock is set, because the date string below has no zone and is read in
    // the local one.
    vi.stubEnv('TZ', 'America/Los_Angeles');
    // The evening of the day the clocks go forward. In UTC it is already 3/11, so a "today" taken
    // from UTC would fail the title checks.
    vi.useFakeTimers({ now: new Date('2024-03-10T20:00:00') });
  });

  afterEach(() => {
    // Later tests would otherwise run with a frozen clock and a foreign zone.
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  // The first entry of a row is both the value checked and the test's title.
  it.each([
    [tcurrency(123456), '$1,234.56'],
    [tcurrency(100000000), '$1,000,000'],
    [tcurrency(5), '$0.05'],
    [tcurrency(0), '$0'],
    [tcurrency(-150), '-$1.50'],
    [tcurrency(undefined), ''],
    [tcurrencyRound(49), '$0'],
    [tcurrencyRound(-12350), '-$124'],
    [tcurrencyRound(123456789), '$1234568'],
    [telephone('+1 (555) 123-4567'), '(555) 123-4567'],
    [telephone('+1 (555) 123-4567', 'clean'), '5551234567'],
    [telephone(15551234567), '1 (555) 123-4567'],
    [telephone('5551234'), '(555) 123-4'],
    [telephone('123'), ''],
    [telephone(null), ''],
    [abbrLastName('Ana Maria Lopez'), 'Ana L.'],
    [titleWords('Maria-Rosalinda mcGee'), 'Maria-Rosalinda McGee'],
    [abbrLastName('Ana '), 'Ana'],
    [abbrLastName('Lopez', true), 'L.'],
    [duration(60), '1 hour'],
    [duration(30), '0.5 hours'],
    [cleaningType('RAZER'), '2.5 hours'],
    [cleaningType('dero'), '1 hour'],
    [cleaningType('other'), ''],
    [seconds(65), '01:05'],
    [seconds(3600), '1:00:00'],
    [seconds(25 * 3600), '1:00:00'],
    [seconds(-5), '00:00'],
  ])('%s', (text, expected) => {
    expect(text).toBe(expected);
  });

  it('shows days and times of the device’s zone, also on the day the clocks change', () => {
    // This hour doesn't exist on the pinned day, as clocks jump from 2:00 to 3:00; the text must
    // come out unshifted all the same.
    expect(ttime('02:30')).toBe('2:30am');
    expect(ttime('00:15')).toBe('12:15am');
    expect(ttime('')).toBe('');
    expect(tdate('2024-03-07', 'dddd M/D')).toBe('Thursday 3/7');
    // Winter time still applies on 3/7, eight hours behind UTC, so 02:00 becomes 6:00pm the day
    // before.
    expect(tdate('2024-03-07 02:00', 'M/D h:mma', 'YYYY-MM-DD HH:mm', true)).toBe('3/6 6:00pm');
    expect(tdate(undefined, 'M/D')).toBe('');
    expect(formatDateTitle('2024-03-10')).toBe('Today 3/10/24');
    expect(formatDateTitle('2024-03-11')).toBe('Tomorrow 3/11/24');
    expect(formatDateTitle('2024-03-12')).toBe('Tuesday 3/12/24');
  });
});
