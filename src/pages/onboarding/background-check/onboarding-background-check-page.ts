/*
 * Checks a pro's answers to a fixed set of questions, then starts the background check by
 * finishing its certification step. If the check is already pending, the e-mail about it can be
 * requested again. Loading supplies the pending state and the address that the confirmation texts
 * mention, and both ways end in the same result screen.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { AppConfig } from '@/core/app-config';
import { Timeout } from '@/core/loading/timeout';
import { InAppBrowserUtils } from '@/core/navigation/in-app-browser-utils';
import { Certification } from '@/core/session/certification';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FORM_HAS_ERRORS } from '../form-errors';
import { QUESTIONS } from './questions';

const SENDER = `@${AppConfig.BACKGROUND_CHECK_MAIL_DOMAIN}`;

/** Starts the background check, or has its provider's e-mail sent again. */
@Component({
  selector: 'background-check',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './onboarding-background-check-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class OnboardingBackgroundCheckPage extends Timeout {
  private readonly browser = inject(InAppBrowserUtils);
  private readonly certification = inject(Certification);
  private readonly me = inject(Me);

  protected readonly introduction = `In order to get Clients from Dero you'll need to complete a background check. Dero uses a third party called TURN for background checks, the email will come from a ${SENDER} email.`;
  protected readonly questions = QUESTIONS;
  protected readonly yesOrNo = [
    { viewValue: 'Yes', value: 'yes' },
    { viewValue: 'No', value: 'no' },
  ];
  /**
   * Builds one control per question, keyed by its name, that accepts just the answer opposite to
   * the disqualifying one. For car, "no" disqualifies, so the value must be "yes"; for felony,
   * "yes" disqualifies, so it must be "no". The form is therefore valid only when every question
   * is answered acceptably.
   */
  protected readonly form = new FormGroup(
    Object.fromEntries(
      QUESTIONS.map(({ name, disqualifying }) => [
        name,
        new FormControl('', [Validators.required, Validators.pattern(disqualifying === 'no' ? 'yes' : 'no')]),
      ]),
    ),
  );
  protected readonly backgroundCheckPending = signal(false);
  private readonly email = signal('');

  /**
   * Undefined until the first answer changes.
   */
  protected readonly answers = toSignal(this.form.valueChanges);

  override ionViewWillEnter(): Promise<void> {
    return this.loadScreen(
      () => Promise.all([this.certification.getCertificationsNoCache(), this.me.load()]),
      ([{ steps }, { profile }]) => {
        // Only "pending" counts; a step in another state shows as not pending.
        this.backgroundCheckPending.set(steps.background_check === 'pending');
        this.email.set(profile.email);
      },
    );
  }

  protected readonly start = () =>
    this.submit(this.form, async () => {
      // The step is finished with an empty object, so the answers serve as a gate and stay on the
      // device.
      await this.certification.finishStep('background_check', {});
      await this.showSent('Email Sent', 'sent');
    });

  protected override whyInvalid(): string {
    return FORM_HAS_ERRORS;
  }

  protected readonly resendEmail = () =>
    this.attempt(async () => {
      // The handler throws in every case, so the confirmation below is reached only if the e-mail
      // was really requested.
      await this.certification.resendBackgroundCheckEmail().catch(explainRunningCheck);
      await this.showSent('Email Resent', 'resent');
    });

  protected learnMore(url: string): void {
    this.browser.openUrl(url);
  }

  /**
   * Gives the same text for a first and a repeated e-mail, apart from the verb. The address is
   * empty until the screen has loaded.
   */
  protected emailText(verb: 'sent' | 'resent', provider: string): string {
    return `We ${verb} an email to ${this.email()} from our background check provider ${provider} (from a ${SENDER} email). Check your email and complete the check to proceed. Please allow 24 hours for the email to arrive.`;
  }

  private showSent(header: string, verb: 'sent' | 'resent'): Promise<void> {
    const body = this.emailText(verb, '"Turn"');
    const result = { header, body, buttonText: 'Ok', buttonRoute: 'new-clients' };
    return this.showResult(result);
  }
}

/**
 * Replaces a failure with code 403 by a message the pro can understand and rethrows others
 * unchanged. The never return type keeps the type of the promise it is attached to.
 */
function explainRunningCheck(failure: unknown): never {
  // Tolerates null or a failure without a code: Number(undefined) is NaN, which differs from 403,
  // so the failure is passed on. A code given as the text "403" is recognised too.
  const { code } = (failure ?? {}) as { code?: unknown };
  if (Number(code) !== 403) throw failure;
  throw new Error(
    'Our background check partner has already gotten your information and is processing the check. This can take up to 2 weeks, depending on the counties involved.',
  );
}
