/*
 * Shows elements that the app's screens don't use, so that they can still be looked at: a header,
 * a card with a title and a text area, a nested form and a time-out dialog. The form is fed from a
 * fixed list of rooms, while the dialog opens through the overlay service when its button is
 * pressed.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { CustomTextarea } from '@/components/unused/custom-textarea';
import { DeroCard } from '@/components/unused/dero-card';
import { NestedFormComponent } from '@/components/unused/nested-form-component';
import { TimeoutModal } from '@/components/unused/timeout-modal';
import { TitleCard } from '@/components/unused/title-card';
import { TitleHeader } from '@/components/unused/title-header';
import { Overlays } from '@/core/navigation/overlays';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

@Component({
  selector: 'gallery-unused-section',
  imports: [CustomTextarea, DeroCard, DeroUiComponentsModule, NestedFormComponent, TitleCard, TitleHeader],
  template: `
    <dero-wrapper class="hasnt-top-nav">
      <title-header><span item>Not used by any screen</span></title-header>
      <dero-card-old>
        <title-card item><span item>A Plain Card</span></title-card>
        <div item customTextarea>
          <textarea aria-label="Note" placeholder="Grows with its text"></textarea>
        </div>
      </dero-card-old>
      <nested-form [rawCollection]="rooms" />
      <dero-button class="secondary" text="Time-out Dialog" [action]="showTimeout" />
    </dero-wrapper>
  `,
  styles: `
    textarea {
      width: 100%;
      height: 100%;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class UnusedSection {
  private readonly overlays = inject(Overlays);

  /**
   * One room with one task is enough to show both levels of the nesting.
   */
  protected readonly rooms = [
    { name: 'Kitchen', category: 'restaurant', tasks: [{ title: 'Wipe the counters' }] },
  ];

  /**
   * The dialog's component is handed over as a class instead of standing in the template, so it
   * isn't among the imports above. Its retry callback does nothing here.
   */
  protected readonly showTimeout = () =>
    this.overlays.modal({ component: TimeoutModal, componentProps: { retryAction: () => {} } });
}
