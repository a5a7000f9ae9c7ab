/*
 * Confirms an e-mail address as soon as the screen is entered, with the token from the route. The
 * route's type selects a changed address or a first confirmation. Both ways turn a failed request
 * into a result, which is what the pro sees, as the template is empty.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { actionFailureText } from '@/core/gateway/failure';
import { FormBase } from '@/core/loading/form-base';
import type { Result } from '@/core/navigation/result';
import { Me } from '@/core/session/me';
import { linkResult } from './link-result';

const CONFIRMED = linkResult('Email Confirmed', 'Your email was confirmed. Please continue in the app.');
const EXPIRED = linkResult(
  'Link Expired',
  "This link isn't valid.  Please try again or reach out to us in the Concierge section for support.",
);

/** Confirms an e-mail address from its link and then shows the result screen. */
@Component({
  selector: 'email-verification',
  template: '',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class EmailVerificationPage extends FormBase {
  private readonly me = inject(Me);
  private readonly route = inject(ActivatedRoute).snapshot.paramMap;

  async ionViewWillEnter(): Promise<void> {
    const token = this.route.get('token')!;
    const result = await (this.route.get('type') === 'update'
      ? this.confirmChange(token)
      : this.confirm(token));
    if (this.isActive) await this.showResult(result);
  }

  /**
   * Every rejection ends as an expired link, whatever its cause; confirm below distinguishes
   * between causes.
   */
  private confirmChange(token: string): Promise<Result> {
    return this.me.validateEmailUpdate(token).then(
      () => CONFIRMED,
      () => EXPIRED,
    );
  }

  private async confirm(token: string): Promise<Result> {
    try {
      // A missing answer is treated like any status other than 'valid'.
      return (await this.me.validateEmail(token))?.status === 'valid' ? CONFIRMED : EXPIRED;
    } catch (failure) {
      const text = actionFailureText(failure);
      // The comparison depends on the exact wording. If that message changes, the pro sees it
      // under "Error" instead of the advice for expired links.
      return text === 'The verification token is invalid!' ? EXPIRED : linkResult('Error', text);
    }
  }
}
