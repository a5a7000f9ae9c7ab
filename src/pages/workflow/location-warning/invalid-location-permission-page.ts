/*
 * Explains the missing position, with a link to the help centre and a way out to the dashboard. It
 * holds no state and doesn't ask for the position again.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { helpCentre } from '@/core/help-centre';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Tells the pro that the phone gave no position. */
@Component({
  selector: 'invalid-location-permission-page',
  imports: [DeroUiComponentsModule],
  templateUrl: './invalid-location-permission-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class InvalidLocationPermissionPage {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);

  protected openHelpLink(): void {
    this.browser.openUrl(helpCentre('pros/location-services-error'));
  }

  /**
   * Goes to the dashboard as a root page rather than a step forward, and returns the promise so
   * that the caller can wait for it.
   */
  protected readonly dismissModal = () => this.navController.navigateRoot('dashboard');
}
