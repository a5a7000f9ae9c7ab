/*
 * Shows a client's name and address, which the parent must both supply, as two rows of a titled
 * card.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TitledCardComponent } from '@/components/cards/titled-card/titled-card-component';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The card that says for whom and where a job is. */
@Component({
  selector: 'client-and-adress-section',
  imports: [DeroUiComponentsModule, TitledCardComponent],
  template: `
    <titled-card icon="person" heading="Client">
      <dero-row><dero-text [body]="clientName()" [translate]="false" /></dero-row>
      <dero-row><dero-text [body]="addressName()" [translate]="false" /></dero-row>
    </titled-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ClientAndAdressSectionComponent {
  /**
   * Both texts are shown with translation turned off, since they are data and not wording of the
   * app.
   */
  readonly clientName = input.required<string>();
  readonly addressName = input.required<string>();
}
