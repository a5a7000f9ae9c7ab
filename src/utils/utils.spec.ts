/*
 * Runs the helpers for money, time lists, message times, identifiers and form validation on fixed
 * inputs and compares exact results. Where an answer depends on the clock, the test pins the time
 * zone and the current time first and puts the real ones back afterwards, so that the outcome
 * doesn't depend on the machine or the day. The tables hold one case per row, the input first and
 * the expected result after it.
 */
import { FormArray, FormControl, FormGroup, Validators } from '@angular/forms';
import { getMessageDateTime } from './dates';
import { FormValidators } from './form-validators';
import { removeCurrencyMask, removeDecimal } from './money';
import {
  buildPossibleTimes,
  buildSUCQPickTimeOptions,
  getNextWeekStart,
  selectedTimesText,
  timeRanges,
} from './static-data';
import { randomUUID } from './texts';

describe('money', () => {
  it.each([
    ['$12', 1200],
    ['$12.5', 1250],
    ['$1,234.56', 123456],
    ['$0.70', 70],
    ['12000', 12000],
    ['7', 700],
    ['', NaN],
  ])('reads "%s" as %d cents', (text, cents) => {
    // toBe compares like Object.is, so the NaN expected for an empty text matches.
    expect(removeCurrencyMask(text)).toBe(cents);
  });

  it('gives whole cents', () => {
    // In floating point 19.99 * 100 is 1998.9999999999998, so cutting off the fraction would give
    // 1998.
    expect(removeDecimal(19.99)).toBe(1999);
  });
});

describe('static lists', () => {
  beforeEach(() => {
    vi.stubEnv('TZ', 'America/Los_Angeles');
    vi.useFakeTimers();
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllEnvs();
  });

  it('have every half hour, also on the day the clocks change', () => {
    // On this day the clocks in Los Angeles jump from 2:00 to 3:00. Index 4 stands for 4 × 30
    // minutes, so 02:00 has to be listed although the day itself skips it.
    vi.setSystemTime(new Date('2024-03-10T09:00:00'));
    const ranges = timeRanges();
    expect(ranges).toHaveLength(48);
    expect(ranges[4]).toEqual({ viewValue: '2:00am', value: '02:00' });
    expect(ranges[47].value).toBe('23:30');
    expect(buildPossibleTimes()[1]).toEqual({
      value: '09:30',
      label: '9:30am-10:30am',
      labelStart: '9:30am',
      labelEnd: '10:30am',
      checked: false,
    });
    expect(
      selectedTimesText([
        { start_time: '08:00', end_time: '12:30' },
        { start_time: '14:00', end_time: '17:00' },
      ]),
    ).toBe('08:00am-12:30pm, 02:00pm-05:00pm');
  });

  it.each([
    ['04:59', 4],
    ['05:00', 3],
    ['09:15', 2],
    ['13:59', 1],
    ['15:00', 0],
  ])('offer the pick times left at %s', (time, left) => {
    // A time is gone from its exact minute on: 04:59 leaves four for today, 05:00 three. The 12
    // others are for later days, so 15:00 still gives 12.
    vi.setSystemTime(new Date(`2024-05-06T${time}:00`));
    const options = buildSUCQPickTimeOptions();
    expect(options.filter((option) => option.label.startsWith('Today'))).toHaveLength(left);
    expect(options).toHaveLength(left + 12);
    expect(options.at(-1)).toEqual({ label: '5/9, 5pm', value: '2024-05-09, 17:00' });
  });

  it('start the next week on the Monday to come', () => {
    vi.setSystemTime(new Date('2024-05-06T10:00:00'));
    expect(getNextWeekStart().format('YYYY-MM-DD HH:mm')).toBe('2024-05-13 10:00');
    // A Sunday, so the next week starts one day later; from Monday 5/6 it was seven days.
    vi.setSystemTime(new Date('2024-05-12T10:00:00'));
    expect(getNextWeekStart().format('YYYY-MM-DD')).toBe('2024-05-13');
  });
});

