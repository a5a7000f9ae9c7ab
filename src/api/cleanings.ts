import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { RequestCache } from '@/core/store/request-cache';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import { dayjs } from '@/utils/date-provider';
import type {
  AddressPhotoNote,
  AddressTaskList,
  BeforeAfterPhotosState,
  GuestReservationData,
  Id,
  ParkingSpot,
  PrivateStatus,
  ServiceTypeDetails,
} from './job-records';
import type { DelegationRequest } from './team';

export interface TimelineDay {
  date: string;
  /** The pro's bookable hours that day, as shown. */
  availability?: string | null;
  cards: TimelineCard[];
}

/** One job of the pro, as the week lists it and as it is read alone. */
export interface TimelineCard {
  card_type: 'past_cleaning' | 'future_cleaning' | 'current_cleaning' | 'booking_protection_cleaning';
  job: TimelineJob;
  /** The job's assignment to the pro; a week may list a job without it. */
  ruzurozoro_job?: RuzurozoroJob | null;
  /** Client and address are left out while booking protection still looks for a client. */
  customer?: TimelineCustomer | null;
  address?: TimelineAddress | null;
  service_type_details?: ServiceTypeDetails | null;
  booking?: { id: number } | null;
  payment_price?: number | null;
  /** What calling out of the job costs the pro. */
  call_out_price?: number | null;
  /** The outcome that calling out would record. */
  call_out_performance?: string | null;
  /** "Accelerated" when the job is paid in the accelerated payout. */
  status?: string | null;
  is_fee_waived?: boolean | null;
  feedback_type?: string | null;
  blacklisted_by_ruzurozoro?: boolean | null;
  dispute?: Dispute | null;
  dispute_summary?: { concierge_item_id: number; concierge_item_type_key: string } | null;
  job_delegation_request?: JobDelegation | null;
  guest_reservation_data?: GuestReservationData | null;
  address_task_list?: AddressTaskList | null;
  remote_access_information?: { pin?: string | null } | null;
  /** The second pro of a job for two. */
  other_ruzurozoro_job?: { first_name: string } | null;
}

export interface TimelineJob {
  id: number;
  /** "custom" for a private job, else the key of the service. */
  type?: string | null;
  date: string;
  start_time: string;
  end_time: string;
  duration_in_minutes: number;
  plan_id?: number | null;
  private_status?: PrivateStatus | null;
}

export interface RuzurozoroJob {
  id: number;
  /** "standby" for a standby job. */
  state: string;
  performance?: string | null;
  repeat_client: boolean;
}

export interface TimelineCustomer {
  id: number;
  first_name?: string | null;
  last_name?: string | null;
  /** Shown instead of the name when it is not empty. */
  account_name?: string | null;
  account_type?: string | null;
  is_premium: boolean;
}

export interface TimelineAddress {
  id: number;
  address1: string;
  address2?: string | null;
  zip: string;
  city: string;
  address_name?: string | null;
  latitude: number;
  longitude: number;
  home_access?: string | null;
  parking_instructions?: string | null;
  parking_notes?: string | null;
  paid_parking?: boolean | null;
  parking_spot?: ParkingSpot | null;
  parking_pay_with?: 'card' | 'cash' | null;
  max_parking_cost?: number | null;
  photo_notes?: AddressPhotoNote[] | null;
}

export interface Dispute {
  id: number;
  reason: string;
  status: 'action_needed' | 'under_review' | 'resolved';
  /** The pro contested the dispute. */
  ruzurozoro_contest: boolean;
}

/** The handing on of a job to a team member, as seen by this pro. */
export interface JobDelegation {
  id: number;
  status: 'requested' | 'accepted' | 'rejected' | 'cancelled';
  role: 'delegator' | 'delegatee';
  delegator?: { name?: string | null } | null;
  /** The name is empty while the member is only invited. */
  delegatee?: { name?: string | null; email: string } | null;
}

export interface TimelineWeek {
  /** Exactly one week is named "This Week". */
  name: string;
  start_date: string;
  end_date: string;
}

export interface WeeklyPaymentTotals {
  confirmed: number;
  unconfirmed: number;
  normalAmount: number;
  acceleratedAmountArrival: string;
  normalAmountArrival: string;
}

export interface JobHistoryEntry {
  hk_date: string;
  hk_time: string;
  description: string;
}

/** Part of what a job brings; below 0 it is taken off. */
export interface PaymentLine {
  description: string;
  amount: number;
}

export interface JobEarnings {
  job_data?: {
    base_pay_rate: number;
    /** When the client first booked the pro. */
    ruzurozoro_assigned_local_datetime?: { date: string; time: string } | null;
  } | null;
  earnings_breakdown: { payment_items: PaymentLine[] };
  /** Payouts that included the job. */
  payment_history: { description: string; transfer_id: number }[];
  min_transfer_date?: string | null;
}

/** A job that a change of the service area would cancel. */
export interface JobToCancel {
  date: string;
  time: string;
  type: string;
  /** The outcome that the cancellation would record. */
  performance: string;
  fee: number;
}

/** A job of the pro on a given day, for the map of that day's opportunities. */
export interface OwnJob {
  date: string;
  start_time: string;
  address: { latitude: number; longitude: number };
}

const WEEKS_LIFETIME = 20 * 60 * 1000;

