/*
 * Tells the pro which address the verification email went to and can send it again. Entering the
 * screen loads the email address into a signal, and the sentences are computed from it. The same
 * fragment serves the card and the message after a resend, so the two name the same address. Both
 * the load and the resend run inside attempt.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { AppConfig } from '@/core/app-config';
import { FormBase } from '@/core/loading/form-base';
import { Certification } from '@/core/session/certification';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { markup } from '@/utils/markup';

/** Reminds the pro of the verification e-mail, whose link completes the step. */
@Component({
  selector: 'validate-email',
  imports: [DeroUiComponentsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Please Check Email" canGoBack />
      <dero-wrapper>
        <dero-card>
          <dero-row><dero-text [body]="sent()" /></dero-row>
          <dero-row class="extra-top-padding"><dero-text [body]="advice" /></dero-row>
        </dero-card>
        <dero-error-message [text]="errorMessage()" />
        <dero-button class="secondary" text="Resend Verification Email" [action]="resend" />
      </dero-wrapper>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingValidateEmailPage extends FormBase {
  private readonly certification = inject(Certification);
  private readonly me = inject(Me);

  /**
   * Shared by the card and the result of a resend.
   */
  protected readonly advice =
    'Please tap the link in that email to verify your email address. Check your junk or spam messages if you cannot find the email.';
  private readonly email = signal('');

  /**
   * A fragment without a beginning: "When you signed up we sent" or "We resent" goes before it.
   */
  protected readonly theEmail = computed(
    () =>
      markup`an email to <b>${this.email()}</b> from an @${AppConfig.MAIL_DOMAIN} email address to verify your email.`,
  );
  protected readonly sent = computed(() => markup`When you signed up we sent ${this.theEmail()}`);

  /**
   * Runs on each entry, so an address changed elsewhere is shown on return. If the read fails, the
   * signal keeps its former value.
   */
  ionViewWillEnter(): Promise<void> {
    return this.attempt(async () => this.email.set((await this.me.load()).profile.email));
  }

  protected readonly resend = () =>
    this.attempt(async () => {
      // Awaited first, so a failed resend never reaches the message that claims success.
      await this.certification.resendVerificationEmail();
      const result = {
        header: 'Email Resent',
        body: markup`We resent ${this.theEmail()}<br><br>${this.advice}`,
        buttonText: 'Ok',
        buttonRoute: 'dashboard',
      };
      await this.showResult(result);
    });
}
