/*
 * Lets the pro answer a question with photos, taken by the camera or chosen as files. Data runs in
 * a circle: a photo is saved to the job's media, the changed answer is stored through ShownToDos,
 * and the form control then writes the value back, which refreshes the images. The images signal
 * is therefore only a view of the stored answer and is not changed directly by adding or removing.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { ConfirmRemoval } from '@/components/on-site/before-after/confirm-removal';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { actionFailureText } from '@/core/gateway/failure';
import { CommonUtils } from '@/core/loading/common-utils';
import { beforeAfterOptions, Camera } from '@/core/media/camera';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FieldBase } from '@/ui-kit/field-base';
import type { FileUploadItem } from '@/ui-kit/file-upload/file-upload-item';
import { Queue } from '@/utils/queue';
import { JobMediasProvider } from '@/workflow/job-medias-provider';
import type { ToDoPhoto } from '@/workflow/progress';
import { type ShownTask, ShownToDos } from './shown-to-dos';

/** Photos as the answer to a task's question. Only those that the device has kept are shown. */
@Component({
  selector: 'photo-field',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row><dero-text [body]="label()" /></dero-row>
    @if (isNative) {
      <dero-button
        class="secondary"
        text="Take Photo"
        [class.wiggle-animation]="hasError()"
        [action]="takeCustomToDoPhoto"
      />
    }
    <dero-file-upload
      [photoName]="label() || task().title"
      [label]="isNative ? 'Upload Photo' : 'Add Photo'"
      [images]="images()"
      (addedImagesChange)="uploadCustomToDoPhoto($event)"
      (removedImageChange)="removeCustomToDoPhoto($event.index)"
      (onError)="showError($event)"
    />
    @if (hasError()) {
      <dero-error-message [text]="errorMessage()" />
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoFieldComponent extends FieldBase<ToDoPhoto[]> {
  private readonly camera = inject(Camera);
  private readonly common = inject(CommonUtils);
  private readonly confirmRemoval = inject(ConfirmRemoval);
  private readonly medias = inject(JobMediasProvider);
  private readonly toDos = inject(ShownToDos);

  readonly task = input.required<ShownTask>();
  readonly fieldId = input.required<number>();

  protected readonly isNative = inject(DeviceInfoProvider).isNativeMobile();
  protected readonly images = signal<FileUploadItem[]>([]);
  /**
   * Refreshes go through one queue, since each awaits the media and builds on the images shown
   * before it; overlapping ones could put an older result over a newer one.
   */
  private readonly displays = new Queue();

  /**
   * Called by the form control with each new value. The base class takes the value first, because
   * showStored reads it from there.
   */
  override writeValue(photos: ToDoPhoto[]): void {
    super.writeValue(photos);
    void this.displays.add(() => this.showStored());
  }

  protected readonly takeCustomToDoPhoto = async (): Promise<void> => {
    const photo = await this.camera.getPhoto(beforeAfterOptions);
    // No photo came back, so there is nothing to store.
    if (!photo) return;
    // The copy for the device is not awaited, so the answer doesn't have to wait for it.
    void this.medias.saveImageToDevice(photo.dataUrl);
    await this.uploadCustomToDoPhoto([{ url: photo.dataUrl, mediaType: 'photo' }]);
  };

  protected async uploadCustomToDoPhoto(images: FileUploadItem[]): Promise<void> {
    try {
      // The media are saved before the answer names them. If saving fails, the answer stays
      // unchanged and the failure is shown.
      const added = await this.medias.saveToDoPhotos(this.toDos.context, images);
      // New photos go behind the stored ones: two stored and one added give three, with the new
      // one last.
      await this.change((photos) => [...photos, ...added], true);
    } catch (failure) {
      this.showError(failure);
    }
  }

  protected async removeCustomToDoPhoto(index: number): Promise<void> {
    // The uuid is read before the question is asked. The images may be refreshed while the dialog
    // is open, and the index could then point to another photo.
    const { uuid } = this.images()[index];
    if (!(await this.confirmRemoval.ask('Remove Photo', 'Are you sure you want to remove this photo?')))
      return;
    // Removal goes by uuid in the stored list, because the shown list can be shorter and its
    // indexes needn't match.
    await this.change((photos) => photos.filter((photo) => photo.uuid !== uuid), false);
  }

  protected showError(failure: unknown): void {
    const message = actionFailureText(failure);
    // Some failures have no text for the pro; those pass without a message.
    if (message) void this.common.showError(message, 10000);
  }

  /** The stored photos come back through the form control. */
  private change(photos: (stored: ToDoPhoto[]) => ToDoPhoto[], force: boolean): Promise<void> {
    // Takes a function instead of a finished list, so the change is applied to what is stored. A
    // list built from the shown images would drop photos that the device hasn't kept.
    return this.toDos.storeToDosAndSyncJob(this.task(), { fieldId: this.fieldId(), photos, force });
  }

  private async showStored(): Promise<void> {
    // Value and images are read when the refresh runs, not when it was queued. A field without an
    // answer counts as an empty list.
    this.images.set(await this.medias.withPhotos(this.toDos.context, this.value || [], this.images()));
  }
}
