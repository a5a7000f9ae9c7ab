import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import type { BookingFormAnswer } from '@/core/session/me';
import type {
  AddressPhotoNote,
  AddressTaskList,
  BookingNote,
  GuestReservationData,
  Id,
  Parking,
  PlanFrequency,
  PrivateStatus,
  ServiceTypeDetails,
} from './job-records';
import type { Room } from './to-do-list';

export interface PrivateCustomer {
  id: number;
  first_name: string | null;
  last_name: string | null;
  /** Replaces the person's name when it is not empty. */
  account_name?: string | null;
  /** Empty or null when the client has none. */
  email: string | null;
  /** In international form. */
  phone_number?: string | null;
  /** Names the client's own page on the pro's website. */
  client_hub_uuid: string;
  is_premium: boolean;
}

export interface PrivateAddress {
  id: number;
  address: string;
  unit: string;
  address_name?: string | null;
  zipcode: string;
  city: string;
  address_state: string;
  latitude: number;
  longitude: number;
  home_access: string | null;
  home_close: string | null;
  parking: Parking;
  photo_notes: AddressPhotoNote[];
  active_plans: PrivatePlan[];
}

export interface PrivatePlan {
  id: number;
  frequency: PlanFrequency;
  service_type_details: Pick<ServiceTypeDetails, 'key' | 'name' | 'description'>;
}

export interface AddressSummary {
  address: PrivateAddress;
  next_job: PrivateJobItem | null;
  last_job: PrivateJobItem | null;
}

/** One entry of the lists of private jobs. */
export interface PrivateJobItem {
  id: number;
  date: string;
  start_time: string;
  /** The price, or the price of an hour. */
  amount: number;
  private_status: PrivateStatus;
  service_type_details: ServiceTypeDetails;
  /** Null until an invoice was sent for the job. */
  invoice: JobInvoice | null;
  billing: JobBilling;
  address: Pick<PrivateAddress, 'address' | 'unit'>;
}

/** What is still owed on the invoice that holds a job. */
export interface JobInvoice {
  id: number;
  amount_due: number;
  full_paid: boolean;
}

/** What is owed and was paid for one job. */
export interface JobBilling {
  amount_due: number;
  refundable?: RefundableCharge | null;
  details: BillingEntry[];
}

export interface BillingEntry {
  credit_type: 'credit' | 'charge';
  /** "refund" when money went back. */
  debit_type: string;
  amount: number;
  /** The part of the amount used for this job. */
  amount_used: number;
}

/** A card charge of which money can still go back to the client. */
export interface RefundableCharge {
  amount_to_refund: number;
  cleaning_id: number;
  charge_token: string;
}

export interface PrivateJobDetails {
  job: PrivateJob;
  /** The job's assignment to the pro. */
  ruzurozoro_job: { id: number };
  booking?: { id: number } | null;
  /** Its plans come only with the address itself. */
  address: Omit<PrivateAddress, 'active_plans'>;
  customer: PrivateCustomer;
  remote_access_information?: { pin?: string | null } | null;
  booking_form_answers?: BookingFormAnswer[] | null;
  todos?: Room[] | null;
  guest_reservation_data?: GuestReservationData | null;
}

export interface PrivateJob extends Omit<PrivateJobItem, 'address'> {
  job_durations: JobDurations;
  job_delegation_request?: PrivateJobDelegation | null;
  address_task_list?: AddressTaskList | null;
}

/** Minutes; left out or 0 while unknown. */
export interface JobDurations {
  from_start_to_end_moment?: number | null;
  reported_by_ruzurozoro?: number | null;
  from_start_moment_to_now?: number | null;
}

export interface PrivateJobDelegation {
  id: number;
  status: 'requested' | 'accepted' | 'rejected' | 'cancelled';
  /** The name is empty while the member is only invited. */
  delegated_to_team_member?: { ruzurozoro?: { name: string; email: string } | null } | null;
  delegated_by_team_member?: { ruzurozoro?: { id: number; name: string } | null } | null;
}

export interface NewPrivateCustomer {
  customer: { first_name: string; last_name: string; phone_number?: string; email?: string };
  address?: NewClientAddress;
}

