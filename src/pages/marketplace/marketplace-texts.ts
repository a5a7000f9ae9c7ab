import type { OpportunityDay } from '@/api/claim-jobs';
import type { Opportunity } from '@/api/ruzurozoros';
import { tdate } from '@/pipes/dero-date-pipe';
import { dayjs } from '@/utils/date-provider';

interface Street {
  address1?: string | null;
  address2?: string | null;
}

/** "31 Broad Street Suite 2 - Office". */
export const addressLine = ({ address1, address2 }: Street, name: string | null | undefined): string =>
  [[address1, address2].filter(Boolean).join(' '), name].filter(Boolean).join(' - ');

/** "2.5 hour cleaning" as "2.5 hour". */
export const parseServiceLength = (serviceType: string | null): string =>
  serviceType?.slice(0, Math.max(0, serviceType.lastIndexOf(' '))) ?? '';

/** The client's own name for a service; nothing when they have none. */
export const callsThis = (
  firstName: string,
  service: { name?: string | null; customer_name?: string | null } | null | undefined,
): string =>
  service?.customer_name && service.customer_name !== service.name
    ? `${firstName || 'The client'} calls this "${service.customer_name}"`
    : '';

/** Nothing when the client accepts any pro. */
export function genderRestriction({ ruzurozoro_preferences }: Opportunity): string {
  const gender = ruzurozoro_preferences?.gender;
  return gender === 'female' ? 'Females Only' : gender === 'male' ? 'Males Only' : '';
}

export const dayHeading = ({ formatedDate, dateLabel }: OpportunityDay): string =>
  dayjs().isSame(formatedDate, 'day') ? `Today, ${tdate(formatedDate, 'dddd MM/DD/YY')}` : dateLabel;

export const clientsNeedYou = (count: number): string =>
  count > 1 ? 'These Clients need you, tap a job to view:' : 'This Client needs you, tap to view:';
