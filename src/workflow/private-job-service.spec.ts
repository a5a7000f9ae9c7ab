/*
 * Runs the service for private jobs against mocked neighbours and a store backed by the plain
 * object `stored`, which cases fill beforehand and inspect afterwards. The cases follow moments
 * that wait for a connection, the completion of a job after its upload and sync, the pro's part in
 * a delegation, and the sending of an invoice. That last path reads the jobs, changes the first,
 * makes the invoice and then adds its notes, and it must be repeatable after a failure at any of
 * the later steps. Many checks therefore look at which requests went out, in which order, and
 * which did not.
 */
import { TestBed } from '@angular/core/testing';
import type { PrivateJobDetails } from '@/api/private-client';
import { PrivatePayments } from '@/api/private-payments';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { ConnectionError } from '@/core/gateway/failure';
import { HttpClient } from '@/core/gateway/http-client';
import { CommonUtils } from '@/core/loading/common-utils';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Location } from '@/core/place/location';
import { Auth } from '@/core/session/auth';
import { fakeStore } from '@/testing/fake-store';
import { type Bill, PrivateJobService } from './private-job-service';
import { ToDosProvider } from './to-dos-provider';

describe('PrivateJobService', () => {
  const post = vi.fn();
  const getNoCache = vi.fn();
  const showError = vi.fn();
  const createInvoiceNote = vi.fn();
  const getInvoiceNotes = vi.fn();
  const sendInvoice = vi.fn();
  const syncJob = vi.fn();
  const uploadAllMediaAndStoreResponse = vi.fn();
  let stored: Record<string, unknown>;
  let service: PrivateJobService;

  // Without the common prefix a request reads as "5/complete". Entries stay in the order of the
  // calls, so comparing the list also checks the sequence.
  const paths = () => post.mock.calls.map(([url]) => url.replace('api/v1/ruzurozoro/private/jobs/', ''));

  // Resetting drops queued results and implementations as well as calls, so no answer set up in
  // one case reaches the next. `stored` has to be new before `fakeStore` takes it.
  beforeEach(() => {
    vi.resetAllMocks();
    stored = { hk_id: 3 };
    TestBed.configureTestingModule({
      providers: [
        { provide: HttpClient, useValue: { post, getNoCache } },
        { provide: Auth, useValue: { isSignedOut: () => false } },
        { provide: CommonUtils, useValue: { showError } },
        { provide: CustomNavController, useValue: {} },
        { provide: DeviceInfoProvider, useValue: { uuid: async () => 'WEB' } },
        { provide: Location, useValue: { get: async () => ({ latitude: 40.7, longitude: -74 }) } },
        { provide: PrivatePayments, useValue: { createInvoiceNote, getInvoiceNotes, sendInvoice } },
        { provide: ToDosProvider, useValue: { syncJob, uploadAllMediaAndStoreResponse } },
        fakeStore(stored),
      ],
    });
    service = TestBed.inject(PrivateJobService);
  });

  // A lost connection doesn't reject the call; the moments wait under the job's own key. The next
  // call gets through, and the waiting ones go too, possibly after it has resolved, hence
  // `waitFor`.
  it('keeps start moments that did not get through', async () => {
    const start = { name: 'start', description: 'Started job' };
    post.mockRejectedValueOnce(new ConnectionError());
    await service.createPrivateJobMoments([start], 'private_job', 5);
    expect(stored['privateJobMomentsPayload/5']).toMatchObject({ job_id: 5, moments: [{ moment: 'start' }] });

    await service.createPrivateJobMoments([start], 'private_job', 5);
    await vi.waitFor(() => expect(stored).not.toHaveProperty('privateJobMomentsPayload/5'));
  });

  // The mocked sync posts "sync" itself, which makes its place before the completion visible.
  // Without recorded work the sync is skipped; with a failed upload neither request goes out and
  // one error is shown.
  it.each([
    ['all recorded work arrived', { todos: [] }, false, ['sync', '5/complete']],
    ['nothing was recorded', undefined, false, ['5/complete']],
    ['a photo stayed behind', { todos: [] }, true, []],
  ])('completes a job only without leaving work behind: %s', async (_, recorded, failed, requests) => {
    stored['privateJobSyncData/5'] = recorded;
    uploadAllMediaAndStoreResponse.mockResolvedValue({ failed });
    syncJob.mockImplementation(async () => post('sync'));
    await service.completePrivateJob(5, { job_amount: 8500 });
    expect(paths()).toEqual(requests);
    expect(showError).toHaveBeenCalledTimes(failed ? 1 : 0);
  });

  // The stored `hk_id` is the number 3, and the id from the server may be a string, so both forms
  // must match. Without a request there is no role.
  it.each([
    [3, 'delegator'],
    ['3', 'delegator'],
    [4, 'delegatee'],
    [undefined, ''],
  ])('knows the part of a pro in a job delegated by %s', async (id, role) => {
    const request = id && { delegated_by_team_member: { ruzurozoro: { id } } };
    const details = { job: { job_delegation_request: request } } as PrivateJobDetails;
    expect(await service.getDelegationRole(details)).toBe(role);
  });

  describe('sending an invoice', () => {
    const billing = { amount_due: 8000, details: [] };
    // `jobHours` is already in minutes: 60 + 30 gives the duration of 90. The price is text and
    // goes out in cents, "$120.00" as 12000.
    const bill = {
      jobHours: 60,
      jobMinutes: 30,
      selectedJobs: [
        { id: 5, billing },
        { id: 6, billing },
      ],
      price: '$120.00',
      clientId: 9,
      invoiceNotes: [{ type: 'text', is_internal: true, text: 'Key under the mat', created_by: 'Olivia' }],
    } as unknown as Bill;
    // Job 5 gets `first`, any other job `second`. Both are spread over the billing that the bill
    // expects, so a case can replace that too.
    const serverHas = (first: object, second: object) =>
      getNoCache.mockImplementation(async (url) => ({
        job: { billing, ...(url.includes('/5/') ? first : second) },
      }));

    beforeEach(() => {
      serverHas({ invoice: null }, { invoice: null });
      sendInvoice.mockResolvedValue({ id: 42 });
      createInvoiceNote.mockResolvedValue({});
    });

    // Length and price go to the first job alone, in this order, while the invoice lists both. The
    // author of a note isn't sent along.
    it('changes the first job and bills all of them', async () => {
      expect(await service.sendPrivateJobInvoice(bill)).toBe(true);
      expect(post.mock.calls.map(([, body]) => body)).toEqual([{ duration: 90 }, { amount: 12000 }]);
      expect(paths()).toEqual(['5/change-duration?includes=job_durations', '5/change-price']);
      expect(sendInvoice).toHaveBeenCalledWith({
        customer_id: 9,
        invoice_items: [
          { id: 5, type: 'Job' },
          { id: 6, type: 'Job' },
        ],
        send_email: true,
      });
      expect(createInvoiceNote).toHaveBeenCalledWith({
        invoice_id: 42,
        type: 'text',
        is_internal: true,
        text: 'Key under the mat',
      });
    });

    // What the server shows after a try that got as far as the invoice: 12000 and 90 agree with
    // the bill.
    const billed = { invoice: { id: 41 }, amount: 12000, job_durations: { reported_by_ruzurozoro: 90 } };

    // A text is recognised by its content. A photo may have got another address, so photos are
    // counted: the one on the invoice stands for "first", and "second" is still to be sent. The
    // expected calls run from the end of the list to its start.
    it('goes on with the notes of an invoice that an earlier try has made', async () => {
      serverHas(billed, billed);
      const [note] = bill.invoiceNotes;
      const photo = (media_url: string) => ({ ...note, type: 'photo', text: undefined, media_url }) as const;
      getInvoiceNotes.mockResolvedValue([note, photo('moved')]);
      const invoiceNotes = [photo('second'), photo('first'), { ...note, text: 'Thank you!' }, note];
      expect(await service.sendPrivateJobInvoice({ ...bill, invoiceNotes })).toBe(true);
      expect(post).not.toHaveBeenCalled();
      expect(sendInvoice).not.toHaveBeenCalled();
      expect(createInvoiceNote.mock.calls).toMatchObject([
        [{ invoice_id: 41, text: 'Thank you!' }],
        [{ invoice_id: 41, media_url: 'second' }],
      ]);
    });

    // An existing invoice is taken up again only if it covers all the jobs at the same price and
    // length. Otherwise the result is false, with no request sent.
    it.each([
      ['without the second job', billed, {}],
      ['at another price', { ...billed, amount: 9000 }, billed],
      ['for another length', { ...billed, job_durations: {} }, billed],
    ])('changes nothing of a job that is on an invoice %s', async (_, first, second) => {
      serverHas(first, second);
      expect(await service.sendPrivateJobInvoice(bill)).toBe(false);
      expect(post).not.toHaveBeenCalled();
      expect(sendInvoice).not.toHaveBeenCalled();
      expect(createInvoiceNote).not.toHaveBeenCalled();
    });

    // These cases reject instead of returning false. The checks on all jobs come before the first
    // change, so a refusal doesn't leave the first job with a new length or price. Nothing due
    // together with a billing detail counts as paid.
    it.each([
      ['the second job is on an invoice', () => serverHas({}, { invoice: { id: 41 } })],
      ['the second job owes another amount', () => serverHas({}, { billing: { amount_due: 9000 } })],
      ['the first job was paid', () => serverHas({ billing: { amount_due: 0, details: [{}] } }, {})],
    ])('sends nothing when %s', async (_, arrange) => {
      arrange();
      await expect(service.sendPrivateJobInvoice(bill)).rejects.toThrow();
      expect(post).not.toHaveBeenCalled();
      expect(sendInvoice).not.toHaveBeenCalled();
    });

    // Failed reading alone doesn't prevent billing. After a lost response, though, the invoice may
    // exist, so a second try is refused until the jobs can be read again. Once they show the
    // invoice, the call succeeds without making another.
    it('bills jobs that cannot be read, but not again while nobody can tell whether that worked', async () => {
      getNoCache.mockRejectedValue(new Error());
      sendInvoice.mockRejectedValueOnce(new ConnectionError());
      await expect(service.sendPrivateJobInvoice(bill)).rejects.toThrow(ConnectionError);
      await expect(service.sendPrivateJobInvoice(bill)).rejects.toThrow(
        'An earlier try may have gone through',
      );
      expect(sendInvoice).toHaveBeenCalledOnce();
      serverHas(billed, billed);
      getInvoiceNotes.mockResolvedValue([]);
      expect(await service.sendPrivateJobInvoice(bill)).toBe(true);
      expect(sendInvoice).toHaveBeenCalledOnce();
    });

    // An empty price must not be sent as an amount of zero; the length is still changed.
    it('leaves the price alone when none was entered', async () => {
      await service.sendPrivateJobInvoice({ ...bill, price: '' });
      expect(paths()).toEqual(['5/change-duration?includes=job_durations']);
    });

    // A refusal would come again on each try, so it is shown and the result stays true. A lost
    // connection rejects, which lets the caller try again for the missing notes.
    it('shows a refused note and still counts the invoice as sent, but leaves a lost one to the next try', async () => {
      createInvoiceNote.mockRejectedValueOnce({ message: 'The note is too long.' });
      expect(await service.sendPrivateJobInvoice(bill)).toBe(true);
      expect(showError).toHaveBeenCalledWith('The note is too long.');
      createInvoiceNote.mockRejectedValueOnce(new ConnectionError());
      await expect(service.sendPrivateJobInvoice(bill)).rejects.toThrow(ConnectionError);
    });
  });
});
