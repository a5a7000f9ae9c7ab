import type { AvailabilityRequest, RequestTime } from '@/api/ruzurozoros';
import type { Question } from '@/core/navigation/dialogs';
import type { Result } from '@/core/navigation/result';
import { tdate } from '@/pipes/dero-date-pipe';
import { ttime } from '@/pipes/time-pipe';
import { getCleaningDuration } from '@/utils/cleaning-type-durations';
import { parseTime } from '@/utils/date-provider';
import { firstName } from '@/utils/job-texts';
import { addressLine, callsThis } from './marketplace-texts';

/** An availability request with its times grouped by date. */
export type ClientRequest = Omit<AvailabilityRequest, 'request_times'> & { request_times: RequestTime[][] };

/** Dates and times keep the order in which they came. */
export function groupTimes(request: AvailabilityRequest): ClientRequest {
  const times = request.request_times;
  const dates = [...new Set(times.map(({ date }) => date))];
  return { ...request, request_times: dates.map((day) => times.filter(({ date }) => date === day)) };
}

export const requesterName = ({ address: { customer } }: ClientRequest): string =>
  customer.account_name || firstName(customer);

/** The client's name and, where it is known, the address. */
export function requesterAtAddress(request: ClientRequest): string {
  const { address } = request;
  return (
    requesterName(request) + (address.address1 ? ` at ${addressLine(address, address.address_name)}` : '')
  );
}

/** The client's own name for the service, as an aside in a sentence. */
export function getCustomerNameText({ address, service_type_details }: ClientRequest): string {
  const text = callsThis(firstName(address.customer), service_type_details);
  return text && ` (${text})`;
}

export function getAcceptBodyText(
  { service_type, service_type_details, frequency }: ClientRequest,
  { date, time }: RequestTime,
): string {
  const hours = getCleaningDuration(service_type);
  const minutes = hours ? hours * 60 : (service_type_details.duration_in_minutes ?? 0);
  const end = parseTime(time).add(minutes, 'minute').format('h:mma');
  const days = `${frequency === 'once' ? 'on' : 'every week starting'} ${tdate(date, 'M/DD/YY')}`;
  return `Your schedule will be marked available from ${ttime(time)} to ${end} ${days} and you will automatically be booked with them.`;
}

export const declineQuestion = ({ address }: ClientRequest): Question => ({
  title: 'Decline Request?',
  body: `Notify ${firstName(address.customer)} that you cannot help them at those times, but they are free to book you on your current bookable schedule.`,
  confirmText: 'Decline Request',
});

/** How every answer to a request ends. */
export const clientNotified = (
  header: string,
  body = 'We have sent a notification to this Client.',
): Result => ({
  header,
  body,
  buttonText: 'Ok',
  buttonRoute: 'add',
});

export const startText = ({ date, time }: RequestTime): string =>
  `${ttime(time)} on ${tdate(date, 'M/D/YY')}`;

/** Said when the job turns out to be booked, at whichever time. */
export const bookedAt = (start: string): string => `You are booked at ${start}.`;

/** Said when a try got no answer, and the timeline doesn't know its job, or not yet. */
export const maybeBookedAt = (start: string): string =>
  `You may be booked at ${start}, since an earlier try got no answer. Please check your jobs.`;
