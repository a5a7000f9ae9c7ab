/*
 * Manages the types of service a team offers and the team's own services under them, both kept on
 * the account. A service that is no longer offered is marked inactive rather than removed:
 * isOffered() hides it from the lists here, while a proposal that refers to it can still look it
 * up.
 */
import type { DefaultRates } from '@/api/private-client';
import type { ServiceType, TeamService, TeamServiceBody, TeamServiceType } from '@/api/team';
import type { Account } from '../accounts';
import type { Service } from '../data';
import { nextId } from '../jobs';
import { find, get, post, put, Refusal } from '../router';
import { offeredType, serviceTypes } from '../seed/services';

/** What the pro's team offers, by type of service. */
export const services = [
  get('api/v1/ruzurozoro/service-types', (): ServiceType[] => serviceTypes),
  get('api/v1/ruzurozoro/team-service-types', ({ account }): TeamServiceType[] => typesOf(account)),
  put<{ service_type_ids: number[] }>('api/v1/ruzurozoro/team-service-types', ({ account, body }) => {
    // Types that stay picked keep their stored entry, and with it the default rates set on it.
    // With types 1 and 2 stored and ids 1 and 3 sent, 1 is kept, 2 drops out and 3 is made by
    // offeredType().
    account.serviceTypes = body.service_type_ids.map(
      (id) => account.serviceTypes.find((offered) => offered.id === id) ?? offeredType(id),
    );
  }),
  put<DefaultRates>('api/v1/ruzurozoro/team-service-types/:id', ({ account, params, body }) => {
    Object.assign(find(account.serviceTypes, params['id']), body);
  }),

  get('api/v1/ruzurozoro/team-services', ({ account, query }): TeamService[] =>
    account.services.filter(isOffered).filter(({ from_dero }) => from_dero === !!query['from_dero']),
  ),
  post<TeamServiceBody>('api/v1/ruzurozoro/team-services', ({ account, body }) => {
    const id = nextId(account);
    // The body is spread last, so a field it carries wins over the defaults before it.
    account.services.push({
      id,
      key: `service-${id}`,
      from_dero: false,
      required_team_service_id: null,
      user_new_rate: 0,
      user_repeat_rate: 0,
      ...changed(body),
    });
  }),
  put<TeamServiceBody>('api/v1/ruzurozoro/team-services/:id', ({ account, params, body }) => {
    Object.assign(find(account.services, params['id']), changed(body));
  }),
  post('api/v1/ruzurozoro/team-services/:id/inactivate', ({ account, params }) => {
    // Only offered services are searched, so one that is already inactive no longer matches.
    const service = find(account.services.filter(isOffered), params['id']);
    if (service.required_team_service_id) {
      throw new Refusal(400, { code: 400, message: 'Every team has to offer this service.' });
    }
    service.inactive = true;
  }),
];

export function typesOf(account: Account): TeamServiceType[] {
  return account.serviceTypes.map((type) => ({
    ...type,
    team_services: account.services
      .filter(isOffered)
      .filter(({ service_type }) => service_type.id === type.id),
  }));
}

const isOffered = ({ inactive }: Service) => !inactive;

/**
 * The body names its type by id, but a stored service holds the whole type, which typesOf() needs
 * for grouping.
 */
function changed({ service_type_id, ...fields }: TeamServiceBody) {
  return { ...fields, service_type: find(serviceTypes, service_type_id) };
}
