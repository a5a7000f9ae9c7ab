import type { TimelineCard } from '@/api/cleanings';
import { isOff } from './called-out';

it.each([
  [{ state: 'active', performance: null }, false],
  [{ state: 'active', performance: 'client_cancellation' }, true],
  // The marketplace has taken the pro off a job that it shouldn't have given them.
  [{ state: 'active', performance: 'scheduling_error' }, true],
  [{ state: 'admin_error', performance: null }, true],
])('tells from %o whether the pro is off the job', (ruzurozoro_job, off) => {
  expect(isOff({ job: {}, ruzurozoro_job } as TimelineCard)).toBe(off);
});
