/*
 * Tests two parts of Team that compute something themselves: the search for teammates in the pro's
 * own team, and the lists of job lengths. The signed-in pro has id 3 in the fake store, and each
 * case supplies the teams that the server would return.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { Me } from '@/core/session/me';
import { fakeStore } from '@/testing/fake-store';
import { Team } from './team';

describe('Team', () => {
  // One mock serves as both get and getList, so a test needn't know which of them Team calls.
  const get = vi.fn();
  let team: Team;

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { get, getList: get } },
        { provide: Me, useValue: {} },
        fakeStore({ hk_id: 3 }),
      ],
    });
    team = TestBed.inject(Team);
  });

  it.each([
    ['the owner alone', 3, [3], false],
    ['an invited member who joined', 3, [3, 4], true],
    ["only another pro's team", 4, [4, 3], false],
  ])('looks for members beside the pro: %s', async (_, owner, members, found) => {
    // Each row yields a single team. With owner 4 and members 4 and 3, no team belongs to pro 3,
    // so the answer is false although pro 4 is a member.
    get.mockResolvedValue([{ owner: { id: owner }, members: members.map((id) => ({ ruzurozoro: { id } })) }]);
    expect(await team.getIfHasTeamMembers()).toBe(found);
  });

  it('lists lengths in hours and minutes', () => {
    // The first two items and the last show the start, the step and the end of a list, and the
    // singular "1 hour" at 60 minutes.
    const ends = (items: { viewValue: string; value: number }[]) =>
      [items[0], items[1], items[items.length - 1]].map(({ viewValue, value }) => `${viewValue}: ${value}`);
    expect(ends(team.buildJobHourItems())).toEqual(['0.5 hours: 30', '1 hour: 60', '10 hours: 600']);
    expect(ends(team.buildJobWholeHourItems())).toEqual(['0 hours: 0', '1 hour: 60', '11 hours: 660']);
    expect(ends(team.buildJobMinuteItems())).toEqual(['0 minutes: 0', '5 minutes: 5', '55 minutes: 55']);
  });
});
