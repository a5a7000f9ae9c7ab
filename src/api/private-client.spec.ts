/*
 * Checks how lists of private jobs are filtered and filled up, and how phone numbers are shown.
 */
import { TestBed } from '@angular/core/testing';
import { HttpClient } from '@/core/gateway/http-client';
import { PrivateClient } from './private-client';

describe('PrivateClient', () => {
  const get = vi.fn();
  let clients: PrivateClient;

  beforeEach(() => {
    // One mock answers both kinds of read, so a test needn't know which of them the service uses.
    TestBed.configureTestingModule({ providers: [{ provide: HttpClient, useValue: { get, getList: get } }] });
    clients = TestBed.inject(PrivateClient);
  });

  // Job 3 was never invoiced, so it is still unpaid and has to stay.
  it('leaves out jobs whose invoice is paid', async () => {
    get.mockResolvedValue([
      { id: 1, invoice: { full_paid: true } },
      { id: 2, invoice: { full_paid: false } },
      { id: 3, invoice: null },
    ]);
    expect((await clients.getUnpaidJobs()).map(({ id }) => id)).toEqual([2, 3]);
  });

  it('gives a job without service and billing empty ones', async () => {
    get.mockResolvedValue([{ id: 1, service_type_details: null, billing: null }]);
    expect(await clients.getFutureJobs()).toMatchObject([
      { service_type_details: { name: '' }, billing: { amount_due: 0, details: [] } },
    ]);
  });

  // Only a 1 right after the plus sign is formatted; the 4 of "+44" leaves the number untouched.
  it.each([
    ['+15551234567', '(555) 123-4567'],
    ['+442071234567', '+442071234567'],
    [null, ''],
  ])('shows the number %s', (phone, text) => {
    expect(clients.formatPhoneDisplay(phone)).toBe(text);
  });
});
