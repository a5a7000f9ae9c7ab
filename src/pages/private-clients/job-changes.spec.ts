import { isLateChange } from './job-changes';

describe('isLateChange', () => {
  beforeEach(() => vi.useFakeTimers({ now: new Date(2026, 4, 13, 9, 0) }));
  afterEach(() => vi.useRealTimers());

  it.each([
    ['2026-05-14', '08:59', true],
    ['2026-05-14', '09:00', false],
    ['2026-05-01', '09:00', true],
  ])('for a start on %s at %s is %s', (date, start_time, late) => {
    expect(isLateChange({ id: 1, date, start_time })).toBe(late);
  });
});