export interface NewClientAddress {
  address: string;
  zipcode: string;
  unit: string;
  /** Empty while no place was chosen. */
  latitude: number | '';
  longitude: number | '';
  country_code: string;
  city: string;
  address_state: string;
}

/** The state is "address_state" with a new client and from the wizards, "add_state" from the address screens. */
export interface NewPrivateAddress {
  address: NewClientAddress | (AddressChange & { home_access: string; home_close: string });
  customer_id: Id;
  latitude: number | '';
  longitude: number | '';
}

export interface AddressChange {
  address: string;
  unit: string;
  zipcode: string;
  country_code: string;
  add_state: string;
}

export interface AccessNotes {
  home_access: string;
  home_close: string;
  parking: Parking;
}

export interface ClientEmail {
  customer_id: number;
  subject: string;
  body: string;
  content_type: 'text/plain';
}

/** Minutes and cents that hold for private clients unless a service says otherwise. */
export interface DefaultRates {
  min_length: number;
  max_length: number;
  min_cost: number;
  hourly_rate: number;
}

export type CancelledBy = 'customer' | 'ruzurozoro';

/** The pro's own clients with their addresses, plans and jobs. */
@Injectable({ providedIn: 'root' })
export class PrivateClient {
  private readonly http = inject(HttpClient);

  getPrivateClients(): Promise<PrivateCustomer[]> {
    return this.http.getList('api/v1/ruzurozoro/private/customers');
  }

  getPrivateClientInfo(clientId: Id): Promise<PrivateCustomer> {
    return this.http.get(path`api/v1/ruzurozoro/private/customers/${clientId}`);
  }

  addPrivateClient(body: NewPrivateCustomer): Promise<PrivateCustomer> {
    return this.http.post('api/v1/ruzurozoro/private/customers', body);
  }

