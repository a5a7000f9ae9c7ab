/*
 * Receives one client's open jobs through the navigation params and hands the chosen one on to be
 * claimed. On each entry the params are split into the client's name and the remaining offer
 * context, both kept in signals. Picking a job merges it into that context and opens `claim-job`.
 */
import { TitleCasePipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import type { Opportunity } from '@/api/ruzurozoros';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { TimePipe } from '@/pipes/time-pipe';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { dayHeading, parseServiceLength } from '../marketplace-texts';
import type { OfferContext } from '../marketplace.routes';
import { PaymentTag } from '../payment-tag/payment-tag';

/** Every open job and start time of one client, day by day. */
@Component({
  selector: 'other-options',
  imports: [DeroUiComponentsModule, PaymentTag, TimePipe, TitleCasePipe, TopNavComponent],
  templateUrl: './other-options-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OtherOptionsPage {
  private readonly navController = inject(CustomNavController);

  protected readonly clientName = signal('');
  protected readonly context = signal<OfferContext | undefined>(undefined);
  protected readonly dayHeading = dayHeading;
  protected readonly parseServiceLength = parseServiceLength;

  ionViewWillEnter(): void {
    // Without this param the signals stay as they were; the check also backs the `!` below.
    if (!this.navController.getParam('other-options', 'jobsFromSameClient', true)) return;
    const { clientName, ...context } = this.navController.getParams('other-options')!;
    this.clientName.set(clientName);
    this.context.set(context);
  }

  protected goToJob(context: OfferContext, cleaning: Opportunity): void {
    // `cleaning` is spread in last, so it wins over one that the context may already carry.
    void this.navController.navigateForward('claim-job', { ...context, cleaning });
  }
}