it.each([
  ['2024-03-08T19:59:30Z', '30 seconds ago'],
  ['2024-03-08T20:00:00Z', '0 seconds ago'],
  ['2024-03-08T18:01:00Z', '1 hour ago'],
  ['2024-03-08T22:30:00Z', 'in 2 hours'],
  ['2024-03-07T20:01:00Z', '23 hours ago'],
  ['2024-03-05T22:07:00Z', 'Tue Mar 5 2:07 PM'],
  ['2024-03-08T18:01:00Z', 'hace 1 hora', 'es'],
  ['2024-03-05T22:07:00Z', 'mar mar 5 2:07 p. m.', 'es'],
])('says that a message of %s was sent %s', (sentAt, text, language = 'en-US') => {
  vi.spyOn(navigator, 'language', 'get').mockReturnValue(language);
  vi.stubEnv('TZ', 'America/Los_Angeles');
  // Noon in Los Angeles. Hours are cut, not rounded: 18:01Z lies 1 h 59 min back and reads as 1
  // hour.
  vi.useFakeTimers({ now: new Date('2024-03-08T20:00:00Z') });
  expect(getMessageDateTime(sentAt)).toBe(text);
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it('makes identifiers without the browser’s own generator', () => {
  const own = crypto.randomUUID;
  Object.defineProperty(crypto, 'randomUUID', { value: undefined, configurable: true });
  // The 4 and the [89ab] come from the bit masks: a random byte ff becomes 4f at index 6 and bf at
  // index 8.
  expect(randomUUID()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/);
  Object.defineProperty(crypto, 'randomUUID', { value: own, configurable: true });
});

describe('form validators', () => {
  it.each([
    ['', true],
    ['Ana.Lopez@Example.com', true],
    ['Ana <ana@example.com>', true],
    ['"ana lopez"@example.com', false],
    ['"ana"@example.com', true],
    ['ana@[192.168.0.1]', true],
    ['ana@example', false],
    ['ana@.example.com', false],
    ['ana@example-.com', false],
    ['example.com', false],
  ])('judge the e-mail address "%s"', (value, valid) => {
    expect(FormValidators.validateEmail(new FormControl(value)) === null).toBe(valid);
  });

  it('take five digits for a zip code', () => {
    const valid = ['02134', '1234', '123456', '1234a', ''].filter(
      (value) => !FormValidators.buildZipcodeValidation()(new FormControl(value)),
    );
    expect(valid).toEqual(['02134']);
  });

  // The validator gets the array's live list of controls, so a group also sees ranges pushed after
  // it, but only once it is validated again.
  function range(ranges: FormArray, start: string, end: string) {
    const group = new FormGroup(
      {
        start_time: new FormControl(start, Validators.required),
        end_time: new FormControl(end, Validators.required),
      },
      FormValidators.timeRangesValidation(ranges.controls),
    );
    ranges.push(group);
    return group;
  }

  it('keep the time ranges of a day in order and apart', () => {
    const ranges = new FormArray<FormGroup>([]);
    const morning = range(ranges, '08:00', '12:00');
    const afternoon = range(ranges, '12:00', '17:00');
    morning.updateValueAndValidity();
    afternoon.updateValueAndValidity();
    // An end equal to the next start, here 12:00, already counts as a clash and marks both ranges.
    expect(morning.controls.end_time.errors).toEqual({ invalidEndTime: true });
    expect(afternoon.controls.start_time.errors).toEqual({ invalidStartTime: true });

    afternoon.controls.start_time.setValue('12:30');
    // setValue revalidates the afternoon and the array above it, not the sibling group, which
    // would keep its old error.
    morning.updateValueAndValidity();
    expect(ranges.valid).toBe(true);

    afternoon.controls.end_time.setValue('09:00');
    expect(afternoon.controls.start_time.errors).toEqual({ invalidTimeRange: true });
    expect(afternoon.controls.end_time.errors).toEqual({ invalidTimeRange: true });
  });

  it('don’t let a range without a start pass', () => {
    const late = range(new FormArray<FormGroup>([]), '', '23:30');
    // The group's validator runs again here and must leave the field's own required error in
    // place.
    late.updateValueAndValidity();
    expect(late.controls.start_time.errors).toEqual({ required: true });
  });
});
