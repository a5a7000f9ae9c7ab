/*
 * Confirms the pro's telephone number by a code and then continues to the screen that the caller
 * named. The finishPage parameter, read on entry, decides the way on: it is normally the next
 * route itself, while 'ready-to-leave' first refreshes the record and shows a result. Confirming
 * the code and going on are separate callbacks, so goOn doesn't check that the step was finished.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PhoneVerificationComponent } from '@/components/fields/phone-verification/phone-verification-component';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { PlaceholderLineComponent } from '@/components/loading/placeholder-line/placeholder-line-component';
import { FormBase } from '@/core/loading/form-base';
import { Section } from '@/core/loading/section';
import { CustomNavController } from '@/core/navigation/custom-nav-controller';
import { Certification } from '@/core/session/certification';
import { Me, type MeRecord } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** The certification step that confirms the pro's telephone number, also on the way to a job. */
@Component({
  selector: 'validate-phone',
  imports: [DeroUiComponentsModule, PhoneVerificationComponent, PlaceholderLineComponent, TopNavComponent],
  templateUrl: './onboarding-validate-phone-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingValidatePhonePage extends FormBase {
  private readonly certification = inject(Certification);
  private readonly me = inject(Me);
  private readonly navController = inject(CustomNavController);

  protected readonly finishPage = signal('');
  protected readonly pro = new Section<MeRecord>();
  protected readonly codeSent = signal(false);

  async ionViewWillEnter(): Promise<void> {
    // Read again on each entry, as the next visit may come from another flow.
    this.finishPage.set(this.navController.getParam('validate-phone', 'finishPage', true) ?? '');
    // The record is read only when there is a page to go on to.
    if (this.finishPage()) await this.pro.load(() => this.me.load());
  }

  /**
   * Returns the promise, so the caller can wait for the step and see a refused code.
   */
  protected readonly confirm = (code: string) =>
    this.certification.finishStep('phone_verification', { code });

  protected readonly goOn = async () => {
    // Any other value is used as the route: a finishPage of 'dashboard' would open the dashboard
    // at once, without a message.
    if (this.finishPage() !== 'ready-to-leave') return this.navController.navigateForward(this.finishPage());

    // Stores the number for the job in progress.
    await this.me.fetchWithoutCache();
    // Built after the refresh above, so if that fails the pro neither sees the message nor is sent
    // back to the job.
    const result = {
      header: 'Phone Added',
      body: 'You can now contact the client or notify them that you are on the way to the job.',
      buttonText: 'Ok',
      buttonRoute: 'ready-to-leave',
    };
    return this.showResult(result);
  };
}
