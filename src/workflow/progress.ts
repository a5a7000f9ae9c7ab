import type { JobMedia, TaskPerformance } from '@/api/to-do-list';
import type { MomentRecord } from '@/api/moments';

/** A photo in a custom field of a task. */
export interface ToDoPhoto {
  uuid: string;
  /** The image as a data URL, also after its upload. */
  url: string;
  mediaType: 'photo';
  /** Of photos picked from files. */
  file?: File;
  exif?: unknown;
}

/** What the pro answered to one task. Those of marketplace jobs name their ids differently. */
export interface TaskItem {
  job_task_id?: number;
  address_task_id?: number;
  performance: TaskPerformance;
  /** Local time as the platform writes a date. */
  task_end_time: string;
  job_task_options?: { id: number; value: unknown }[];
  task_options?: { address_task_option_id: number; value: unknown }[];
}

/** A before or after photo or video. Removed ones stay in the list, so that the server learns of it. */
export interface JobMediaItem extends Omit<JobMedia, 'media_url'> {
  uuid: string;
  /** The medium itself until it is uploaded, then its address. */
  media_url: string | Blob;
  /** A photo's data URL, for display. */
  media_data: string | null;
  exif?: unknown;
}

/** What a pro records on site, whatever kind of job it is. */
export interface Progress {
  todos: TaskItem[];
  beforePhotos: JobMediaItem[];
  afterPhotos: JobMediaItem[];
}

export type DidToDos = 'yes' | 'no_not_accurate' | 'no_client_asked_other_things';

/** The work on the marketplace job in progress, kept until the completion has sent it. */
export interface SyncRecord {
  /** The pro has finished: the next visit to the jobs sends it. */
  shouldSync: boolean;
  /** The server lists the job as past already. */
  pastJobNeedsSyncing?: boolean;
  data: Progress & {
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

/** The work on a private job or a shared link. */
export interface ToDoProgressRecord {
  todos: TaskItem[];
  before_photos: JobMediaItem[];
  after_photos: JobMediaItem[];
}
