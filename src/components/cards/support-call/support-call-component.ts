/*
 * Draws a short prompt whose action opens the booking page through InAppBrowserUtils. It takes no
 * inputs and keeps no state, so a screen can place it anywhere without wiring.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { AppConfig } from '@/core/app-config';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Links to the page on which a pro books a call with the Concierge. */
@Component({
  selector: 'support-call',
  imports: [DeroUiComponentsModule],
  template: `
    <dero-row align="center">
      <dero-text body="Want to talk with our Concierge? " /><br />
      <dero-text actionBody="Schedule a Support Call" (action)="scheduleCall()" />
    </dero-row>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SupportCallComponent {
  private readonly browser = inject(InAppBrowserUtils);

  /**
   * Protected is enough for the template to call it, and keeps other classes from doing so.
   */
  protected scheduleCall(): void {
    this.browser.openUrl(AppConfig.SUPPORT_CALL_URL);
  }
}