  updatePrivateClient(
    body: Partial<Pick<PrivateCustomer, 'first_name' | 'last_name' | 'phone_number' | 'email'>>,
    clientId: Id,
  ): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/private/customers/${clientId}`, body);
  }

  deletePrivateClient(clientId: Id): Promise<unknown> {
    return this.remove(path`api/v1/ruzurozoro/private/customers/${clientId}`);
  }

  sendClientEmail(body: ClientEmail): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/customers/${body.customer_id}/send-email`, body);
  }

  async getPrivateClientAddress(clientId: Id): Promise<PrivateAddress[]> {
    const addresses = await this.http.getList<PrivateAddress>(
      path`api/v1/ruzurozoro/private/addresses?customer_ids[]=${clientId}`,
    );
    return addresses.map(wholeAddress);
  }

  getPrivateAddresses(): Promise<PrivateAddress[]> {
    return this.http.getList('api/v1/ruzurozoro/private/addresses');
  }

  async getPrivateAddressInfo(addressId: Id): Promise<PrivateAddress> {
    return wholeAddress(await this.http.get(path`api/v1/ruzurozoro/private/addresses/${addressId}`));
  }

  async getAddressSummary(addressId: Id): Promise<AddressSummary> {
    const summary = await this.http.get<AddressSummary>(
      path`api/v1/ruzurozoro/private/addresses/${addressId}/summary`,
    );
    return {
      ...summary,
      address: wholeAddress(summary.address),
      next_job: summary.next_job && wholeJob(summary.next_job),
    };
  }

  addPrivateAddress(body: NewPrivateAddress): Promise<PrivateAddress> {
    return this.http.post('api/v1/ruzurozoro/private/addresses', body);
  }

  updatePrivateAddress(body: AddressChange | AccessNotes, addressId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/private/addresses/${addressId}`, body);
  }

  deletePrivateClientAddress(addressId: Id): Promise<unknown> {
    return this.remove(path`api/v1/ruzurozoro/private/addresses/${addressId}`);
  }

  async getUnpaidJobsForClient(clientId: Id): Promise<PrivateJobItem[]> {
    return withoutPaid(
      await this.getJobs(path`custom_filters[]=past&customer_id=${clientId}&unpaid_only=true`),
    );
  }

  async getUnpaidJobs(): Promise<PrivateJobItem[]> {
    return withoutPaid(await this.getJobs('custom_filters[]=past&unpaid_only=true'));
  }

  getFutureJobs(): Promise<PrivateJobItem[]> {
    return this.getJobs('custom_filters[]=scheduled');
  }

  getFutureJobsForAddress(addressId: Id): Promise<PrivateJobItem[]> {
    return this.getJobs(path`custom_filters[]=scheduled&address_id=${addressId}`);
  }

  getPastJobsForAddress(addressId: Id): Promise<PrivateJobItem[]> {
    return this.getJobs(path`custom_filters[]=past&address_id=${addressId}`);
  }

  async getJobDetailsForAddress(jobId: Id, withJobTasks = false): Promise<PrivateJobDetails> {
    return wholeDetails(await this.http.get(jobDetailsUrl(jobId, withJobTasks)));
  }

  /** For decisions about money and others' work, which an offline copy must not make. */
  async getJobDetailsNoCache(jobId: Id, timeout?: number): Promise<PrivateJobDetails> {
    return wholeDetails(await this.http.getNoCache(jobDetailsUrl(jobId, true), { timeout }));
  }

  getBookingNote(bookingId: Id): Promise<BookingNote[]> {
    return this.http.getList(path`api/v1/ruzurozoro/booking-notes?booking_id=${bookingId}`);
  }

  editPrivateJobPrice(body: { amount: number }, jobId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/change-price`, body);
  }

  cancelPrivateJob(jobId: Id, withFee: boolean, cancelledBy: CancelledBy): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/cancel`, {
      cancelled_by: cancelledBy,
      with_fee: withFee,
    });
  }

  cancelPrivatePlan(planId: Id, withFee: boolean, cancelledBy: CancelledBy): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/plans/${planId}/cancel`, {
      cancelled_by: cancelledBy,
      with_fee: withFee,
    });
  }

  updateServices(body: DefaultRates, teamServiceTypeId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/team-service-types/${teamServiceTypeId}`, body);
  }

  /** "+15551234567" as "(555) 123-4567"; numbers of other countries stay as they are. */
  formatPhoneDisplay(phone: string | null | undefined): string {
    if (!phone) return '';
    if (phone[1] !== '1') return phone;
    return `(${phone.slice(2, 5)}) ${phone.slice(5, 8)}-${phone.slice(8, 12)}`;
  }

  /** What isn't there any more is removed: the answer to an earlier try may have got lost. */
  private remove(url: string): Promise<unknown> {
    return this.http.request({ method: 'DELETE', url, optional: true });
  }

  private async getJobs(query: string): Promise<PrivateJobItem[]> {
    const jobs = await this.http.getList<PrivateJobItem>(`api/v1/ruzurozoro/private/jobs?${query}`);
    return jobs.map(wholeJob);
  }
}

const NO_SERVICE: ServiceTypeDetails = {
  key: '',
  name: '',
  description: '',
  billing_type: 'flat_rate',
  duration_in_minutes: 0,
};

/** Where the server says "none" of what every screen of a job reads, there is an empty record. */
const wholeJob = <T extends Omit<PrivateJobItem, 'address'>>(job: T): T => ({
  ...job,
  service_type_details: job.service_type_details ?? NO_SERVICE,
  billing: {
    ...job.billing,
    amount_due: job.billing?.amount_due ?? 0,
    details: job.billing?.details ?? [],
  },
});

const wholeDetails = (details: PrivateJobDetails): PrivateJobDetails => ({
  ...details,
  job: wholeJob(details.job),
});

const wholeAddress = (address: PrivateAddress): PrivateAddress => ({
  ...address,
  address: address.address ?? '',
  active_plans: (address.active_plans ?? []).map((plan) => ({
    ...plan,
    service_type_details: plan.service_type_details ?? NO_SERVICE,
  })),
});

function jobDetailsUrl(jobId: Id, withJobTasks: boolean): string {
  return path`api/v1/ruzurozoro/private/jobs/${jobId}/details?with_job_tasks=${withJobTasks}&includes=job_delegation_request,remote_access_information,address_task_list,job_durations`;
}

function withoutPaid(jobs: PrivateJobItem[]): PrivateJobItem[] {
  return jobs.filter(({ invoice }) => !invoice?.full_paid);
}
