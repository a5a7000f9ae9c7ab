import type { CommunityReview } from '@/api/active-in-community';
import type { RuzurozoroPaymentSetting, PayoutAccountStatus } from '@/api/bank-info';
import type { Dispute as JobDispute } from '@/api/cleanings';
import type { DisputeType, SupportItem } from '@/api/concierge';
import type {
  AddressTaskList,
  BookingNote,
  GuestReservationData,
  PlanFrequency,
  PrivateStatus,
} from '@/api/job-records';
import type { MomentBase } from '@/api/moments';
import type { AccountChange } from '@/api/my-schedule';
import type { NotificationWeek } from '@/api/notification-settings';
import type { PrivateAddress, PrivateCustomer } from '@/api/private-client';
import type { TeamPaymentOption } from '@/api/private-payments';
import type { Proposal } from '@/api/proposals';
import type { Quest } from '@/api/quests';
import type { IssueReport } from '@/api/report-issue';
import type { Review } from '@/api/reviews';
import type { AvailabilityRequest, Opportunity } from '@/api/ruzurozoros';
import type {
  ServiceType,
  TeamMemberInvitation,
  Teammate,
  TeamRecord,
  TeamService,
  TeamServiceType,
} from '@/api/team';
import type { JobMediaPayloadItem, Room, ToDoPayloadItem } from '@/api/to-do-list';
import type { DashboardUpdate } from '@/api/updates';
import type { CertificationStep } from '@/core/session/certification';
import type { BookingFormAnswer, DisabledZipcode, MeRecord } from '@/core/session/me';

/** What the server keeps for one pro: few entities, each stored once; the responses are views of them. */
export interface Data {
  lastId: number;
  me: MeRecord;
  /** A new e-mail address that waits to be confirmed. */
  newEmail?: string;
  /** A new phone number that waits for its confirmation code. */
  newPhone?: string;
  steps: Record<CertificationStep, StepState>;
  /** The identity verification at the outside provider. */
  identity: StepState;
  disabledZipcodes: DisabledZipcode[];
  /** Key-value pairs that the application stores with the account. */
  metadata: { key: string; value: string }[];

  customers: Customer[];
  addresses: Home[];
  plans: Plan[];
  /** The types of service that the pro offers. */
  serviceTypes: Omit<TeamServiceType, 'team_services'>[];
  services: Service[];
  jobs: Job[];
  credits: Credit[];
  invoices: StoredInvoice[];
  /** The ways of payment that the pro offers to private clients. */
  paymentOptions: TeamPaymentOption[];
  /** Support has enabled card payments. */
  allowsCards: boolean;

  payouts: Payout[];
  paymentSettings: RuzurozoroPaymentSetting[];
  /** Where the payouts go. */
  bank?: PayoutAccountStatus;
  lastFeeWaiver?: string;

  /** Open jobs of the marketplace, an entry for each time at which one can start. */
  offers: Opportunity[];
  /** Clients' requests to book this pro, and the pro's counter proposals. */
  requests: AvailabilityRequest[];

  schedule: Schedule;
  /** The day whose jobs the pro has confirmed last. */
  checkedIn: string;
  /** What the pro changed of schedule and rates, latest first. */
  changes: AccountChange[];
  notifications: NotificationWeek;

  reviews: Review[];
  quests: Quest[];
  updates: DashboardUpdate[];
  /** Keys of the features that the pro has asked for. */
  wishes: string[];
  /** Public reviews that promote the pro's business. */
  communityReviews: CommunityReview[];

  /** The pro's own team first, then those joined. */
  teams: StoredTeam[];
  /** Invitations to the own team. */
  invitations: Invitation[];
  /** Teams that wait for the pro's answer, one with a job. */
  invitedTo: { id: number; team: StoredTeam; delegation_id?: number }[];
  proposals: StoredProposal[];

  /** Oldest first. */
  messages: Message[];
  /** Latest first. */
  tickets: SupportItem[];
  reports: (IssueReport & { ruzurozoro_job_id: number })[];
}

export interface StepState {
  state: '' | 'pending' | 'rejected' | 'complete';
  /** How often a pending state was read. */
  reads: number;
}

export interface Customer extends PrivateCustomer {
  first_name: string;
  last_name: string;
  is_private: boolean;
  blacklisted?: boolean;
  /** On no list any more; past jobs and invoices still name the client. */
  deleted?: boolean;
}

export interface Home extends Omit<PrivateAddress, 'active_plans'> {
  customer_id: number;
  /** Opens the lockbox. */
  pin?: string;
  task_list?: AddressTaskList;
  rooms: Room[];
  /** On no list any more; past jobs still name the address. */
  deleted?: boolean;
}

