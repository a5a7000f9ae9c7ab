/*
 * Shows the new address and the cancellations handed over by the address form, and saves that
 * address only on confirmation. The params are read on entry into a signal that the confirm action
 * reads later. Going back saves nothing.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { ADDRESS_UPDATED, addressQuestion } from '../area-change';
import { CancelledJobsComponent } from '../cancelled-jobs/cancelled-jobs-component';

/** Lists the jobs that a move would cancel, and saves the address once the pro agrees. */
@Component({
  selector: 'confirm-address-cancellation',
  imports: [CancelledJobsComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './confirm-address-cancellation-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmAddressCancellationPage extends FormBase {
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  /**
   * Null until the view is entered; being a signal, it refreshes the OnPush view once set.
   */
  protected readonly params = signal<ScreenParams['profile/address/confirm-address-schedule'] | null>(null);
  protected readonly question = addressQuestion;

  /**
   * Ionic calls this on every entry, so a page that was kept alive takes up the params anew.
   */
  ionViewWillEnter(): void {
    this.params.set(this.navController.getParams('profile/address/confirm-address-schedule'));
  }

  protected readonly goBack = () => this.navController.back();

  protected readonly confirmUpdate = () =>
    this.attempt(async () => {
      // Awaited first, so a failed update is not announced as done. The params must have been set
      // on entry by then.
      await this.me.updateAddress(this.params()!.newAddress);
      await this.showResult(ADDRESS_UPDATED);
    });
}
