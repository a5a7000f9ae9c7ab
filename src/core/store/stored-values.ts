import type { TimelineWeek } from '@/api/cleanings';
import type { BillingType, Id } from '@/api/job-records';
import type { KeptMoment } from '@/api/moments';
import type { ScheduleDay } from '@/api/my-schedule';
import type { PlanUpgrade } from '@/api/ruzurozoros';
import type { SharedJobMoment } from '@/api/shared-links-provider';
import type { TeamService } from '@/api/team';
import type { SharedListForm, SharedListIssue } from '@/workflow/completion-requests';
import type { LeavingReason, LoggedIssue, Step } from '@/workflow/mw-store';
import type { Bill, PrivateJobMoments } from '@/workflow/private-job-service';
import type { ToDoProgressRecord, SyncRecord } from '@/workflow/progress';
import type { ToDoContext, ToDoPageKind } from '@/workflow/to-do-context';
import type { ToDoData } from '@/workflow/to-do-data';
import type { WorkflowJob } from '@/workflow/workflow-job';
import type { OpenTry } from '../gateway/sender';
import type { MediaData } from '../media/aws';
import type { MeRecord } from '../session/me';
import type { CacheRecord } from './request-cache';

/**
 * What is kept up to date although nobody reads it. All tabs share these keys, so nothing may be sent or billed
 * from them.
 */
interface UnreadValues extends Required<Bill> {
  dero_token: string;
  dero_token_type: string;

  /** The to-do list shown last. */
  page: ToDoPageKind;
  storageKey: ToDoContext['storageKey'];
  uuid: Id;
  listJobId: number;
  sharedJobBillingType: BillingType;
  sharedJobIsPrivate: boolean;
  sharedJobProEmail: string;
  sharedJobProState: string;

  /** The result of the last upload pass. */
  didUploadNewMedia: boolean;
  mediaFailedToUpload: boolean;

  /** What the screens before a completion ask for; prices in cents, lengths in minutes. */
  sharedJobBillingAmount: number;
  sharedJobDuration: number;
  sharedListFormPayload: SharedListForm;

  'schedule-current-month': ScheduleDay[];
  'schedule-next-month': ScheduleDay[];
}

/**
 * Every key of the persistent store with the type of its value.
 * Types may come from any layer here, since they leave no code behind.
 */
export interface StoredValues extends UnreadValues {
  offline_cache: CacheRecord;

  me: MeRecord;
  hk_id: number;
  hk_name: string;
  hk_email: string;
  hk_phone_number: string;
  phoneNumber: string;
  isLimitedAccount: boolean;
  not_available_repeat: boolean;
  /** "YYYY-MM-DD HH:mm", local time. */
  lastUpdateCheckDisplayed: string;

  /** The last fix; 0, 0 after a failed one. */
  location: { latitude: number; longitude: number };
  /** When `location` was written, in ISO 8601. */
  locationTimeStamp: string;
  /** The job-completion dialog has been opened: uploads get more time. */
  isCompletingJob: boolean;
  photo_notes_cache: Record<string, string>;
  /** The last search texts, newest first. */
  pastSearches: string[];

  /** The marketplace job in progress: its id, the step it has reached, its record. */
  jobId: number;
  route: Step;
  jobInProgress: WorkflowJob;
  /** The marketplace job looked at last. */
  job: WorkflowJob;
  syncData: SyncRecord;
  toDos: ToDoData;
  eligibleForPlan: PlanUpgrade;
  /** When the job's paid time ends, and until when the pro can finish far from the client; in ISO 8601. */
  timer: string;
  farFromHomeTimer: string;
  /** "2:20pm": until when a pro without access has to try. */
  cantGetInTimer: string;
  /** Seconds of waiting for access that count as work. */
  noAccessTimeCredit: number;
  calledOrTexted: boolean;
  /** Object key of the photo that stands in for a position. */
  uploadedLocationPicture: string;
  storedIssues: LoggedIssue[];
  /** The job that they were logged in: the one started last. */
  storedIssuesOf: number;
  /** Moments that the server hasn't taken yet, oldest first. */
  unsentMoments: KeptMoment[];
  /** The identifier of the moment with which a job is left, until the server has answered. */
  [uuid: `leavingUuid/${number}/${LeavingReason}`]: string;

  /** The pro whose unsent work stayed behind when the server ended the sign-in. */
  unsentWorkOf: number;
  /** That pro's work, under its keys with this prefix, while another pro uses the device. */
  [key: `setAside/${number}/${string}`]: unknown;

  /** Requests that the server hasn't answered, such as payments. */
  openTries: OpenTry[];

  [progress: `sharedJobToDos/${string}`]: ToDoProgressRecord;
  [progress: `privateJobSyncData/${number}`]: ToDoProgressRecord;
  /** Photos and videos, each under the key of its list and its own identifier. */
  [medium: `media/${ToDoContext['storageKey']}/${string}`]: MediaData;
  /** What an earlier version has left of a list, in a form that this one doesn't know. */
  [unknown: `former/${string}`]: unknown;
  lastStoreToDosAndSyncJobTime: number;

  /** Where the back arrows of these screens lead. */
  questsBackRoute: string;
  payoutsBackRoute: string;
  jobMileageBackRoute: string;
  privateClientBackRoute: string;

  /** What the service screen leaves to the marketplace rate editor; amounts in dollars, as decimal strings. */
  repeatRate: string;
  discount: string;
  teamService: TeamService;

  weeksDropdown: TimelineWeek[];

  /** Start moments that the server hasn't taken yet. */
  [unsent: `privateJobMomentsPayload/${number}`]: PrivateJobMoments;
  [moments: `sharedJob/${string}/moments`]: SharedJobMoment[];
  /** Names the latest sync of a link's job for as long as the server hasn't taken it. */
  [sync: `sharedJob/${string}/sync-due`]: string;
  [start: `sharedJob/${string}/start-moment`]: SharedJobMoment;
  [issues: `sharedJobIssueReport/${string}`]: LoggedIssue[];
  [issues: `sharedListIssueReport/${string}`]: SharedListIssue[];
}

export type StoredKey = keyof StoredValues;
