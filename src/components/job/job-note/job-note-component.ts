/*
 * Merges a job's booking notes and its booking form answers into one list of paragraphs, and hides
 * the whole element while that list is empty. Each answer passes through a reader that turns it
 * into an entry or drops it, and the chosen mode then decides the order and whether photo entries
 * stay.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { BookingNote } from '@/api/job-records';
import { type BookingFormAnswer, Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** A paragraph of the card. */
interface Entry {
  text: string;
  /** Illustrates the question. */
  image?: string | null;
  /** The client's answer. */
  photos?: string[];
}

/** What the client wrote when booking; nothing when there is nothing. */
@Component({
  selector: 'job-note',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row class="field-bottom-padding">
      <dero-icon class="header-size" name="information-circle-outline" />
      <dero-text title="Job Note" />
    </dero-row>
    <dero-card>
      @for (entry of entries(); track $index) {
        <dero-row><dero-text [body]="entry.text" checkLineBreaks /></dero-row>
        @if (entry.image) {
          <dero-photo-note [src]="entry.image" />
        }
        @if (entry.photos?.length) {
          <dero-carrousel>
            @for (photo of entry.photos; track $index) {
              <dero-photo-note *deroCarrousel class="full-width there-is-carrousel no-margin" [src]="photo" />
            }
          </dero-carrousel>
        }
      }
    </dero-card>
  `,
  host: { '[hidden]': '!entries().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobNoteComponent {
  private readonly me = inject(Me);

  readonly notes = input.required<BookingNote[] | null | undefined>();
  readonly formAnswers = input.required<BookingFormAnswer[] | null | undefined>();
  /** The whole booking form, photos included, with the note after it. */
  readonly wholeForm = input(false, { transform: booleanAttribute });

  protected readonly entries = computed(() => {
    // Only the first note is used; a null or empty list gives no entry.
    const note: Entry[] = (this.notes() ?? []).slice(0, 1).map(({ text }) => ({ text }));
    // An answer that can't be read comes back undefined, becomes an empty array here and vanishes
    // in the flattening.
    const answers = (this.formAnswers() ?? []).flatMap((answer) => this.read(answer) ?? []);
    // Without the whole form the note leads and photo entries go. The test is for the list itself,
    // so a file question with no uploads, whose list is empty, is dropped as well.
    return this.wholeForm() ? [...answers, ...note] : [...note, ...answers.filter(({ photos }) => !photos)];
  });

  private read({ template_input, data }: BookingFormAnswer): Entry | undefined {
    if (!template_input) return undefined;
    const { type, label, image_url, data: field } = template_input;
    const value = data?.value;
    // Label "Pets" with value "2 dogs" reads "Pets: 2 dogs"; without a label only "2 dogs"
    // remains, and without a value "Pets: " still stands.
    const answer = (text: unknown) => ({
      text: `${label ? `${label}: ` : ''}${text ?? ''}`,
      image: image_url,
    });
    switch (type) {
      case 'text':
      case 'text_area':
        return answer(value);
      case 'select':
        return answer(this.me.getBookingFormSelectValue((value ?? {}) as Record<string, string>));
      case 'multiselect':
        return answer(this.me.getBookingFormMultiselectValue((value ?? []) as Record<string, string>[]));
      case 'file':
      case 'files':
        // A 'file' question must hold a field of type 'image', and 'files' one of type 'images';
        // any other pairing is skipped.
        if (field?.type !== (type === 'file' ? 'image' : 'images')) return undefined;
        // One value becomes a list of one, a list stays a list, and a missing value gives an empty
        // list.
        return { text: label ?? '', photos: [value ?? []].flat() as string[] };
      default:
        return undefined;
    }
  }
}
