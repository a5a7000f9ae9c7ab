import { inject, Injectable } from '@angular/core';
import { HttpClient } from '@/core/gateway/http-client';
import { path } from '@/core/gateway/path';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import type { BillingType, Id, PlanFrequency, ServiceTypeDetails } from './job-records';

/** One start time at which an open job can be claimed; a job offered at several times comes once per time. */
export interface Opportunity {
  job_id: number;
  /** Names this offered time; a claim or a decline sends it. */
  emergency_cleaning_request_id: number;
  type: 'cleaning' | 'plan';
  date: string;
  time: string;
  customer_id: number;
  customer_first_name: string;
  customer_is_premium: boolean;
  is_private: boolean;
  is_repeat: boolean;
  latitude: number;
  longitude: number;
  /** From the pro's home. */
  distance_mi: number;
  /** Written by `ClaimJobs.parseDays`. */
  real_distance?: string | null;
  zipcode?: string | null;
  /** Sent for private clients only. */
  address?: { address1?: string | null; address2?: string | null } | null;
  address_name?: string | null;
  /** Such as "2.5 hour cleaning": the length stands before the last blank. */
  service_type: string;
  service_type_details?: Partial<
    Pick<ServiceTypeDetails, 'name' | 'customer_name' | 'duration_in_minutes'>
  > | null;
  billing_type: BillingType;
  /** The total with the bonus, or the pay per hour. */
  cleaning_amount: number;
  bonus_amount?: number | null;
  /** What the pro gets when not needed after all. */
  booking_protection_minimum_payment?: number | null;
  standby: boolean;
  allow_decline: boolean;
  /** "job_amount_percentage" when the pay is a share of the job's amount. */
  pay_rate_origin?: string | null;
  ruzurozoro_preferences?: { gender?: string | null } | null;
  is_preferred_start_date_and_time: boolean;
}

/** An estimate of what a pro who isn't live yet could be offered. */
export interface ExampleOpportunity {
  /** 0 to 6, Sunday first. */
  day_of_week: number;
  time: string;
  duration_in_minutes: number;
  base_rate: number;
  avg_bonus_amount: number;
  avg_latitude: number;
  avg_longitude: number;
}

export interface Claim {
  booking_protection_enabled: boolean;
  emergency_cleaning_request_id: number;
  type: Opportunity['type'];
  /** The pro's own id. */
  id: number;
}

export interface RequestTime {
  date: string;
  time: string;
}

/** A client's request to book this pro, or the pro's counter proposal that waits for the client. */
export interface AvailabilityRequest {
  id: number;
  initiated_by: 'customer' | 'ruzurozoro';
  frequency: PlanFrequency;
  service_type?: string | null;
  service_type_details: Pick<ServiceTypeDetails, 'key' | 'name' | 'customer_name' | 'duration_in_minutes'>;
  request_times: RequestTime[];
  address: {
    id: number;
    address1?: string | null;
    address2?: string | null;
    address_name?: string | null;
    zip?: string | null;
    customer: {
      first_name: string;
      last_name?: string | null;
      account_name?: string | null;
      is_private: boolean;
    };
  };
}

export interface SelectableDay {
  date: string;
  display_date: string;
  times: string[];
}

export interface FaceScan {
  /** URL of the selfie in the object store. */
  photo_url: string;
  type: 'photo';
  desc: string;
}

export interface ScheduledJob {
  date: string;
  start_time: string;
  amount: number;
  service_type_key: string;
}

export interface NewPrivatePlan {
  plan: { frequency: PlanFrequency };
  jobs: ScheduledJob[];
  address_id: Id;
}

export interface JobProposal {
  description: string;
  /** The text of the price field, not cents. */
  price: string;
}

export interface NewPrivateJob {
  job: ScheduledJob;
  proposal: JobProposal;
  plan_id: number;
}

export interface RescheduledJob {
  cancelled_by: 'customer' | 'ruzurozoro';
  with_fee: boolean;
  job: ScheduledJob;
  job_id: Id;
  proposal: JobProposal;
}

export interface RescheduledPlan {
  jobs: ScheduledJob[];
  plan: { frequency: PlanFrequency };
  plan_id: Id;
}

/** Whether the client may be offered a fuller plan. */
export interface PlanUpgrade {
  plan_id: number | null;
  show_opportunity: boolean;
}

/** The work that the marketplace offers to the pro, and the making and moving of private jobs and plans. */
@Injectable({ providedIn: 'root' })
export class Ruzurozoros {
  private readonly http = inject(HttpClient);
  private readonly store = inject(RodeDuvoruv);

  hkId(): Promise<number | undefined> {
    return this.store.retrieve('hk_id');
  }

  createFaceScan(body: FaceScan): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/face-scans', body);
  }

  fetchLmsNoCache(): Promise<Opportunity[]> {
    return this.http.getListNoCache('api/v1/ruzurozoro/emergency-cleanings');
  }

  claimCleaning(body: Claim): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/emergency-cleanings', body);
  }

  declineCleaning(requestId: number): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/emergency-cleanings/${requestId}/decline`, {
      emergency_cleaning_request_id: requestId,
    });
  }

  getClientRequests(): Promise<AvailabilityRequest[]> {
    return this.http.getList('api/v1/ruzurozoro/availability-requests');
  }

  /** The server's times hold more than it takes back. */
  acceptClientRequest(requestId: Id, { date, time }: RequestTime): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/availability-requests/${requestId}/accept`, { date, time });
  }

  declineClientRequest(requestId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/availability-requests/${requestId}/reject`, {});
  }

  getAlternateTimes(
    addressId: Id,
    frequency: PlanFrequency,
    serviceTypeKey: string,
  ): Promise<SelectableDay[]> {
    return this.http.getList(
      path`api/v1/ruzurozoro/availability-requests/selectable-dates-and-times?address_id=${addressId}&service_type_key=${serviceTypeKey}&frequency=${frequency}`,
    );
  }

  proposeAlternateTimes(
    requestId: Id,
    body: { counter_request: { request_times: RequestTime[] } },
  ): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/availability-requests/${requestId}/counter`, body);
  }

  cancelCounterRequest(requestId: Id): Promise<unknown> {
    return this.http.delete(path`api/v1/ruzurozoro/availability-requests/${requestId}`);
  }

  createANewPlan(body: NewPrivatePlan): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/private/plans', body);
  }

  addJobToExistentPlan(body: NewPrivateJob): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/private/jobs', body);
  }

  rescheduleJob(body: RescheduledJob, jobId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/jobs/${jobId}/reschedule`, body);
  }

  reschedulePlan(body: RescheduledPlan, planId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/private/plans/${planId}/reschedule`, body);
  }

  reportIssue(issue: string, jobId: Id): Promise<unknown> {
    return this.http.put(path`api/v1/ruzurozoro/cleanings/${jobId}/report-issue`, { issue });
  }

  acceptPlanUpgrade(planId: Id): Promise<unknown> {
    return this.http.post(path`api/v1/ruzurozoro/plans/${planId}/plan-upgrade`, {});
  }

  checkEligibleforPlanUpgrade(planId: Id): Promise<PlanUpgrade> {
    return this.http.get(path`api/v1/ruzurozoro/plans/${planId}/check-eligibility-for-plan-upgrade`);
  }
}
