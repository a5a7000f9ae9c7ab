/*
 * Builds the teams that an account starts with: its own, one it has joined, one it is invited to,
 * an open invitation and proposals in several states. `teams` puts them together from the
 * account's owner and one teammate, while the fixed people above it fill the other places. Dates
 * come from `day` with an offset instead of being written out.
 */
import type { Teammate } from '@/api/team';
import { day } from '../clock';
import type { Data, StoredProposal, StoredTeam } from '../data';

/** The pro who invites the owner of the account, with a job at hand. */
export const NEIGHBOUR: Teammate = { id: 7002, name: 'Nina Petrova', email: 'nina.petrova@example.com' };

/** A team member without jobs. */
const HELPER: Teammate = { id: 7003, name: 'Daniel Kim', email: 'daniel.kim@example.com' };

/**
 * Dates are compared as text, so `date` must have the format that `day` returns.
 */
export const hasDayOff = (email: string, date: string): boolean => email === HELPER.email && date === day(2);

/** Every pro owns a team, a newcomer's is empty. */
export const ownTeam = (owner: Teammate, mates: Teammate[]): StoredTeam => ({
  id: 1,
  name: `${owner.name.split(' ')[0] || 'My'} Cleaning`,
  description: 'Homes that feel like new, cleaned with care.',
  url_suffix: 'fresh-start',
  owner,
  members: mates.map((ruzurozoro) => ({ id: ruzurozoro.id + 10_000, ruzurozoro })),
});

export function teams(
  own: Teammate,
  mate: Teammate,
): Pick<Data, 'teams' | 'invitations' | 'invitedTo' | 'proposals'> {
  // Here the account's owner is the member, not the owner. The member's id comes from the team's
  // id, so team 2 has member 10002, whereas `ownTeam` counts from the person's id and gives the
  // helper 17003.
  const joined = (id: number, owner: Teammate): StoredTeam => ({
    id,
    name: `${owner.name.split(' ')[0]} & Friends`,
    description: 'We cover for each other on busy days.',
    url_suffix: `team-${id}`,
    owner,
    members: [{ id: id + 10_000, ruzurozoro: own }],
  });
  return {
    teams: [ownTeam(own, [mate, HELPER]), joined(2, mate)],
    invitations: [
      {
        id: 1,
        email: 'jonas.weber@example.com',
        name: 'Jonas',
        invitation_status: 'pending',
        team_member: { id: 19 },
      },
    ],
    invitedTo: [{ id: 2, team: joined(3, NEIGHBOUR), delegation_id: 5 }],
    proposals: proposals(),
  };
}

/** One proposal for each state. */
function proposals(): StoredProposal[] {
  // `more` is spread last, so it can add the fields of a state or replace a default. Proposal 5 is
  // created at `day(-20)`, which comes before its cancellation at `day(-19)`; a new date in `more`
  // has to keep that order.
  const proposal = (
    id: number,
    status: StoredProposal['status'],
    customer_id: number,
    team_service_id: number,
    price: number,
    more: Partial<StoredProposal> = {},
  ): StoredProposal => ({
    id,
    status,
    customer_id,
    team_service_id,
    price,
    created_at: `${day(-id * 4)}T15:00:00.000Z`,
    description: 'All rooms, windows from the inside, and the fridge.',
    ...more,
  });
  return [
    proposal(1, 'pending', 22, 21, 13000, { address_id: 22 }),
    proposal(2, 'accepted', 21, 21, 12000, { accepted_at: `${day(-6)}T10:00:00.000Z` }),
    proposal(3, 'rejected', 23, 22, 4000),
    proposal(4, 'expired', 22, 23, 1),
    proposal(5, 'cancelled', 23, 21, 12500, { cancelled_at: `${day(-19)}T10:00:00.000Z` }),
    proposal(6, 'accepted', 31, 21, 10500, { accepted_at: `${day(-23)}T10:00:00.000Z` }),
  ];
}
