/*
 * Supplies the rows of a settings menu, pairing a label and an icon with the action to run when
 * the entry is chosen. Three entries lead on to another screen of the app through the nav
 * controller, and the last one opens the terms of use through the in-app browser helper.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The menu of the settings for marketplace clients. */
@Component({
  selector: 'advanced-settings',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './advanced-settings-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AdvancedSettingsPage {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly navController = inject(CustomNavController);

  /**
   * The actions are arrow functions, so nothing navigates while the list is built, and `this`
   * still means the page when the template calls one of them.
   */
  protected readonly entries = [
    {
      text: 'Client Fees & Booking Protection',
      icon: 'shield-checkmark',
      action: () => this.navController.navigateForward('clients-from-dero-fees-and-booking-protection'),
    },
    {
      text: 'Notification Settings',
      icon: 'notifications',
      action: () => this.navController.navigateForward('notification-settings'),
    },
    {
      text: 'Your Booking Settings',
      icon: 'settings',
      action: () => this.navController.navigateForward('booking-restrictions'),
    },
    {
      text: 'Review Terms of Use',
      icon: 'document-text',
      action: () => this.browser.openUrl(AppConfig.TERMS_OF_USE_URL),
    },
  ];
}
