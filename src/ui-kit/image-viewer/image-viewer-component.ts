/*
 * Shows a single picture in a Material dialog, with a spinner until the picture has loaded. The
 * opening function passes the picture as dialog data, which the component injects.
 */
import { ChangeDetectionStrategy, Component, inject, Injector, signal } from '@angular/core';
import { MAT_DIALOG_DATA, MatDialog, MatDialogClose } from '@angular/material/dialog';

interface Picture {
  src?: string;
  alt: string;
}

/** One picture, as large as the window allows. */
@Component({
  selector: 'lib-image-viewer',
  imports: [MatDialogClose],
  template: `
    @if (!imageLoaded()) {
      <span class="spinner"></span>
    }
    <img [src]="picture.src" [alt]="picture.alt" [hidden]="!imageLoaded()" (load)="imageLoaded.set(true)" />
    <button type="button" aria-label="Close" mat-dialog-close>
      <img src="icons/close-white.svg" alt="" />
    </button>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ImageViewerComponent {
  protected readonly picture = inject<Picture>(MAT_DIALOG_DATA);
  /**
   * Set by the image's own load event, so the image has to be in the page, though hidden, from the
   * start.
   */
  protected readonly imageLoaded = signal(false);
}

/**
 * Takes an injector because callers run it from event handlers, where inject() doesn't work.
 */
export function openImageViewer(injector: Injector, data: Picture): void {
  injector.get(MatDialog).open(ImageViewerComponent, {
    data,
    ariaLabel: data.alt || 'Photo',
    autoFocus: false,
    maxWidth: 'none',
    panelClass: 'image-viewer-panel',
    backdropClass: 'image-viewer-backdrop',
  });
}