export interface Service extends TeamService {
  service_type: ServiceType;
  /** No longer offered; the jobs done still name it. */
  inactive?: boolean;
}

export interface Plan {
  id: number;
  address_id: number;
  frequency: PlanFrequency;
  service_key: string;
  active: boolean;
}

export interface Job {
  id: number;
  /** The job's assignment to the pro, to which messages, mileage, reports and delegations refer. */
  ruzurozoro_job_id: number;
  address_id: number;
  plan_id: number | null;
  service_key: string;
  date: string;
  start_time: string;
  /** The price or the price of an hour; for a marketplace job what the pro gets. */
  amount: number;
  status: PrivateStatus;
  /** How a marketplace job ended for the pro. */
  performance?: string;
  /** The pro left the job on its day, or gave it away: it's on no list any more. */
  off_the_day?: boolean;
  /** Booking protection still looks for a client. */
  client_pending?: boolean;
  repeat_client?: boolean;
  accelerated?: boolean;
  fee_waived?: boolean;
  /** What the client calls the service, where that isn't its name. */
  booked_as?: string;
  feedback_type?: string;
  dispute?: Dispute;
  delegation?: Delegation;
  notes?: BookingNote[];
  answers?: BookingFormAnswer[];
  guests?: GuestReservationData;
  mileage?: { miles: number; start: string; end: string };
  reimbursements?: { status: 'pending' | 'approved' | 'rejected'; amount: number; s3_object_key: string }[];
  lost_item?: string;
  /** For whom the job's link was made, where that differs from the account's pro. */
  link_pro?: { email?: string; phone?: string | null };
  /** Minutes that the pro has reported. */
  duration?: number;

  // What the work on the job left. Each entry is stored once, however often it is sent.
  /** By the identifier of the moment. */
  moments: Record<string, Moment>;
  /** By the task of the address. */
  tasks: Record<number, ToDoPayloadItem>;
  /** By the identifier of the photo or video. */
  medias: Record<string, JobMediaPayloadItem>;
  /** What else the last sync, completion or leave said. */
  report?: object;
}

export type Moment = MomentBase;

export interface Dispute extends JobDispute {
  concierge_item_id: number;
  /** How far it is. */
  concierge_item_type_key: DisputeType;
}

/** The handing on of a job from one pro to another; one of them is the owner of the account. */
export interface Delegation {
  id: number;
  status: 'requested' | 'accepted' | 'rejected' | 'cancelled';
  by: Teammate;
  to: Teammate;
}

/** Money from a client, and what became of it. */
export interface Credit {
  id: number;
  customer_id: number;
  credit_type: 'credit' | 'charge';
  amount: number;
  date: string;
  /** Names a card charge at the payment provider. */
  charge_token?: string;
  uses: { job_id: number; amount: number; debit_type: 'job' | 'refund' }[];
}

export interface Payout {
  id: number;
  transfer_date: string;
  status: 'in_transit' | 'paid';
  job_ids: number[];
}

export interface StoredInvoice {
  id: number;
  customer_id: number;
  job_ids: number[];
  created_at: string;
  notes: {
    type: 'text' | 'photo';
    is_internal: boolean;
    text?: string;
    media_url?: string;
    sent_at: string;
  }[];
}

export interface TimeRange {
  start: string;
  end: string;
}

export interface Schedule {
  /** The bookable hours of the weekdays, Sunday first. */
  week: TimeRange[][];
  /** Days that differ from their weekday. */
  days: Record<string, TimeRange[]>;
  bonus?: Bonus;
}

/** Paid for staying bookable at these hours of a weekday (Sunday is 0) until a date. */
export interface Bonus extends TimeRange {
  weekday: number;
  from: string;
  until: string;
  amount: number;
}

/** The members are those beside the owner. */
export type StoredTeam = Omit<TeamRecord, 'service_types'>;

export interface Invitation extends TeamMemberInvitation {
  name: string;
  /** The place in the team that waits for the invited pro. */
  team_member: { id: number };
}

export interface StoredProposal extends Omit<
  Proposal,
  'customer' | 'addresses' | 'proposable' | 'next_scheduled_job'
> {
  customer_id: number;
  /** Without one it holds at all addresses of the client. */
  address_id?: number;
  team_service_id: number;
  price: number;
}

export interface Message {
  id: number;
  customer_id: number;
  /** Unless it was said outside any job. */
  job_id?: number;
  by: 'client' | 'pro' | 'system';
  text: string;
  files: string[];
  /** Makes it a telephone call. */
  call_seconds?: number;
  sent_at: string;
  is_read: boolean;
}
