/*
 * Tests the times, frequencies and services that the form offers. One instance, made without
 * Angular's injector, serves all the tests, as the service injects nothing and keeps no state.
 */
import type { Proposal } from '@/api/proposals';
import type { TeamService } from '@/api/team';
import { PrivateJobFieldsService } from './private-job-fields-service';

describe('PrivateJobFieldsService', () => {
  const fields = new PrivateJobFieldsService();

  // Index 36 is 18 hours after 5:00, hence 23:00 as the last entry. Suggestions fall on every
  // third index, 90 minutes apart: index 3 is 6:30 and too early, index 6 is 8:00, and index 33 is
  // 21:30, the last within the hours allowed.
  it('offers every half hour and suggests every third one of the day', () => {
    const times = fields.mountTimes();
    const suggested = times.filter(({ viewValue }) => viewValue.endsWith(' (suggested)'));
    expect([times[0], times.at(-1)]).toEqual([
      { value: '5:00', viewValue: '5:00am' },
      { value: '23:00', viewValue: '11:00pm' },
    ]);
    expect(suggested.map(({ value }) => value).join(' ')).toBe(
      '8:00 9:30 11:00 12:30 14:00 15:30 17:00 18:30 20:00 21:30',
    );
  });

  // The default "once" is already among the four and adds nothing; another frequency is appended
  // as the fifth.
  it('keeps a frequency that only existing plans have', () => {
    expect(fields.mountFrequencies()).toHaveLength(4);
    expect(fields.mountFrequencies('twice_a_week').at(-1)?.viewValue).toBe('2x per week');
  });

  // The pending proposal and the one without a matching service are ignored. "deep" then appears
  // only with its proposed 80, not a second time at 100.
  it('puts accepted proposals for offered services first, at their own price', () => {
    const service = (key: string) => ({ key, user_new_rate: 100 }) as TeamService;
    const proposal = (key: string, status: string) =>
      ({ status, proposable: { team_service: { key }, user_new_rate: 80 } }) as Proposal;
    const entries = fields.buildTeamServiceTypes(
      [service('house'), service('deep')],
      [proposal('house', 'pending'), proposal('gone', 'accepted'), proposal('deep', 'accepted')],
    );
    expect(entries).toMatchObject([
      { key: 'deep', price: 80 },
      { key: 'house', price: 100 },
    ]);
  });
});
