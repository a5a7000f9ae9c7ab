import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import { AddressCardComponent } from '@/components/job/address-card/address-card-component';
import { MWService } from '@/workflow/mw-service';
import type { WorkflowJob } from '@/workflow/workflow-job';

/** The address of a marketplace job, whose record tells when directions were asked for. */
@Component({
  selector: 'job-address',
  imports: [AddressCardComponent],
  template: `<address-card
    [address]="job().address"
    [unit]="job().addressUnit"
    (directions)="getDirections()"
  />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JobAddressComponent {
  private readonly mwService = inject(MWService);

  readonly job = input.required<WorkflowJob>();
  /** The step that the record names. */
  readonly source = input.required<string>();

  protected getDirections(): void {
    this.mwService.getDirections(this.job(), this.source());
  }
}
