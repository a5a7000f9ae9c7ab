/*
 * Shows one job as a card and opens 'private-job/' with its id when the card is pressed. Service,
 * date and start time are read from the job, while the price and the text after "Booked with"
 * arrive ready to show, so each page with such a list can word them in its own way.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, input } from '@angular/core';
import type { PrivateJobItem } from '@/api/private-client';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { DeroDatePipe } from '@/pipes/dero-date-pipe';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** One job in the list of an address's future or past jobs. */
@Component({
  selector: 'address-job-card',
  imports: [DeroDatePipe, DeroUiComponentsModule, TimePipe, TitleCasePipe],
  template: `
    <dero-card>
      <dero-card-button (action)="open()">
        <dero-row><dero-text [header]="job().service_type_details.name | titlecase" /></dero-row>
        <dero-row><dero-text [helper]="job().service_type_details.description" /></dero-row>
        <dero-row
          ><dero-text body="Booked with " /><dero-text [body]="bookedWith()" [translate]="false"
        /></dero-row>
        <dero-row><dero-text [body]="price()" /></dero-row>
        <dero-row
          ><dero-text body="{{ job().date | tdate: 'dddd M/D/YY' }} at {{ job().start_time | ttime }}"
        /></dero-row>
      </dero-card-button>
    </dero-card>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddressJobCardComponent {
  private readonly navController = inject(CustomNavController);

  readonly job = input.required<PrivateJobItem>();
  /**
   * Bound with translation turned off, so it appears exactly as it is passed in.
   */
  readonly bookedWith = input.required<string>();
  /**
   * The whole text with its unit, such as an amount followed by " / hour"; the card adds nothing
   * to it.
   */
  readonly price = input.required<string>();

  protected open(): void {
    void this.navController.navigateForward(`private-job/${this.job().id}`);
  }
}