/** The pro's timeline: weeks, job cards, what a job earned and what happened in it. */
@Injectable({ providedIn: 'root' })
export class Cleanings {
  private readonly cache = inject(RequestCache);
  private readonly http = inject(HttpClient);
  private readonly store = inject(RodeDuvoruv);

  async weeksDropdown(): Promise<TimelineWeek[]> {
    const stored = await this.store.retrieve('weeksDropdown');
    const thisWeek = stored?.find(({ name }) => name === 'This Week');
    if (stored && thisWeek && dayjs().isBefore(dayjs(thisWeek.end_date).endOf('day'))) return stored;

    const weeks = await this.http.get<TimelineWeek[]>('api/v1/ruzurozoro/timeline/weeks');
    await this.store.save('weeksDropdown', weeks);
    setTimeout(() => void this.store.delete('weeksDropdown'), WEEKS_LIFETIME);
    return weeks;
  }

  async fetch(startDate: string, endDate: string): Promise<TimelineDay[]> {
    return withCards(await this.http.getList(timeline(startDate, endDate)));
  }

  /** The last response to the same request, to be shown while a new one loads. */
  async lastFetched(startDate: string, endDate: string): Promise<TimelineDay[] | undefined> {
    const days = await this.cache.retrieve<Days>(timeline(startDate, endDate));
    return days === undefined ? undefined : withCards(days);
  }

  fetchCleaning(jobId: Id): Promise<TimelineCard> {
    return this.http.get(path`api/v1/ruzurozoro/timeline/cards/cleaning/${jobId}`);
  }

  /** The number of jobs by day. */
  async getCalendarJobCounts(startDate: string, endDate: string): Promise<Record<string, number>> {
    const counts = await this.http.get<Record<string, number> | null>(
      path`api/v1/ruzurozoro/timeline/calendar-counts?start_date=${startDate}&end_date=${endDate}`,
      { optional: true },
    );
    return counts ?? {};
  }

  getActiveStandbyCleanings(date: string): Promise<OwnJob[]> {
    return this.http.getList(path`api/v2/ruzurozoro/cleanings?date=${date}`);
  }

  async totals(startDate: string, endDate: string): Promise<WeeklyPaymentTotals> {
    const totals = await this.http.get<Pick<WeeklyPaymentTotals, 'confirmed' | 'unconfirmed'>>(
      path`api/v1/ruzurozoro/timeline/total-payments?start_date=${startDate}&end_date=${endDate}`,
    );
    const after = (days: number) => dayjs(startDate).add(days, 'day').format('MM/DD');
    // Payouts have taken up to two days since this date.
    const twoDays = dayjs(startDate).isAfter('2017-12-03', 'day');
    return {
      ...totals,
      normalAmount: totals.unconfirmed - totals.confirmed,
      acceleratedAmountArrival: twoDays ? `${after(10)} - ${after(11)}` : after(9),
      normalAmountArrival: twoDays ? `${after(17)} - ${after(18)}` : after(16),
    };
  }

  history(jobId: Id): Promise<JobHistoryEntry[]> {
    return this.http.getList(path`api/v1/ruzurozoro/cleanings/${jobId}/moments?per_page=500`);
  }

  fetchPaymentHistory(ruzurozoroJobId: Id): Promise<JobEarnings> {
    return this.http.get(
      path`api/v1/ruzurozoro/payments/ruzurozoro-jobs/${ruzurozoroJobId}/earnings-breakdown`,
    );
  }

  fetchDelegations(): Promise<DelegationRequest[]> {
    return this.http.getList('api/v1/ruzurozoro/job-delegation-requests');
  }

  // The previews always ask the server: an old copy would hide jobs that the change cancels.

  previewCancellations(zipcode: string): Promise<JobToCancel[]> {
    return this.http.getListNoCache(
      path`api/v1/ruzurozoro/cleanings/preview-cancellations/serviceable-area-changes?zipcode=${zipcode}`,
    );
  }

  previewCancellationsDrivableDistance(minutes: Id): Promise<JobToCancel[]> {
    return this.http.getListNoCache(
      path`api/v1/ruzurozoro/cleanings/preview-cancellations/serviceable-area-changes?max_driveable_distance=${minutes}`,
    );
  }

  previewCancellationsZipcodeAndDrivableDistance(zipcode: string, minutes: Id): Promise<JobToCancel[]> {
    return this.http.getListNoCache(
      path`api/v1/ruzurozoro/cleanings/preview-cancellations/serviceable-area-changes?max_driveable_distance=${minutes}&zipcode=${zipcode}`,
    );
  }

  getBeforeAfter(state: BeforeAfterPhotosState | undefined): BeforeAfterPhotosState | undefined {
    return state;
  }

  async changeSchedule(startDate: string): Promise<unknown> {
    const id = (await this.store.retrieve('hk_id')) ?? '';
    return this.http.get(path`api/v1/homekeepers/${id}/schedules?start_date=${startDate}`);
  }

  uploadPastPhoto(body: object): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/before-after-photos', body);
  }
}

const timeline = (startDate: string, endDate: string) =>
  path`api/v1/ruzurozoro/timeline?start_date=${startDate}&end_date=${endDate}`;

type Days = (Omit<TimelineDay, 'cards'> & { cards?: TimelineCard[] | null })[] | null;

/** The server may say "no jobs" with null. */
const withCards = (days: Days): TimelineDay[] =>
  (days ?? []).map((day) => ({ ...day, cards: day.cards ?? [] }));
