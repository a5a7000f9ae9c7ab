/*
 * Shows photo notes in a carousel, preferring the copies kept on the device to the remote ones.
 * The cache is read once when the component is made, and the list is worked out again when the
 * notes change.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import type { PhotoNote } from '@/api/job-records';
import { photoNoteKey, PhotosCache } from '@/core/media/photos-cache';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The client's photos of the way in or of a place to park; those kept on the device show offline too. */
@Component({
  selector: 'address-photos',
  imports: [DeroUiComponentsModule],
  template: `
    @if (photos().length) {
      <dero-carrousel>
        @for (photo of photos(); track photo) {
          <dero-photo-note *deroCarrousel class="full-width there-is-carrousel no-margin" [src]="photo" />
        }
      </dero-carrousel>
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressPhotosComponent {
  readonly notes = input.required<PhotoNote[]>();

  /**
   * Undefined until the cache has answered; meanwhile no photo is shown, so none is loaded
   * remotely that may be on the device.
   */
  private readonly cached = signal<Record<string, string> | undefined>(undefined);
  protected readonly photos = computed(() => {
    const cached = this.cached();
    // Keeps the order of the notes. If only the first of two is cached, the result is its copy
    // followed by the second's own URL.
    return cached ? this.notes().map((note) => cached[photoNoteKey(note)] ?? note.photo_url) : [];
  });

  constructor() {
    // An undefined answer becomes an empty record, which lets the remote URLs through instead of
    // hiding the photos for good.
    void inject(PhotosCache)
      .retrieveAll()
      .then((cached = {}) => this.cached.set(cached));
  }
}
