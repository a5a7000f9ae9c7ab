/*
 * Takes files from the browser's file field or from the phone's own picker, has the media picker
 * turn them into items and emits these to the host. Both ways end in one method, which waits for
 * the items and reports success or failure. The component doesn't add new items to its own list:
 * what it shows comes back in through the images input, which also sets how many slides are
 * visible.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  output,
} from '@angular/core';
import { DeviceInfoProvider } from '@/core/gateway/device-info-provider';
import { Logger } from '@/core/gateway/logger';
import { CommonUtils } from '@/core/loading/common-utils';
import { Loading } from '@/core/loading/loading';
import { base64ToBlob } from '@/core/media/image-encoder';
import { DeviceFiles } from '@/core/platform/device-files';
import { ButtonComponent } from '../button/button-component';
import { CarrouselComponent } from '../carrousel/carrousel-component';
import { DeroCarrouselDirective } from '../carrousel/dero-carrousel-directive';
import { TextComponent } from '../text/text-component';
import type { FileUploadItem } from './file-upload-item';
import { MediaPicker } from './media-picker';

/**
 * Compared with a file's whole type, and also listed in the notice that refuses a file.
 */
const IMAGE_TYPES = ['image/jpeg', 'image/jpg', 'image/png'];

/** Lets the pro pick photos or videos and shows those that the host has. The host uploads and keeps them. */
@Component({
  selector: 'dero-file-upload',
  imports: [ButtonComponent, CarrouselComponent, DeroCarrouselDirective, TextComponent],
  templateUrl: './file-upload-component.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FileUploadComponent {
  private readonly commonUtils = inject(CommonUtils);
  private readonly deviceFiles = inject(DeviceFiles);
  private readonly logger = inject(Logger);
  private readonly mediaPicker = inject(MediaPicker);

  /** Photos when it contains "image", videos when it contains "video". */
  readonly accept = input('image/*');
  /** What the photos were taken for, which names them for screen readers. */
  readonly photoName = input<string | null>();
  readonly label = input('Choose a file');
  readonly images = input<FileUploadItem[]>([]);
  readonly multiple = input(true, { transform: booleanAttribute });
  readonly showTextLink = input(false, { transform: booleanAttribute });
  readonly showPreview = input(true, { transform: booleanAttribute });
  readonly showUploadButton = input(true, { transform: booleanAttribute });
  readonly showDeleteButton = input(true, { transform: booleanAttribute });
  /**
   * Counts only from two images on and with autoAdjustSlides off.
   */
  readonly slidesPerView = input(2.4);
  readonly autoAdjustSlides = input(true, { transform: booleanAttribute });
  readonly addedImagesChange = output<FileUploadItem[]>();
  readonly removedImageChange = output<{ index: number; image: FileUploadItem }>();
  readonly onError = output<unknown>();

  protected readonly isMobile = inject(DeviceInfoProvider).isNativeMobile();

  protected readonly showDownloadButton = computed(() => !this.isMobile && this.accept().includes('image'));
  /**
   * None or one image gives 1. With automatic adjustment two images give 2 and five give 2.4, so
   * that part of a third slide shows there is more to see.
   */
  protected readonly slides = computed(() => {
    const count = this.images().length;
    if (count < 2) {
      return 1;
    }
    return this.autoAdjustSlides() ? Math.min(count, 2.4) : this.slidesPerView();
  });

  protected async onFileChange(field: HTMLInputElement): Promise<void> {
    // Copied before the field is cleared, since clearing it also empties its file list.
    const files = [...(field.files ?? [])];
    // So that choosing the same file again counts as a change.
    field.value = '';
    const images = this.accept().includes('image');
    // One file of another type refuses the whole choice, and nothing is emitted. A file whose type
    // the browser doesn't know has an empty type and is refused too.
    if (images && files.some((file) => !IMAGE_TYPES.includes(file.type))) {
      const message = `Please upload a file with one of the following types: ${IMAGE_TYPES.join(', ')}`;
      await this.commonUtils.showInfo(message);
      return;
    }
    // The promise is passed on without waiting for it, so that a refusal by the picker is caught
    // in add and reaches onError.
    await this.add(this.mediaPicker.readFiles(files, this.accept().includes('video') ? 'video' : 'photo'));
  }

  /**
   * An arrow function keeps its "this" when handed over as a value. Without "image" in accept it
   * picks videos.
   */
  protected readonly pickPhotos = (): Promise<void> =>
    this.add(
      this.accept().includes('image')
        ? this.mediaPicker.pickPhonePhotos(this.multiple())
        : this.mediaPicker.pickPhoneVideos(this.multiple()),
    );

  protected downloadImage({ url }: FileUploadItem): void {
    // Covers decoding as well as saving: either failure is only logged, and onError stays silent.
    try {
      this.deviceFiles.download(`photo-${Date.now()}.jpeg`, base64ToBlob(url ?? '', 'image/jpeg'));
    } catch (failure) {
      this.logger.error(failure, 'error on trying to save image to device on mobile web:');
    }
  }

  /** Large photos take seconds. A pro who finished the job meanwhile would leave them behind. */
  @Loading()
  private async add(picked: Promise<FileUploadItem[]>): Promise<void> {
    // Host gets either all items in one event or the failure, not both. The failure ends here, so
    // callers see a promise that resolves in both cases.
    try {
      this.addedImagesChange.emit(await picked);
    } catch (failure) {
      this.logger.error(failure, 'Error picking images');
      this.onError.emit(failure);
    }
  }
}
