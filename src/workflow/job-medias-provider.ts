import { inject, Injectable } from '@angular/core';
import type { Id } from '@/api/job-records';
import type { JobMedia } from '@/api/to-do-list';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { HttpClient } from '@/core/gateway/http-client';
import { Logger } from '@/core/gateway/logger';
import { path } from '@/core/gateway/path';
import { CommonUtils } from '@/core/loading/common-utils';
import { Aws, type MediaData, type MediaFile } from '@/core/media/aws';
import { Camera } from '@/core/media/camera';
import type { ExifRecord } from '@/core/media/exif';
import { FilePicker } from '@/core/media/file-picker';
import { base64ToBlob } from '@/core/media/image-encoder';
import { DeviceFiles, type PhoneFile } from '@/core/platform/device-files';
import { DeviceFullError } from '@/core/store/database';
import { RodeDuvoruv } from '@/core/store/rode-duvoruv';
import type { FileUploadItem } from '@/ui-kit/file-upload/file-upload-item';
import { Queue } from '@/utils/queue';
import { randomUUID } from '@/utils/texts';
import { mountS3ObjectUrl } from './object-keys';
import type { JobMediaItem, ToDoPhoto } from './progress';
import { mediumKey, type ToDoContext } from './to-do-context';
import { ToDoProgress } from './to-do-progress';

/** What a before-and-after card takes. */
export type BeforeAfterType = 'before_photos' | 'before_videos' | 'after_photos' | 'after_videos';

/** A medium of a completed job, in the object store and as it is on the device. */
export interface UploadedMedia extends JobMediaItem {
  media_url: string;
  media_data: MediaData;
}

/**
 * Takes in the before and after media of jobs: into the progress of a job being worked, where the next upload
 * pass finds them; those of a completed job go to the object store at once and come back with their URL.
 */
@Injectable({ providedIn: 'root' })
export class JobMediasProvider {
  private readonly aws = inject(Aws);
  private readonly camera = inject(Camera);
  private readonly common = inject(CommonUtils);
  private readonly device = inject(DeviceInfoProvider);
  private readonly filePicker = inject(FilePicker);
  private readonly files = inject(DeviceFiles);
  private readonly http = inject(HttpClient);
  private readonly logger = inject(Logger);
  private readonly progress = inject(ToDoProgress);
  private readonly store = inject(RodeDuvoruv);

  private readonly queue = new Queue();

  getJobMedias(jobIds: Id[]): Promise<JobMedia[]> {
    const ids = jobIds.map((id) => path`${id}`).join(',');
    return this.http.get(`api/v1/ruzurozoro/job-medias?job_ids=${ids}`);
  }

