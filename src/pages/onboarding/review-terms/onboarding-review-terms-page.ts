import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Certification } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The step in which the pro opens the terms again and confirms them. */
@Component({
  selector: 'review-terms',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Review Terms" canGoBack />
      <dero-wrapper>
        <dero-card>
          <dero-row><dero-text header="Please Review Terms of Use" /></dero-row>
          <dero-row>
            <dero-text
              body="You previously agreed to these terms. Please certify that you have read and agree to these terms, which include representing you have a bona-fide business and agreeing to arbitrate disputes on an individual and not class basis: "
            />
            <dero-text actionBody="Terms of Use" (action)="openTerms()" />
          </dero-row>
        </dero-card>
        <dero-error-message [text]="errorMessage()" />
        <dero-button text="I Still Agree To The Terms" [action]="agree" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingReviewTermsPage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly certification = inject(Certification);
  private readonly navController = inject(CustomNavController);

  private didTapTerms = false;

  protected readonly agree = () =>
    this.attempt(async () => {
      if (!this.didTapTerms)
        throw new Error('You must tap “Terms of Use” and review the terms before confirming.');
      await this.certification.finishStep('review_terms', {});
      if (this.isActive) await this.navController.navigateForward('new-clients');
    });

  protected openTerms(): void {
    this.didTapTerms = true;
    this.browser.openUrl(AppConfig.AGREEMENT_URL);
  }
}
