import type { Id } from '@/api/job-records';
import type { MomentRecord } from '@/api/moments';
import type { SharedJobMoment } from '@/api/shared-links-provider';
import type { JobMedia, TaskPerformance } from '@/api/to-do-list';
import type { MediaFile } from '@/core/media/aws';
import type { ExifRecord } from '@/core/media/exif';
import type { LeavingReason } from './mw-store';

/** What a pro records in a to-do list, whatever kind of job it belongs to. */
export interface ToDoProgressRecord {
  todos: TaskAnswer[];
  beforePhotos: JobMediaItem[];
  afterPhotos: JobMediaItem[];
  uploads: Uploads;
  /** Of a private job or a link: built once, so that the server recognises a completion sent again. */
  endMoment?: SharedJobMoment;
  /** What the last completion of a link's job asked for; without an answer nobody knows whether that counts. */
  asked?: { duration?: number; amount?: number };
  /** The server has taken the completion, but not yet all that follows it. */
  completed?: { ruzurozoroJobId?: number };
}

/** What the pro answered to one task. */
export interface TaskAnswer {
  /** The task's `job_task_id` on a marketplace job, its `id` on all others. */
  id: number;
  performance: TaskPerformance;
  /** Local time in the format of `Date.toString()`. */
  task_end_time: string;
  /** The answers to the custom fields. */
  options: { id: number; value: unknown; untouched?: boolean }[];
  /** Not given on this device, like a field's: it repeats what the server had when the list was opened last. */
  untouched?: boolean;
  /** The same of the mark alone. */
  unmarked?: boolean;
}

/** The URLs of uploaded media by their uuid; those of custom fields with task and field. */
export type Uploads = Record<string, { address: string; field?: string }>;

/**
 * A photo in a custom field; the field's answer is the list of them. Like those of all media, its bytes have
 * a key of their own: a record that held them would take seconds to write, at every tap on "Done".
 */
export interface ToDoPhoto {
  uuid: string;
  mediaType: 'photo';
  /** Of photos picked from files. */
  file?: MediaFile;
  exif?: ExifRecord;
}

/** A before or after photo or video. Removed ones stay in the list, so that the server learns of it. */
export interface JobMediaItem extends Omit<JobMedia, 'media_url'> {
  uuid: string;
  exif?: ExifRecord;
}

export type DidToDos = 'yes' | 'no_not_accurate' | 'no_client_asked_other_things';

export interface Leaving {
  reason: LeavingReason;
  cancellationReasonId?: Id;
  moment: MomentRecord;
}

/** The work on the marketplace job in progress, kept until the completion has sent it. */
export interface SyncRecord {
  /** The pro has finished: the next visit to the jobs sends it. */
  shouldSync: boolean;
  /** The server lists the job as past already. */
  pastJobNeedsSyncing?: boolean;
  /** The request to leave the job that the server hasn't answered. */
  leaving?: Leaving;
  data: ToDoProgressRecord & {
    moments: MomentRecord[];
    leftEarly: boolean;
    /** Stands in for a position near the client. */
    locationPicture: { base64String?: string; dataUrl?: string; format: string } | null;
    jobRating: number | null;
    didToDos: DidToDos | null;
    upgradePlan: boolean | null;
  };
  job: {
    jobId: number;
    planId: number | null;
    showUpgradePlanCard: boolean;
    /** "YYYY-MM-DD HH:mm", local time. */
    jobEndTime: string;
    isRepeatClient: boolean;
  };
}

/** Whether the client is told of an early end; with repeat clients that is between the two of them. */
export const leftEarly = ({ data, job }: SyncRecord): boolean => data.leftEarly && !job.isRepeatClient;
