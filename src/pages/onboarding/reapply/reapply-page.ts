import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder } from '@angular/forms';
import { StatementBoxComponent } from '@/components/cards/statement-box/statement-box-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Certification } from '@/core/session/certification';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

const RELEASE =
  'In consideration of Dero re-reviewing my account to see whether I am eligible to be certified, I release Dero and its agents, affiliates and employees from any and all actions, suits, damages, claims and demands of every kind that I have or may have against Dero, from the beginning of time through the date of this release, except any claim that cannot be waived by law. I knowingly waive all rights and protections under California Civil Code Section 1542, which reads: “A general release does not extend to claims that the creditor or releasing party does not know or suspect to exist in his or her favor at the time of executing the release and that, if known by him or her, would have materially affected his or her settlement with the debtor or released party.”';

const CERTIFIED = {
  header: 'Succesfully Re-Certified',
  body: 'Congratulations, you have been re-certified. Please ensure your calendar and drive time are up to date.',
};
const REFUSED = {
  header: 'Unable to Re-Certify',
  body: 'We were not able to certify you at this time. Please try again in at least 14 days.',
};

/** Lets a pro whose certification is no longer valid ask for it again. */
@Component({
  selector: 'reapply',
  imports: [DeroUiComponentsModule, StatementBoxComponent, TopNavComponent],
  templateUrl: './reapply-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ReapplyPage extends FormBase {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly certification = inject(Certification);

  protected readonly agreementUrl = AppConfig.AGREEMENT_URL;
  protected readonly release = RELEASE;
  protected readonly form = inject(NonNullableFormBuilder).group({
    hadBusiness: false,
    backgroundCheck: false,
    felony: false,
    agreeTerms: false,
    waiver: false,
    notGuaranteed: false,
  });

  protected readonly confirmReapply = () =>
    this.attempt(async () => {
      if (!Object.values(this.form.value).every(Boolean))
        throw new Error('You must agree to all of the above to reapply.');
      const answer = await this.certification.reapply();
      const result = {
        ...(answer?.eligible ? CERTIFIED : REFUSED),
        buttonText: 'Ok',
        buttonRoute: 'dashboard',
      };
      await this.showResult(result);
    });

  protected openAgreement(): void {
    this.browser.openUrl(this.agreementUrl);
  }
}
