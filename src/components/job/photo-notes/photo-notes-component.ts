/*
 * Shows a carousel of photo notes, taking each picture from the device's cache where it has one
 * and from its web address otherwise. The cache is read once per component, and nothing is drawn
 * until that read has finished. Later changes of the notes are matched against the same cached
 * set.
 */
import {
  booleanAttribute,
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  signal,
} from '@angular/core';
import type { PhotoNote } from '@/api/job-records';
import { photoNoteKey, PhotosCache } from '@/core/media/photos-cache';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Photos by which the client explains the home; those kept on the device show offline too. */
@Component({
  selector: 'photo-notes',
  imports: [DeroUiComponentsModule],
  template: `
    @if (photos().length) {
      <dero-carrousel>
        @for (photo of photos(); track $index) {
          <dero-photo-note
            *deroCarrousel
            class="full-width there-is-carrousel no-margin"
            [caption]="photo.caption"
            [src]="photo.src"
          />
        }
      </dero-carrousel>
    }
  `,
  styles: `
    /* At the end of a card the photos fill it to its corners. */
    :host(:last-child) dero-carrousel {
      margin: 0 calc(-1 * var(--space-m)) calc(-1 * var(--space-m));
    }
    :host(:only-child) dero-carrousel {
      margin-top: calc(-1 * var(--space-m) - var(--space-s));
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoNotesComponent {
  readonly notes = input.required<PhotoNote[] | null | undefined>();
  readonly captions = input(false, { transform: booleanAttribute });

  /**
   * Undefined means the cache hasn't been read yet, which differs from an empty record, where
   * every photo uses its own address.
   */
  private readonly cached = signal<Record<string, string> | undefined>(undefined);
  protected readonly photos = computed(() => {
    const cached = this.cached();
    if (!cached) return [];
    // A caption that is switched off or empty becomes undefined.
    return (this.notes() ?? []).map((note) => ({
      caption: (this.captions() && note.photo_note_caption) || undefined,
      src: cached[photoNoteKey(note)] ?? note.photo_url,
    }));
  });

  constructor() {
    // The injection has to run synchronously in the constructor, where an injection context
    // exists; only the result is awaited. An undefined result becomes an empty record, which lets
    // the photos appear.
    void inject(PhotosCache)
      .retrieveAll()
      .then((cached = {}) => this.cached.set(cached));
  }
}
