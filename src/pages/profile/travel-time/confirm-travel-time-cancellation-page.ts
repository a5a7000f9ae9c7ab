import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import type { ScreenParams } from '@/core/navigation/screen-params';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { DRIVE_TIME_ARTICLE, DRIVE_UPDATED } from '../area-change';
import { CancelledJobsComponent } from '../cancelled-jobs/cancelled-jobs-component';

/** Lists the jobs that a shorter travel time would cancel, and saves it once the pro agrees. */
@Component({
  selector: 'confirm-travel-time-cancellation',
  imports: [CancelledJobsComponent, DeroUiComponentsModule, TopNavComponent],
  templateUrl: './confirm-travel-time-cancellation-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ConfirmTravelTimeCancellationPage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly params = signal<ScreenParams['profile/travel-time/confirm-schedule'] | null>(null);

  ionViewWillEnter(): void {
    this.params.set(this.navController.getParams('profile/travel-time/confirm-schedule'));
  }

  protected readonly goBack = () => this.navController.back();

  protected readonly confirmUpdate = () =>
    this.attempt(async () => {
      const { address, travelTime } = this.params()!;
      if (address) await this.me.updateAddress(address);
      await this.me.updateTravelTime(travelTime);
      await this.showResult(DRIVE_UPDATED);
    });

  protected learnMoreTravelTime(): void {
    void this.browser.openUrl(DRIVE_TIME_ARTICLE);
  }
}
