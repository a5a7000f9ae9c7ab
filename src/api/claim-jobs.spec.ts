/*
 * Tests the arranging of offers by `ClaimJobs` on small lists that are deliberately out of order.
 * The expected values fix the order of days, jobs and times as well as the grouping.
 */
import { ClaimJobs } from './claim-jobs';
import type { Opportunity } from './ruzurozoros';

/**
 * Fills just the fields that `ClaimJobs` reads; the cast stands in for the rest of an
 * `Opportunity`.
 */
const offer = (job_id: number, date: string, time: string, customer_id = 1, distance_mi = 2.4) =>
  ({ job_id, date, time, customer_id, distance_mi }) as Opportunity;

describe('ClaimJobs', () => {
  // One instance serves all tests, as it holds no state.
  const claimJobs = new ClaimJobs();

  it('arranges offers by day and by job', () => {
    const { currentWeek, noItemsAvailable } = claimJobs.parseDays([
      offer(7, '2024-05-11', '09:00'),
      offer(7, '2024-05-10', '08:00'),
      offer(8, '2024-05-10', '10:00'),
      offer(7, '2024-05-10', '12:30'),
      offer(7, '2024-05-10', '11:00'),
    ]);

    expect(noItemsAvailable).toBe(false);
    expect(currentWeek.days.map(({ dateLabel }) => dateLabel)).toEqual(['Friday 5/10', 'Saturday 5/11']);
    // Job 7 has three times on Friday. The row keeps the first and the last in the order given, so
    // it ends with 11:00 and not with 12:30.
    expect(currentWeek.days[0].filteredCleanings).toMatchObject([
      { job_id: 7, time: '08:00', lastTimeThatDay: '11:00' },
      { job_id: 8, time: '10:00', lastTimeThatDay: null },
    ]);
    // The 09:00 of Saturday was given first but comes last, because jobs are collected from the
    // sorted days.
    expect(currentWeek.jobs.map(({ job_id, jobs }) => [job_id, jobs.map(({ time }) => time)])).toEqual([
      [7, ['08:00', '12:30', '11:00', '09:00']],
      [8, ['10:00']],
    ]);
  });

  it('tells the distance in whole miles', () => {
    const offers = [offer(1, '2024-05-10', '08:00', 1, 2.4), offer(2, '2024-05-10', '08:00', 1, 2.5)];
    claimJobs.parseDays(offers);
    // Read from the offers passed in, since `parseDays` writes the text into them.
    expect(offers.map(({ real_distance }) => real_distance)).toEqual([
      '2 miles from home',
      '3 miles from home',
    ]);
  });

  it("finds one client's offers of the whole week", () => {
    const { currentWeek } = claimJobs.parseDays([
      offer(1, '2024-05-11', '08:00', 5),
      offer(2, '2024-05-10', '08:00', 6),
      offer(3, '2024-05-10', '09:30', 5),
    ]);
    // The days are sorted first, so the jobs come as 2, 3, 1 and `jobs[1]` is job 3, of client 5.
    const days = claimJobs.getJobsFromSameClient(currentWeek, currentWeek.jobs[1].jobs[0]);
    expect(days.map(({ cleanings }) => cleanings.map(({ job_id }) => job_id))).toEqual([[3], [1]]);
  });

  it('has nothing to show without offers', () => {
    expect(claimJobs.parseDays([])).toEqual({ currentWeek: { days: [], jobs: [] }, noItemsAvailable: true });
  });
});
