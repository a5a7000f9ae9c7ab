import type { ServiceType, TeamService } from '@/api/team';

const CLEANING: ServiceType = { id: 1, name: 'Regular Cleaning', icon_url: '/pictures/home.svg' };
const WINDOWS: ServiceType = { id: 2, name: 'Window Cleaning', icon_url: '/pictures/room.svg' };
const ORGANIZING: ServiceType = { id: 3, name: 'Organizing', icon_url: '/pictures/room.svg' };

export const serviceTypes = [CLEANING, WINDOWS, ORGANIZING];

function service(
  id: number,
  key: string,
  name: string,
  minutes: number,
  rates: [first: number, repeat: number],
  more: Partial<TeamService> = {},
): TeamService {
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

/** What the pro offers: to marketplace clients by the length of the job, to the pro's own clients freely. */
export const services = (): TeamService[] => [
  service(1, 'dero', '1 hour cleaning', 60, [5000, 4500], { from_dero: true }),
  service(2, 'razer', '2.5 hour cleaning', 150, [10000, 9000], { from_dero: true }),
  service(3, 'zida_ze', '4 hour cleaning', 240, [15000, 13500], { from_dero: true }),
  service(21, 'house', 'House Cleaning', 120, [14000, 12000]),
  service(22, 'deep', 'Deep Cleaning', 180, [4500, 4000], { billing_type: 'hourly' }),
  service(23, 'windows', 'Windows', 90, [1, 1], { billing_type: 'price_later', service_type: WINDOWS }),
  service(24, 'visit', 'First Visit', 30, [0, 0], { billing_type: 'free', frequency_options: 'one_time' }),
];
