import type { JobMedia, JobMediaPayloadItem, SyncPayload, ToDoPayloadItem } from '@/api/to-do-list';
import type { MediaData, MediaFile, MediaFormat } from '@/core/media/aws';
import type { ExifRecord } from '@/core/media/exif';
import { getMediaUrlPath, mountS3ObjectUrl, objectName } from './object-keys';
import type { JobMediaItem, ToDoProgressRecord, TaskAnswer, ToDoPhoto, Uploads } from './progress';
import type { ToDoContext } from './to-do-context';

// What of the recorded work goes to the object store, and how the rest goes to the server.

/** The photos of custom fields by their uuid. */
export type Photos = Record<string, MediaData>;

export interface Medium {
  uuid: string;
  format: MediaFormat;
  path: string;
  file?: MediaFile;
  exif?: ExifRecord;
  field?: string;
  removed?: boolean | null;
}

/** All media of a list, uploaded or not. */
export function mediaOf(
  context: ToDoContext,
  { todos, beforePhotos, afterPhotos }: ToDoProgressRecord,
): Medium[] {
  const media = [...beforePhotos, ...afterPhotos].map(({ uuid, media_format, deleted }) => ({
    uuid,
    format: media_format,
    path: mountS3ObjectUrl(context, media_format),
    removed: deleted,
  }));
  const photos = todos.flatMap((answer) =>
    answer.options.flatMap(({ id, value }) =>
      photosIn(value).map(({ mediaType, ...photo }, index) => ({
        ...photo,
        format: mediaType,
        path: getMediaUrlPath(context, id, index),
        field: `${answer.id}/${id}`,
      })),
    ),
  );
  return [...media, ...photos];
}

export function buildPayload(
  context: ToDoContext,
  { todos, beforePhotos, afterPhotos, uploads }: ToDoProgressRecord,
  photos: Photos,
): Omit<SyncPayload, 'device_id'> {
  // Media that aren't uploaded yet wait for a later payload.
  const uploaded = (items: JobMediaItem[]) =>
    items
      .filter(({ uuid }) => uploads[uuid])
      .map((item) => ({ ...item, media_url: uploads[item.uuid].address }));
  return {
    job_medias: [
      ...parseMedias(uploaded(beforePhotos), 'before_job'),
      ...parseMedias(uploaded(afterPhotos), 'after_job'),
    ],
    // The server has no place for the marks of tasks that it didn't assign. Of a job it may know more of the
    // untouched ones than this device, from somebody who works there too; a list without a job is new to it.
    sync_job_tasks: todos
      .filter(({ id, untouched }) => id >= 0 && (!untouched || context.page === 'SharedToDoListPage'))
      .map((answer) => taskPayload(context, answer, uploads, photos)),
  };
}

export function parseMedias(items: JobMedia[], category: JobMedia['category']): JobMediaPayloadItem[] {
  return items.map(({ media_url, media_format, uuid, deleted, description, room_or_group }) => {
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

/** Media that the server lists may be identified by their URL alone. */
export function getMediaUUIDFromURLReturnedByBackend(address: string | undefined): string | null {
  return /job-medias\/([^.]+)/.exec(address ?? '')?.[1] ?? null;
}

function taskPayload(
  { page }: ToDoContext,
  answer: TaskAnswer,
  uploads: Uploads,
  photos: Photos,
): ToDoPayloadItem {
  const { id, performance, task_end_time } = answer;
  const options = answer.options.map(({ id, value }) =>
    Array.isArray(value)
      ? {
          id,
          value: photosIn(value).map((photo) => ({ ...photo, url: photos[photo.uuid] })),
          payload_value: photoAddresses(`${answer.id}/${id}`, photosIn(value), uploads),
        }
      : { id, value, payload_value: value },
  );
  return {
    ...(page === 'MWToDosPage' ? { job_task_id: id, job_task_options: options } : { address_task_id: id }),
    type: page === 'MWToDosPage' ? 'JobTask' : 'AddressTask',
    id,
    performance,
    task_end_time,
    task_options: options.map((option) => ({ id: option.id, json_value: option.payload_value })),
  };
}

/** The suffix of the URL of a photo that the pro has taken out of its field again. */
export const REMOVED = '&deleted=true';

/** Every photo that was uploaded for a field. */
function photoAddresses(field: string, photos: ToDoPhoto[], uploads: Uploads): string[] {
  const present = photos.map(({ uuid }) => uuid);
  return Object.entries(uploads)
    .filter(([, upload]) => upload.field === field)
    .map(([uuid, { address }]) => sentAddress(uuid, address) + (present.includes(uuid) ? '' : REMOVED));
}

/** As the server knows a photo of a field: by its uuid, and without a signature, which would expire. */
export const sentAddress = (uuid: string, address: string): string => `${address.split('?')[0]}?uuid=${uuid}`;

/**
 * The reverse: the photos of a field as the server lists them, those among `known` under the same uuid. Where the pro
 * has changed the field, one that can't be told from those sent from here is left out.
 */
export function parsePhotoAddresses(
  field: string,
  listed: string[],
  known: Uploads = {},
  isChanged = false,
): { photos: ToDoPhoto[]; uploads: Uploads } {
  const photos: ToDoPhoto[] = [];
  const uploads: Uploads = {};
  for (const url of listed) {
    const address = url.replace(REMOVED, '');
    const [path] = address.split('?');
    const name = objectName(address);
    const uuid =
      Object.keys(known).find((uuid) => path.includes(objectName(known[uuid].address))) ??
      /[?&]uuid=([^&]+)/.exec(address)?.[1] ??
      (isChanged && name === path ? undefined : name);
    if (!uuid || uploads[uuid]) continue;
    const sent = known[uuid]?.address ?? address;
    // A new signature only lets it be shown for longer.
    uploads[uuid] = { address: sent.startsWith(path) ? address : sent, field };
    if (address === url) photos.push({ uuid, mediaType: 'photo' });
  }
  return { photos, uploads };
}

export const photosIn = (value: unknown): ToDoPhoto[] => (Array.isArray(value) ? value : []);
