/*
 * Shows the job's address on a card and passes a tap on "Get Directions" to the workflow service,
 * along with the name of the step it came from. The address is kept out of translation, so that it
 * stays as written.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { MWService } from '@/workflow/mw-service';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** Where the job is, with the way there. */
@Component({
  selector: 'address-card',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-card>
      <dero-row alignLastItemRight>
        <dero-icon class="header-size" name="home" />
        <dero-text header="Address" />
        <dero-text body="Get Directions" (action)="getDirections()" />
      </dero-row>
      <dero-row><dero-text [body]="address()" [translate]="false" /></dero-row>
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressCardComponent {
  private readonly mwService = inject(MWService);

  readonly job = input.required<WorkflowJob>();
  /** Where the record of the job says that directions were asked for. */
  readonly source = input.required<string>();

  protected readonly address = computed(() => {
    const { address, addressUnit } = this.job();
    // The unit goes on a line of its own: with "4B" the text is the address, a break and "4B".
    // Without a unit no break is added.
    return addressUnit ? `${address}<br>${addressUnit}` : address;
  });

  protected getDirections(): void {
    // Job and source are read at the tap, so the current inputs count.
    void this.mwService.getDirections(this.job(), this.source());
  }
}
