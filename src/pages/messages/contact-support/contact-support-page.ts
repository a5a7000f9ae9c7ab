/*
 * Offers a pro who looks for support the way to the help centre, by opening the address that
 * `helpCentre` gives for pros in the in-app browser helper. The page loads nothing and keeps no
 * state.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Points a pro who searched for support to the Concierge and the help centre. */
@Component({
  selector: 'contact-support',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './contact-support-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ContactSupportPage {
  private readonly browser = inject(InAppBrowserUtils);

  protected goToDocumentation(): void {
    this.browser.openUrl(helpCentre('pros'));
  }
}
