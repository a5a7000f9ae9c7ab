/*
 * Lays out the way into a home in a titled card: the pin with its label, the notes, then the
 * photos. It keeps no state and passes its inputs straight to the template. The pin goes out
 * untranslated, and the text for missing notes appears when there is neither a pin nor notes.
 */
import { booleanAttribute, ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { PhotoNote } from '@/api/job-records';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { PhotoNotesComponent } from '@/components/job/photo-notes/photo-notes-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** How to get into the home. */
@Component({
  selector: 'access-card',
  imports: [DeroUiComponentsModule, PhotoNotesComponent, TitledCardComponent],
  template: `
    <titled-card [icon]="icon()" [heading]="heading()">
      <dero-row>
        @if (pin(); as pin) {
          <dero-text body="Lockbox code:&nbsp;" />
          <dero-text [body]="pin + ','" [translate]="false" />&ngsp;
          <dero-text body="Notes:&nbsp;" />
        }
        @if (notes(); as notes) {
          <dero-text [body]="notes" checkLineBreaks />
        } @else if (!pin()) {
          <dero-text helper="<i>No Access Notes</i>" />
        }
      </dero-row>
      <photo-notes [captions]="captions()" [notes]="photos()" />
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AccessCardComponent {
  /**
   * An empty string counts as no notes, just as null and undefined do, since the template tests
   * for a truthy value.
   */
  readonly notes = input.required<string | null | undefined>();
  /**
   * The parent has to bind this even while it has no photos; undefined is handed on to the photo
   * list as it is.
   */
  readonly photos = input.required<PhotoNote[] | undefined>();
  /** The code of the lockbox. */
  readonly pin = input<string | null>();
  /**
   * The transform lets the bare attribute count as true.
   */
  readonly captions = input(false, { transform: booleanAttribute });
  readonly heading = input('Access');
  readonly icon = input('lock-open');
}
