/*
 * Lists public places where a pro can leave a review and marks those already done. Each entry
 * loads the pro together with the certification, then the reviews, and fills the marks. After that
 * the certification status decides whether the pro stays: under review brings an alert that leads
 * to the dashboard, and a finished certification moves on to a success screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { ActiveInCommunity } from '@/api/active-in-community';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { Loading } from '@/core/loading/loading';
import { Timeout } from '@/core/loading/timeout';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Overlays } from '@/core/navigation/overlays';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { markup } from '@/utils/markup';

/** The places where a pro can show that they run a business. */
@Component({
  selector: 'active-in-community',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, TopNavComponent],
  templateUrl: './active-in-community-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ActiveInCommunityPage extends Timeout {
  private readonly community = inject(ActiveInCommunity);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);
  private readonly overlays = inject(Overlays);

  protected readonly supportEmail = AppConfig.SUPPORT_EMAIL;
  protected readonly places = this.community.publicPlaces();
  /**
   * Keyed by destination, and empty until the first load has succeeded.
   */
  protected readonly completeList = signal<Record<string, boolean>>({});

  @Loading()
  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      async () => {
        const { user, certification } = await this.me.load();
        // The reviews need the user's id, so this request cannot run beside the first. A missing
        // certification leaves status undefined, which later triggers neither the alert nor the
        // success screen.
        return { status: certification?.status, reviews: await this.community.completedReviews(user.id) };
      },
      async ({ status, reviews }) => {
        this.completeList.set(this.community.extractDestinationsComplete(reviews));
        // The marks are updated in any case, but an alert or a redirect must not hit a pro who has
        // already moved to another screen.
        if (this.isActive) await this.checkCertified(status);
      },
    );
  }

  protected addReview(destination: string): void {
    // The destination becomes part of the path, from which the review page reads it back.
    void this.navController.navigateForward(`add-community-review/${destination}`);
  }

  private async checkCertified(status?: string | null): Promise<void> {
    if (status === 'under_review') await this.presentUnderReviewAlert();
    // Both values count as finished. All others end here, among them null, undefined and
    // 'under_review', whose alert was presented just before.
    if (status !== 'certified' && status !== 'completed') return;
    // Replacing the history entry keeps Back from returning to this page, which would load again
    // and redirect to the success screen once more.
    await this.navController.navigateRoot(
      'success',
      {
        header: 'Active in Community',
        body: markup`This Certification helps clients feel more comfortable booking you, someone who takes pride in their public image. <br><br> You have earned the “Compliance” Certifications!  You’re awesome!`,
        buttonText: 'Ok',
        buttonRoute: 'more',
      },
      { replaceUrl: true },
    );
  }

  private async presentUnderReviewAlert(): Promise<void> {
    // A tap beside the alert does not close it, so the way on is the "Ok" button, whose handler
    // opens the dashboard.
    await this.overlays.forThisScreen(() =>
      this.overlays.alert({
        header: 'Compliance',
        subHeader: 'Certification Under Review',
        message: 'Your application is currently under review. Check back soon!',
        buttons: [{ text: 'Ok', handler: () => void this.navController.navigateRoot('dashboard') }],
        mode: 'ios',
        backdropDismiss: false,
      }),
    );
  }
}
