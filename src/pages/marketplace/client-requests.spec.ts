import type { AvailabilityRequest } from '@/api/ruzurozoros';
import { type ClientRequest, getAcceptBodyText, groupTimes } from './client-requests';

it('groups the times of a request by date without sorting them', () => {
  const [late, other, early] = [
    { date: '2026-05-06', time: '13:00' },
    { date: '2026-05-05', time: '10:00' },
    { date: '2026-05-06', time: '09:00' },
  ];
  const request = { request_times: [late, other, early] } as AvailabilityRequest;
  expect(groupTimes(request).request_times).toEqual([[late, early], [other]]);
});

it.each([
  ['razer', 'once', '23:00', 'from 11:00pm to 1:30am on 5/01/26 and'],
  ['half_rorud', 'every_four_weeks', '09:00', 'from 9:00am to 1:00pm every week starting 5/01/26 and'],
  ['windows', 'once', '09:00', 'from 9:00am to 10:30am on'],
])('names the hours that accepting a %s job takes', (service_type, frequency, time, text) => {
  const request = { service_type, frequency, service_type_details: { duration_in_minutes: 90 } };
  expect(getAcceptBodyText(request as ClientRequest, { date: '2026-05-01', time })).toContain(text);
});
