/*
 * Shows what came with a booking as one card: the first note, then a line for each form answer
 * that can be read. The form answers pass through a computed that turns them into label and value,
 * with the picture of the question where there is one. The two inputs decide together whether the
 * host is hidden.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import type { BookingNote } from '@/api/job-records';
import { type BookingFormAnswer, Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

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
      @if (notes()[0]; as note) {
        <dero-row><dero-text [body]="note.text" checkLineBreaks /></dero-row>
      }
      @for (answer of answers(); track $index) {
        <dero-row><dero-text [body]="answer.text" checkLineBreaks /></dero-row>
        @if (answer.image) {
          <dero-photo-note [src]="answer.image" />
        }
      }
    </dero-card>
  `,
  host: { '[hidden]': '!notes().length && !formAnswers().length' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobNoteComponent {
  private readonly me = inject(Me);

  /**
   * The template shows the first note alone, while the length of the list counts towards hiding
   * the host.
   */
  readonly notes = input.required<BookingNote[]>();
  readonly formAnswers = input.required<BookingFormAnswer[]>();

  protected readonly answers = computed(() =>
    this.formAnswers().flatMap(({ template_input, data }) => {
      const value = this.read(template_input.type, data.value);
      // An empty array makes flatMap leave the answer out. The test is for undefined alone, so an
      // answer of 0 still gets its line.
      if (value === undefined) return [];
      return { text: `${template_input.label}: ${value}`, image: template_input.image_url };
    }),
  );

  /**
   * The type of the question tells the shape of the value, and the casts below rely on it without
   * a check at run time. A type with no case here gives undefined, which drops the answer from the
   * card.
   */
  private read(type: string, value: unknown): unknown {
    switch (type) {
      case 'text':
      case 'text_area':
        return value;
      case 'select':
        return this.me.getBookingFormSelectValue(value as Record<string, string>);
      case 'multiselect':
        return this.me.getBookingFormMultiselectValue(value as Record<string, string>[]);
      default:
        return undefined;
    }
  }
}
