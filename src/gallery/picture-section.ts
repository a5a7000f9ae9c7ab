/*
 * Keeps the pictures of the upload sample in a signal, which the two methods replace with a new
 * array whenever one is added or removed.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import type { FileUploadItem } from '@/ui-kit/file-upload/file-upload-item';

@Component({
  selector: 'gallery-picture-section',
  imports: [DeroUiComponentsModule],
  templateUrl: './picture-section.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PictureSection {
  protected readonly images = signal<FileUploadItem[]>([
    { url: 'app-icon-512.png', mediaType: 'photo', category: 'Kitchen', uploadedAt: '6/9/26 9:00am' },
    { url: 'app-icon-512.png', mediaType: 'photo' },
  ]);
  protected readonly failure = signal<unknown>('');

  protected add(images: FileUploadItem[]): void {
    this.images.update((shown) => [...shown, ...images]);
  }

  protected remove(index: number): void {
    // toSpliced copies, so the signal sees a new reference. An index past the end removes nothing,
    // but -1 would remove the last picture.
    this.images.update((shown) => shown.toSpliced(index, 1));
  }
}
