import type { Stored } from '@/core/store/former-records';
import { randomUUID } from '@/utils/texts';
import { parsePhotoAddresses } from './payloads';
import type { JobMediaItem, SyncRecord, TaskAnswer, ToDoPhoto, ToDoProgressRecord } from './progress';
import { numberUnassigned, type ToDoData } from './to-do-data';
import type { WorkflowJob } from './workflow-job';

// Earlier versions kept a to-do list with all its photos and videos in one record. The addresses of the photos in
// custom fields and the last payloads had keys of their own, and of jobs there was only the one looked at last.

// What they have left may lack any member, or have an object in place of a list.

type Some<T> = (T | null)[] | Record<string, T | null> | null;

interface FormerList {
  uploads?: undefined;
  todos?: Some<FormerAnswer>;
  beforePhotos?: Some<FormerMedium>;
  before_photos?: Some<FormerMedium>;
  afterPhotos?: Some<FormerMedium>;
  after_photos?: Some<FormerMedium>;
}

interface FormerAnswer extends Pick<TaskAnswer, 'performance' | 'task_end_time'> {
  job_task_id?: number;
  job_task_options?: Some<FormerOption>;
  address_task_id?: number;
  task_options?: Some<FormerOption>;
}

interface FormerOption {
  id?: number;
  address_task_option_id?: number;
  value?: unknown;
  /** Of a field with photos: their addresses. */
  payload_value?: unknown;
}

interface FormerPhoto extends Partial<ToDoPhoto> {
  url?: string | null;
}

interface FormerMedium extends Omit<JobMediaItem, 'uuid'> {
  uuid?: string | null;
  /** The medium itself until it was uploaded, then its address. */
  media_url?: string | Blob | null;
  /** A photo, for display. */
  media_data?: string | null;
}

const ADDRESSES = 'uploadedAWSUrls';
const BESIDE_A_LIST = new RegExp(`(toDoPayload|jobMediasPayload|${ADDRESSES}.*)$`);

/** What has to change, undefined standing for a deletion. */
export function renew(stored: Stored): [string, unknown][] {
  const changes = renewJob(stored);
  for (const [key, value] of Object.entries(stored)) {
    if (BESIDE_A_LIST.test(key)) changes[key] = undefined;
    else if (value && (key === 'syncData' || key.includes('/'))) {
      try {
        Object.assign(changes, renewWork(key, value, stored));
      } catch {
        // It mustn't hide the other work, and may still be all that is left of its own.
        Object.assign(changes, { [key]: undefined, [`former/${key}`]: value });
      }
    }
  }
  return Object.entries(changes).filter(([key, value]) => value !== stored[key]);
}

function renewJob(stored: Stored): Stored {
  if (stored['jobInProgress']) return {};
  const id = idInProgress(stored);
  const last = stored['job'] as Partial<WorkflowJob> | null | undefined;
  // The screen of a past job left the job there in a form without these times.
  const isInProgress = !!id && last?.id === id && !!last.endTime;
  return {
    jobId: id,
    jobInProgress: isInProgress ? last : undefined,
    toDos: stored['toDos'] ? renewToDos(stored['toDos']) : undefined,
  };
}

function idInProgress({ jobId, jobInProgress, route, syncData }: Stored): unknown {
  // Private jobs and links left their own id there, too, but no step.
  return (syncData as SyncRecord | null)?.job?.jobId ?? (jobInProgress || route ? jobId : undefined);
}

function renewToDos(toDos: Partial<ToDoData>): ToDoData {
  const rooms = present(toDos.rooms).map((room) => ({ ...room, tasks: present(room.tasks) }));
  return numberUnassigned({ allRoomsAreEmpty: !rooms.length, ...toDos, rooms });
}

function renewWork(key: string, value: unknown, stored: Stored): Stored {
  if (typeof value !== 'object') throw new Error('Nobody can tell what this is.');
  const record = key === 'syncData' ? (value as Partial<SyncRecord>) : undefined;
  const list = (record ? (record.data ?? {}) : value) as FormerList;
  if (list.uploads) return {};
  const { media, ...renewed } = renewList(key, list, stored);
  if (!record) return { ...media, [key]: renewed };
  const jobId = idInProgress(stored);
  if (!jobId) throw new Error('Nobody can tell to which job this work belongs.');
  const data = { ...record.data, moments: present(record.data?.moments), ...renewed };
  return { ...media, [key]: { ...record, job: { ...record.job, jobId }, data } };
}

function renewList(key: string, list: FormerList, stored: Stored): ToDoProgressRecord & { media: Stored } {
  const media: Stored = {};
  const uploads: ToDoProgressRecord['uploads'] = {};

  /** Gives the identifier of the medium, unless nothing is left of it. */
  const keep = (known: string | null | undefined, forms: unknown[], field?: string): string[] => {
    const uuid = known ?? randomUUID();
    for (const form of forms) {
      if (typeof form === 'string' && form.includes('https://')) uploads[uuid] = { address: form, field };
      else if (form) media[`media/${key}/${uuid}`] = form;
    }
    return uploads[uuid] || media[`media/${key}/${uuid}`] ? [uuid] : [];
  };

  const renewMedia = (items?: Some<FormerMedium>): JobMediaItem[] =>
    present(items).flatMap(({ media_url, media_data, ...item }) =>
      keep(item.uuid, [media_url, media_data]).map((uuid) => ({ ...item, uuid })),
    );

  const renewPhotos = (field: string, photos: FormerPhoto[]): ToDoPhoto[] =>
    photos.flatMap(({ url, file, ...photo }) =>
      keep(photo.uuid, [url], field).map((uuid) => ({
        ...photo,
        uuid,
        mediaType: 'photo',
        file: file ? { lastModified: file.lastModified } : undefined,
      })),
    );

  const renewAnswer = (answer: FormerAnswer): TaskAnswer => {
    const taskId = (answer.job_task_id ?? answer.address_task_id)!;
    const options = present(answer.task_options ?? answer.job_task_options).map((option) => {
      const id = (option.id ?? option.address_task_option_id)!;
      const { value, payload_value } = option;
      if (!Array.isArray(value)) return { id, value: value ?? '', untouched: !value };
      const field = `${taskId}/${id}`;
      // A field of which no photo could be read has the photos themselves there.
      const addresses = [stored[`${key}${ADDRESSES}${id}`], payload_value]
        .flat()
        .filter((address): address is string => !!address && typeof address === 'string');
      Object.assign(uploads, parsePhotoAddresses(field, addresses).uploads);
      return { id, value: renewPhotos(field, present(value)) };
    });
    const { performance, task_end_time } = answer;
    const unmarked = !performance;
    const untouched = unmarked && options.every((option) => option.untouched);
    return { id: taskId, performance, task_end_time, options, unmarked, untouched };
  };

  return {
    todos: present(list.todos).map(renewAnswer),
    beforePhotos: renewMedia(list.beforePhotos ?? list.before_photos),
    afterPhotos: renewMedia(list.afterPhotos ?? list.after_photos),
    uploads,
    media,
  };
}

const present = <T>(entries: Some<T> | undefined): T[] =>
  Object.values(entries ?? {}).filter((entry) => entry !== null && entry !== undefined);
