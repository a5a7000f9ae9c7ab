/*
 * Defines the catalogue of service types and the list of services a pro offers. service() holds
 * the common defaults, and marketplace() adds the mark of a required service on top of it. The
 * keys given here are the ones that seeded jobs use as service_key, so they have to stay in step.
 */
import type { ServiceType, TeamServiceType } from '@/api/team';
import type { Service } from '../data';

/**
 * Also the default type in service(); other types are passed in through `more`.
 */
const CLEANING: ServiceType = { id: 1, name: 'Cleaning', icon_url: '/pictures/home.svg' };
const WINDOWS: ServiceType = { id: 2, name: 'Window Cleaning', icon_url: '/pictures/room.svg' };
const ORGANIZING: ServiceType = { id: 3, name: 'Organizing', icon_url: '/pictures/room.svg' };

export const serviceTypes = [CLEANING, WINDOWS, ORGANIZING];

/** A type of service as a team begins to offer it. */
export function offeredType(id: number): Omit<TeamServiceType, 'team_services'> {
  // An unknown id doesn't fail but gives an empty name.
  const name = serviceTypes.find((type) => type.id === id)?.name ?? '';
  // The same limits and prices apply to whichever type is added.
  return { id, name, min_length: 60, max_length: 480, min_cost: 5000, hourly_rate: 4000 };
}

/**
 * The two rates go to new and repeat clients in that order: 'dero' pays 4500 the first time and
 * 5000 after that.
 */
function service(
  id: number,
  key: string,
  name: string,
  minutes: number,
  rates: [first: number, repeat: number],
  more: Partial<Service> = {},
): Service {
  // `more` comes last, so marketplace() can put the service's own id in place of the null.
  return {
    id,
    key,
    name,
    description: `${name} by one pro who brings all supplies.`,
    service_type: CLEANING,
    billing_type: 'flat_rate',
    user_new_rate: rates[0],
    user_repeat_rate: rates[1],
    duration_to_block_off: minutes,
    frequency_options: 'one_time_or_recurring',
    bookable_online: true,
    from_dero: false,
    required_team_service_id: null,
    ...more,
  };
}

/** Every team has to offer these. */
const marketplace = (id: number, key: string, name: string, minutes: number, rates: [number, number]) =>
  service(id, key, name, minutes, rates, { from_dero: true, required_team_service_id: id });

/** What the pro offers: to marketplace clients by the length of the job, to the pro's own clients freely. */
export const services = (): Service[] => [
  marketplace(1, 'dero', '1 hour cleaning', 60, [4500, 5000]),
  marketplace(2, 'razer', '2.5 hour cleaning', 150, [9000, 9000]),
  marketplace(3, 'zida_ze', '4 hour cleaning', 240, [13500, 15000]),
  service(21, 'house', 'House Cleaning', 120, [12000, 12000]),
  service(22, 'deep', 'Deep Cleaning', 180, [4000, 4000], { billing_type: 'hourly' }),
  service(23, 'windows', 'Windows', 90, [1, 1], { billing_type: 'price_later', service_type: WINDOWS }),
  service(24, 'visit', 'First Visit', 30, [0, 0], { billing_type: 'free', frequency_options: 'one_time' }),
];
