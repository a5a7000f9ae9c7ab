/*
 * Offers links to two application stores and a way on to the dashboard in the browser. The store
 * addresses come from AppConfig and are kept in fields, from which the template passes one to
 * open. Both links therefore share a single method, while skipping goes through the navigation
 * controller.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Tells a pro at a computer that the phone application works best. */
@Component({
  selector: 'desktop-warning',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Welcome to DERO!" />
      <dero-wrapper>
        <dero-row align="center">
          <dero-text
            body="The DERO Crew Desk App works best on your mobile phone.  After downloading the app, just log in to continue."
          />
        </dero-row>
        <dero-row align="center">
          <dero-text actionBody="Download on Google Play" (action)="open(googlePlay)" />
        </dero-row>
        <dero-row align="center">
          <dero-text actionBody="Download on iOS" (action)="open(appStore)" />
        </dero-row>
        <dero-row align="center">
          <dero-text actionBody="Skip and view on your browser" (action)="goToDashboard()" />
        </dero-row>
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class DesktopWarningPage {
  private readonly inAppBrowserUtils = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);

  /**
   * A template can read members of its component but not the imports of the module, so the
   * addresses of AppConfig need these fields.
   */
  protected readonly googlePlay = AppConfig.GOOGLE_PLAY_URL;
  protected readonly appStore = AppConfig.APP_STORE_URL;

  /**
   * The template passes googlePlay or appStore, so another store needs only a field and a link.
   */
  protected open(address: string): void {
    this.inAppBrowserUtils.openUrl(address);
  }

  protected goToDashboard(): void {
    // A root navigation and not a forward one: the dashboard is a starting point, not a step
    // deeper from this notice. The void marks that the result isn't awaited.
    void this.navController.navigateRoot('dashboard');
  }
}
