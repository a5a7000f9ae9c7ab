/*
 * Lets the user take, pick and remove media for a job and keeps the shown list in `medias`. Each
 * way of adding starts its saves and hands the promises to `add`, which waits for them all, passes
 * on what succeeded and only then reports a failure. From there `uploadAllMediaAndSyncJob` splits
 * by `context.completed`: a job being worked is shown again from its store and synced in the
 * background, while a completed one is uploaded first and its list extended afterwards.
 */
import { TitleCasePipe } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  type OnInit,
} from '@angular/core';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { actionFailureText } from '@/core/gateway/failure';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import type { MediaFile } from '@/core/media/aws';
import { beforeAfterOptions, Camera } from '@/core/media/camera';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { FileUploadItem } from '@/ui-kit/file-upload/file-upload-item';
import { Queue } from '@/utils/queue';
import { type BeforeAfterType, JobMediasProvider, type UploadedMedia } from '@/workflow/job-medias-provider';
import type { ToDoContext } from '@/workflow/to-do-context';
import { ToDosProvider } from '@/workflow/to-dos-provider';
import { ConfirmRemoval } from './confirm-removal';

/**
 * The photos or videos that the client wants of the home before or after the job. While the job is worked
 * they are kept with its record; those of a completed job go to the server at once.
 */
@Component({
  selector: 'dero-before-after',
  imports: [DeroUiComponentsModule, TitleCasePipe],
  templateUrl: './before-after-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class BeforeAfterComponent implements OnInit {
  private readonly camera = inject(Camera);
  private readonly common = inject(CommonUtils);
  private readonly confirmRemoval = inject(ConfirmRemoval);
  private readonly jobMedias = inject(JobMediasProvider);
  private readonly logger = inject(Logger);
  private readonly toDos = inject(ToDosProvider);

  readonly type = input.required<BeforeAfterType>();
  readonly context = input.required<ToDoContext>();
  /** Of a completed job; the card itself finds those of a job being worked. */
  readonly beforeAfterPhotos = input<FileUploadItem[]>([]);
  readonly showDeleteButton = input(true);

  protected readonly isNative = inject(DeviceInfoProvider).isNativeMobile();
  /**
   * Can be written to, yet starts over from the input whenever that brings a new array, which
   * drops what was added here.
   */
  protected readonly medias = linkedSignal(() => this.beforeAfterPhotos());
  private readonly displays = new Queue();

  /** "before" or "after", and "photos" or "videos". */
  protected readonly words = computed(() => this.type().split('_'));
  protected readonly isVideo = computed(() => this.type().endsWith('videos'));

  /**
   * Required inputs can't be read in the constructor yet; they throw until they are set.
   */
  ngOnInit(): void {
    if (!this.context().completed) void this.showStored();
  }

  protected readonly takePhoto = async (): Promise<void> => {
    const photo = await this.camera.getPhoto(beforeAfterOptions);
    // A photo from the camera takes the same path as picked ones, but as a data URL without a
    // `file`. Without a photo nothing happens.
    if (photo) await this.uploadPhoto([{ url: photo.dataUrl, mediaType: 'photo' }]);
  };

  /**
   * Passes no message, so a failure shows its own text, and one without a text stays silent.
   */
  protected readonly takeVideo = (): Promise<void> =>
    this.add([this.jobMedias.takeBeforeAfterVideoAndSaveInStorage(this.context(), this.type())]);

  protected uploadPhoto(picked: FileUploadItem[]): Promise<void> {
    // `map` calls this for every picked file at once, so the saves are already running when `add`
    // receives them.
    const save = ({ url, file, exif }: FileUploadItem) =>
      this.jobMedias.saveBeforeAfterPhotoInStorage(
        this.context(),
        this.type(),
        url!,
        file as MediaFile,
        exif ?? undefined,
      );
    return this.add(picked.map(save), 'Error uploading photo. Please try again.');
  }

  protected uploadVideo(picked: FileUploadItem[]): Promise<void> {
    const save = ({ file }: FileUploadItem) =>
      this.jobMedias.saveBeforeAfterVideoInStorage(this.context(), this.type(), file!);
    return this.add(picked.map(save), 'Error uploading video. Please try again.');
  }

  protected async removeMedia({ uuid }: FileUploadItem): Promise<void> {
    const question = 'Are you sure you want to remove this media?';
    if (!(await this.confirmRemoval.ask('Remove Media', question))) return;
    try {
      await this.jobMedias.remove(this.context(), uuid!);
      // Nothing is added, but for a job being worked this shows the stored media again and starts
      // the sync.
      await this.uploadAllMediaAndSyncJob([]);
    } catch (failure) {
      this.logger.error(failure);
      this.showError('Error removing photo. Please try again.');
    }
  }

  /** Closing the chooser is a failure without a text. */
  protected showError(failure: unknown): void {
    const message = actionFailureText(failure);
    if (message) void this.common.showError(message);
  }

  /** Shows and sends what was kept, whatever became of the rest. */
  private async add(saving: Promise<UploadedMedia | undefined>[], message?: string): Promise<void> {
    // Unlike `Promise.all`, this doesn't reject at the first failure, so the successful saves are
    // known before any error is shown.
    const results = await Promise.allSettled(saving);
    // Failed saves and those without a result turn into empty arrays, which `flatMap` drops: one
    // medium, one undefined and one failure leave one entry.
    const uploaded = results.flatMap((result) => (result.status === 'fulfilled' && result.value) || []);
    try {
      await this.uploadAllMediaAndSyncJob(uploaded);
      // Gives the first failure.
      await Promise.all(saving);
    } catch (failure) {
      // Reached by a failed save and by a failed upload alike; a given message replaces the text
      // of either.
      this.showError(message ?? failure);
    }
  }

  private async uploadAllMediaAndSyncJob(uploaded: UploadedMedia[]): Promise<void> {
    // Read once, so that the steps after an `await` still concern the same job if the input
    // changes meanwhile.
    const context = this.context();
    if (!context.completed) {
      await this.showStored();
      // Others who have a link may finish its job, so a removal can't wait for the next medium there.
      const isLink = context.page === 'SharedJobPage';
      const sync = isLink ? this.toDos.syncAfterChange(context, true) : this.toDos.syncNewMedia(context);
      // The sync isn't awaited, so the user needn't wait for it. Its failure is therefore only
      // logged and never reaches the `catch` in `add`.
      sync.catch((failure) => this.logger.error(failure));
      return;
    }
    // Awaited before the list grows: if the upload fails, the shown media stay as they were and
    // the caller reports it.
    await this.jobMedias.uploadJobMediasForCompletedJob(context.uuid, uploaded);
    const added = uploaded.map(({ media_url, media_format }) => ({
      url: media_url,
      mediaType: media_format,
    }));
    // Builds on the list as it is after the upload, so media added in the meantime stay.
    this.medias.update((shown) => [...shown, ...added]);
  }

  private showStored(): Promise<void> {
    // `medias` is read inside the callback, so it is the list shown when the callback runs that is
    // passed on, not the one at the time of the call.
    return this.displays.add(async () =>
      this.medias.set(await this.jobMedias.getStoredMedias(this.context(), this.type(), this.medias())),
    );
  }
}
