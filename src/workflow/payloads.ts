import type { JobMedia, JobMediaPayload, SyncPayload, TaskPayload } from '@/api/to-do-list';
import type { MediaData, MediaFile, MediaFormat } from '@/core/media/aws';
import type { ExifRecord } from '@/core/media/exif';
import { getMediaUrlPath, mountS3ObjectUrl } from './object-keys';
import type { JobMediaItem, Progress, TaskAnswer, ToDoPhoto } from './progress';
import type { ToDoContext } from './to-do-context';

// What of the recorded work goes to the object store, and how the rest goes to the server.

/** The addresses of a list's uploaded media by their uuid; those of custom fields with task and field. */
export type Uploads = Record<string, { address: string; field?: string }>;

export const uploadsKey = ({ uuid }: ToDoContext) => `uploadedAWSUrls/${uuid}` as const;

export interface Medium {
  uuid: string;
  data: MediaData;
  format: MediaFormat;
  path: string;
  file?: MediaFile;
  exif?: ExifRecord;
  field?: string;
  removed?: boolean;
}

/** All media of a list, uploaded or not. */
export function mediaOf(context: ToDoContext, { todos, beforePhotos, afterPhotos }: Progress): Medium[] {
  const media = [...beforePhotos, ...afterPhotos].map(({ uuid, media_url, media_format, deleted }) => ({
    uuid,
    data: media_url,
    format: media_format,
    path: mountS3ObjectUrl(context, media_format),
    removed: deleted,
  }));
  const photos = todos.flatMap((answer) =>
    answer.options.flatMap(({ id, value }) =>
      photosIn(value).map(({ url, mediaType, ...photo }, index) => ({
        ...photo,
        data: url,
        format: mediaType,
        path: getMediaUrlPath(context, id, index),
        field: `${answer.id}/${id}`,
      })),
    ),
  );
  return [...media, ...photos].filter(({ data }) => data);
}

/** Puts the addresses of uploaded media in the place of the media themselves, which frees the device. */
export function withAddresses(progress: Progress, uploads: Uploads): Progress {
  const replace = (item: JobMediaItem) =>
    isAddress(item.media_url) ? item : { ...item, media_url: uploads[item.uuid]?.address ?? item.media_url };
  return {
    ...progress,
    beforePhotos: progress.beforePhotos.map(replace),
    afterPhotos: progress.afterPhotos.map(replace),
  };
}

export function buildPayload(
  context: ToDoContext,
  { todos, beforePhotos, afterPhotos }: Progress,
  uploads: Uploads,
): Omit<SyncPayload, 'device_id'> {
  return {
    job_medias: [...parseMedias(beforePhotos, 'before_job'), ...parseMedias(afterPhotos, 'after_job')],
    sync_job_tasks: todos.map((answer) => taskPayload(context, answer, uploads)),
  };
}

/** Media that aren't uploaded yet wait for a later payload. */
export function parseMedias(items: JobMediaItem[], category: JobMedia['category']): JobMediaPayload[] {
  return items.flatMap(({ media_url, media_format, uuid, deleted, description, room_or_group }) => {
    if (!isAddress(media_url)) return [];
    const place = room_or_group?.type === 'AddressRoom' ? 'address_room_id' : 'address_task_group_id';
    return {
      media_url,
      media_format,
      category,
      uuid: uuid ?? getMediaUUIDFromURLReturnedByBackend(media_url),
      deleted,
      ...(room_or_group && { [place]: room_or_group.id }),
      ...(description && { description }),
    };
  });
}

/** Media that the server lists may go by their address alone. */
export function getMediaUUIDFromURLReturnedByBackend(address: string | undefined): string | null {
  return /job-medias\/([^.]+)/.exec(address ?? '')?.[1] ?? null;
}

function taskPayload({ page }: ToDoContext, answer: TaskAnswer, uploads: Uploads): TaskPayload {
  const { id, performance, task_end_time } = answer;
  const options = answer.options.map((option) => ({
    ...option,
    payload_value: Array.isArray(option.value) ? photoAddresses(answer, option, uploads) : option.value,
  }));
  return {
    ...(page === 'MWToDosPage' ? { job_task_id: id, job_task_options: options } : { address_task_id: id }),
    type: page === 'MWToDosPage' ? 'JobTask' : 'AddressTask',
    id,
    performance,
    task_end_time,
    task_options: options.map((option) => ({ id: option.id, json_value: option.payload_value })),
  };
}

/** Every photo that was uploaded for a field; those that the pro has taken out again are marked. */
function photoAddresses(
  answer: TaskAnswer,
  option: TaskAnswer['options'][number],
  uploads: Uploads,
): string[] {
  const present = photosIn(option.value).map(({ uuid }) => uuid);
  return Object.entries(uploads)
    .filter(([, { field }]) => field === `${answer.id}/${option.id}`)
    .map(([uuid, { address }]) => (present.includes(uuid) ? address : `${address}&deleted=true`));
}

const photosIn = (value: unknown): ToDoPhoto[] => (Array.isArray(value) ? value : []);

/** Addresses are absolute, in development without encryption; media are data URLs or bytes. */
export const isAddress = (medium: MediaData): medium is string =>
  typeof medium === 'string' && medium.startsWith('http');
