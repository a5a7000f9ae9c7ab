import type { TimelineCard } from '@/api/cleanings';
import { initial } from './texts';

/** "2.5 hours"; up to an hour "1 hour" and "0.5 hour". */
export const jobLength = (minutes: number): string => `${minutes / 60} ${minutes > 60 ? 'hours' : 'hour'}`;

/** A client as the server names one, or as a job in progress does: its `client` stands for the first name. */
type Named = Partial<Record<'account_name' | 'first_name' | 'client' | 'last_name', string | null>>;

/** The name of the client's account, else "Dana W."; nothing while there is no client. */
export function clientName(named: Named | null | undefined): string {
  const { account_name, first_name, client, last_name } = named ?? {};
  return account_name || `${first_name ?? client ?? ''} ${initial(last_name)}`.trim();
}

/** "Dana" in a sentence or a list; for a client without a first name, the next best. */
export const firstName = ({ first_name, last_name, account_name }: Named): string =>
  first_name || last_name || account_name || '';

/** "Dana Whitfield". */
export const fullName = (named: Named | null | undefined): string =>
  [named?.first_name, named?.last_name].filter(Boolean).join(' ');

/** A pro of a team. Who is only invited has no name yet. */
export const memberName = (pro: { name?: string | null; email?: string | null } | null | undefined): string =>
  pro?.name || pro?.email || 'a team member';

/** The kind of service, as pros call it. */
export function serviceName({ service_type_details }: Pick<TimelineCard, 'service_type_details'>): string {
  const name = service_type_details?.service_category?.name ?? '';
  return name === 'Regular Cleaning' ? 'Cleaning' : name;
}

/** Whether a team member handed the job on to this pro: the pay goes to that member. */
export const isDelegatee = ({
  job_delegation_request,
}: Pick<TimelineCard, 'job_delegation_request'>): boolean => job_delegation_request?.role === 'delegatee';
