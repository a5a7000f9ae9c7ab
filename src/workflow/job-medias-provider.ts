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
import { Queue } from '@/utils/queue';
import { randomUUID } from '@/utils/texts';
import { mountS3ObjectUrl } from './object-keys';
import type { JobMediaItem } from './progress';
import type { ToDoContext } from './to-do-context';
import { ToDoProgress } from './to-do-progress';

/** What a before-and-after card takes. */
export type BeforeAfterType = 'before_photos' | 'before_videos' | 'after_photos' | 'after_videos';

/**
 * Takes in the before and after media of jobs: into the progress of a job being worked, where the next upload
 * pass finds them; those of a completed job go to the object store at once and come back with their address.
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

  private readonly queue = new Queue();

  getJobMedias(jobIds: Id[]): Promise<JobMedia[]> {
    const ids = jobIds.map((id) => path`${id}`).join(',');
    return this.http.get(`api/v1/ruzurozoro/job-medias?job_ids=${ids}`);
  }

  uploadJobMediasForCompletedJob(ruzurozoro_job_id: Id, job_medias: JobMediaItem[]): Promise<unknown> {
    return this.http.post('api/v1/ruzurozoro/job-medias', { ruzurozoro_job_id, job_medias });
  }

  /** Nothing comes back when the photo can't be kept; the pro has been told then. */
  async saveBeforeAfterPhotoInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
    photo: string,
    file?: MediaFile,
    exif?: ExifRecord,
  ): Promise<JobMediaItem | undefined> {
    // Phones name the format of their own gallery where the data is JPEG already.
    const dataUrl = photo.replace(/^data:image\/heic/, 'data:image/jpeg');
    // Camera photos exist nowhere else.
    if (!file && !exif) void this.saveImageToDevice(dataUrl);
    try {
      return await this.saveBeforeAfterMediaInStorage(context, type, this.camera.resizeImage(dataUrl), exif);
    } catch (failure) {
      this.logger.error(failure);
      void this.common.showError(
        'Photo Upload Failed. Please try to upload it again. You can also take a photo on your device and upload it after you complete the job when you have a better connection.',
      );
      return undefined;
    }
  }

  async takeBeforeAfterVideoAndSaveInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
  ): Promise<JobMediaItem | undefined> {
    const clip = await this.filePicker.recordVideo();
    void this.files.save(`video-${Date.now()}.mp4`, clip);
    return this.saveBeforeAfterMediaInStorage(context, type, clip);
  }

  async saveBeforeAfterVideoInStorage(
    context: ToDoContext,
    type: BeforeAfterType,
    picked: Blob | PhoneFile,
  ): Promise<JobMediaItem | undefined> {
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
  ): Promise<JobMediaItem | undefined> {
    return this.queue.add(async () => {
      const item = toItem(type, await medium, exif);
      if (context.completed) return this.upload(context, type, item);
      const list = type.startsWith('before') ? 'beforePhotos' : 'afterPhotos';
      await this.progress.record(context, (progress) => ({ ...progress, [list]: [...progress[list], item] }));
      return undefined;
    });
  }

  /** Settles once all media taken so far are kept. */
  allSaved(): Promise<void> {
    return this.queue.idle();
  }

  /** Takes a medium off its card; it stays in the progress, so that the server learns of it. */
  async remove(context: ToDoContext, uuid: string): Promise<void> {
    const mark = (item: JobMediaItem) =>
      item.uuid === uuid ? { ...item, deleted: true, media_data: null } : item;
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
  ): Promise<JobMediaItem | undefined> {
    void this.common.showInfo('Your media is being uploaded. This may take a while.');
    const { media_url, media_format, exif } = item;
    try {
      const key = mountS3ObjectUrl(context, type);
      const stored = await this.aws.saveTodoMediaToAws(media_url, media_format, key, undefined, exif);
      void this.common.showSuccess('Media uploaded successfully');
      return { ...item, media_data: media_url, media_url: stored!.Location };
    } catch (failure) {
      this.logger.error(failure, 'Error saving media in storage:');
      return undefined;
    }
  }
}

function toItem(type: BeforeAfterType, medium: MediaData, exif?: ExifRecord): JobMediaItem {
  const isPhoto = type.endsWith('photos');
  return {
    uuid: randomUUID(),
    media_url: medium,
    media_data: isPhoto ? medium : null,
    media_format: isPhoto ? 'photo' : 'video',
    category: type.startsWith('before') ? 'before_job' : 'after_job',
    exif,
  };
}
