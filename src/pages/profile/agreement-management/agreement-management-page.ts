/*
 * Shows a fixed text about the agreement in force and opens the terms or a help article in the
 * browser. The page loads and saves nothing itself.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { helpCentre } from '@/core/help-centre';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Which agreement with the marketplace applies, and where to read about agreements with clients. */
@Component({
  selector: 'agreement-management',
  imports: [DeroUiComponentsModule, TopNavComponent],
  templateUrl: './agreement-management-page.html',
  styles: `
    dero-card {
      overflow-wrap: anywhere;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class AgreementManagementPage {
  private readonly browser = inject(InAppBrowserUtils);

  /**
   * Filled in from the configuration when the page is created. The web address in it is one long
   * unbroken string, which the card's overflow-wrap rule lets break instead of running past the
   * edge.
   */
  protected readonly termsText = `You have opted to not use a custom agreement, and are currently subject to the terms available at ${AppConfig.AGREEMENT_URL}. To request a pdf copy of this agreement, please contact us. To request a custom agreement, contact ${AppConfig.LEGAL_EMAIL} at this time.`;

  protected goToTerms(): void {
    // The page has nothing to do after the browser opens, so the promise is deliberately not
    // awaited.
    void this.browser.openUrl(AppConfig.AGREEMENT_URL);
  }

  protected goToLearnMoreClientAgreements(): void {
    void this.browser.openUrl(helpCentre('pros/proposals', 'client-agreements'));
  }
}