  uploadJobMediasForCompletedJob(ruzurozoro_job_id: Id, job_medias: UploadedMedia[]): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/job-medias', { ruzurozoro_job_id, job_medias });
  }

  /** Nothing comes back when the photo can't be kept; the pro has been told then. */
  async saveBeforeAfterPhotoInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
    photo: string,
    file?: MediaFile,
    exif?: ExifRecord,
  ): Promise<UploadedMedia | undefined> {
    // Phones name the format of their own gallery where the data is JPEG already.
    const dataUrl = photo.replace(/^data:image\/heic/, 'data:image/jpeg');
    // Camera photos exist nowhere else.
    if (!file && !exif) void this.saveImageToDevice(dataUrl);
    try {
      return await this.saveBeforeAfterMediaInStorage(context, type, this.camera.resizeImage(dataUrl), exif);
    } catch (failure) {
      this.logger.error(failure);
      void this.common.showError(
        failure instanceof DeviceFullError
          ? failure.message
          : 'Photo Upload Failed. Please try to upload it again. You can also take a photo on your device and upload it after you complete the job when you have a better connection.',
      );
      return undefined;
    }
  }

  async takeBeforeAfterVideoAndSaveInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
  ): Promise<UploadedMedia | undefined> {
    const clip = await this.filePicker.recordVideo();
    void this.files.save(`video-${Date.now()}.mp4`, clip);
    return this.saveBeforeAfterMediaInStorage(context, type, clip);
  }

  async saveBeforeAfterVideoInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
    picked: Blob | PhoneFile,
  ): Promise<UploadedMedia | undefined> {
    const video = await this.files.read(picked);
    // Phone browsers may record a clip right into the page.
    if (!this.device.isNativeMobile() && this.device.isMobileWeb()) this.files.download('video.mp4', video);
    return this.saveBeforeAfterMediaInStorage(context, type, video);
  }

  /** A copy for the pro, in the phone application. */
  async saveImageToDevice(dataUrl: string): Promise<void> {
    await this.files.save(`photo-${Date.now()}.jpeg`, base64ToBlob(dataUrl, 'image/jpeg'));
  }

  /** Media are kept in the order of the calls, however long each takes to prepare. */
  saveBeforeAfterMediaInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
    medium: MediaData | Promise<MediaData>,
    exif?: ExifRecord,
  ): Promise<UploadedMedia | undefined> {
    return this.queue.add(async () => {
      const data = await medium;
      const item = toItem(type, exif);
      if (context.completed) return this.upload(context, type, item, data);
      await this.store.save(mediumKey(context, item.uuid), data, { orFail: true });
      const list = listOf(type);
      await this.progress.record(context, (progress) => ({ ...progress, [list]: [...progress[list], item] }));
      return undefined;
    });
  }

  /** Keeps photos for a custom field, whose answer names them then. */
  saveToDoPhotos(context: ToDoContext, photos: FileUploadItem[]): Promise<ToDoPhoto[]> {
    return this.queue.add(() =>
      Promise.all(
        photos.map(async ({ uuid = randomUUID(), url, file, exif }) => {
          await this.store.save(mediumKey(context, uuid), await this.camera.resizeImage(url!), {
            orFail: true,
          });
          return {
            uuid,
            mediaType: 'photo',
            file: file && describe(file as MediaFile),
            exif: exif ?? undefined,
          };
        }),
      ),
    );
  }

  /** The media on one side of the job, as the file upload shows them. */
  async getStoredMedias(
    context: ToDoContext,
    type: BeforeAfterType,
    shown: FileUploadItem[],
  ): Promise<FileUploadItem[]> {
    const items = (await this.progress.read(context))[listOf(type)];
    const present = items.filter(({ deleted }) => !deleted);
    const medias = present.map(({ uuid, media_format }) => ({ uuid, mediaType: media_format }));
    return this.withPhotos(context, medias, shown);
  }

  /** Adds the photos themselves to what is known of them; those shown already aren't read again. */
  withPhotos(
    context: ToDoContext,
    items: Pick<FileUploadItem, 'uuid' | 'mediaType'>[],
    shown: FileUploadItem[],
  ): Promise<FileUploadItem[]> {
    const read = async ({ uuid, mediaType }: (typeof items)[number]) => {
      const data = await this.store.retrieve(mediumKey(context, uuid!));
      // A photo that was taken on another device is only in the object store.
      const url =
        data ?? (mediaType === 'photo' && (await this.progress.read(context)).uploads[uuid!]?.address);
      return { uuid, mediaType, url: typeof url === 'string' ? url : undefined };
    };
    return Promise.all(items.map((item) => shown.find(({ uuid }) => uuid === item.uuid) ?? read(item)));
  }

  /** Settles once all media taken so far are kept. */
  allSaved(): Promise<void> {
    return this.queue.idle();
  }

  /** Takes a medium off its card; it stays in the progress, so that the server learns of it. */
  async remove(context: ToDoContext, uuid: string): Promise<void> {
    const mark = (item: JobMediaItem) => (item.uuid === uuid ? { ...item, deleted: true } : item);
    await this.progress.record(context, (progress) => ({
      ...progress,
      beforePhotos: progress.beforePhotos.map(mark),
      afterPhotos: progress.afterPhotos.map(mark),
    }));
  }

  private async upload(
    context: ToDoContext,
    type: BeforeAfterType,
    item: JobMediaItem,
    data: MediaData,
  ): Promise<UploadedMedia | undefined> {
    void this.common.showInfo('Your media is being uploaded. This may take a while.');
    try {
      const key = mountS3ObjectUrl(context, type);
      const stored = await this.aws.saveTodoMediaToAws(data, item.media_format, key, undefined, item.exif);
      void this.common.showSuccess('Media uploaded successfully');
      return { ...item, media_data: data, media_url: stored!.Location };
    } catch (failure) {
      this.logger.error(failure, 'Error saving media in storage:');
      return undefined;
    }
  }
}

function toItem(type: BeforeAfterType, exif?: ExifRecord): JobMediaItem {
  return {
    uuid: randomUUID(),
    media_format: type.endsWith('photos') ? 'photo' : 'video',
    category: type.startsWith('before') ? 'before_job' : 'after_job',
    exif,
  };
}

const listOf = (type: BeforeAfterType) => (type.startsWith('before') ? 'beforePhotos' : 'afterPhotos');

/** What uploads tell of a picked file; the file itself may be many times as large as the photo kept. */
function describe({ lastModified, modifiedAt, exif }: MediaFile): MediaFile {
  return { lastModified, modifiedAt, exif };
}
