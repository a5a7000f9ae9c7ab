import type { PhotoNote } from './job-records';

// The to-do list of a home: as the server sends it, and the work on it as the server takes it back.

export type TaskPerformance = 'performed' | 'not_performed' | null;

/** A custom field of a task. */
export interface TaskOption {
  id: number;
  name: 'Take Photo' | 'Text Area' | 'Count' | 'Select' | 'Take Inventory' | 'Checkbox(es)';
  /** The field's label. */
  notes: string;
  required: boolean;
  allowed_values?: string[] | null;
  /** The answer, once the job is done. */
  json_value?: unknown;
  value?: unknown;
}

export interface AddressTask {
  id: number;
  title: string;
  note: string;
  important: boolean;
  /** Before and after media of the whole home travel as tasks of these types too. */
  task_type?: 'take_before_photo' | 'take_after_photo' | 'take_before_video' | 'take_after_video' | null;
  estimated_time?: number | null;
  performance?: TaskPerformance | null;
  photo_notes: PhotoNote[];
  options?: TaskOption[] | null;
}

export interface AssignedJobTask {
  id: number;
  title: string;
  note: string;
  performance: TaskPerformance;
  options: TaskOption[];
}

/** A task of a private job or of a shared link. */
export interface RoomTask extends AddressTask {
  /** The task itself and as it was given to this job; a shared link may leave them out. */
  address_task?: AddressTask | null;
  assigned_job_task?: AssignedJobTask | null;
}

/** A room of a private job or of a shared link. */
export interface Room {
  id: number;
  name: string;
  /** Names the picture of the room. */
  category: string;
  estimated_time: number;
  notes: { body: string }[];
  photo_notes: PhotoNote[];
  tasks: RoomTask[];
  is_do_not_clean_room?: boolean | null;
}

/** A room of a marketplace job. */
export interface MarketplaceRoom {
  address_room: Pick<Room, 'id' | 'name' | 'category' | 'photo_notes'>;
  room_notes: { body: string }[];
  room_tasks: MarketplaceTask[];
  is_do_not_clean_room: boolean;
  estimated_time: number;
}

export interface MarketplaceTask {
  address_task: AddressTask;
  assigned_job_task?: AssignedJobTask | null;
  /** The fields once more, with the answers given so far. */
  assigned_job_task_options?: TaskOption[] | null;
}

/** The rooms of a marketplace job, always followed by two entries that aren't rooms. */
export type MarketplaceToDos = Partial<MarketplaceRoom>[];

/** A before or after photo or video of a job. */
export interface JobMedia {
  media_url: string;
  media_format: 'photo' | 'video';
  category: 'before_job' | 'after_job';
  uuid?: string | null;
  deleted?: boolean | null;
  description?: string | null;
  room_or_group?: { id: number; type: string } | null;
}

export interface JobMediaPayloadItem extends Omit<JobMedia, 'uuid' | 'room_or_group'> {
  uuid: string | null;
  address_room_id?: number;
  address_task_group_id?: number;
}

export interface ToDoPayloadItem {
  type: 'JobTask' | 'AddressTask';
  id: number;
  performance: TaskPerformance;
  /** Local time in the format of `Date.toString()`. */
  task_end_time: string;
  task_options: { id: number; json_value: unknown }[];
}

/** The members common to all requests that sync or complete a job's to-dos. */
export interface SyncPayload {
  device_id: string;
  job_medias: JobMediaPayloadItem[];
  sync_job_tasks: ToDoPayloadItem[];
}
