/*
 * Lets a pro choose a new password with the token from an e-mailed link. On entry the token is
 * checked, and a link that is not valid leads to a result screen. The form becomes visible after
 * that check, and saving sends the same token along with both passwords.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { LoadPlaceholderComponent } from '@/components/loading/load-placeholder/load-placeholder-component';
import { FormBase } from '@/core/loading/form-base';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';
import { linkResult } from './link-result';

const EXPIRED = linkResult(
  'Link Expired',
  `This link isn't valid.  Please click "Forgot Password" in the log in page to initiate a new email, or contact us in the Concierge section for support.`,
);

/** Sets a new password from the link of "Forgot Password". */
@Component({
  selector: 'password-update',
  imports: [DeroUiComponentsModule, LoadPlaceholderComponent, ReactiveFormsModule, TopNavComponent],
  templateUrl: './password-update-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class PasswordUpdatePage extends FormBase {
  private readonly me = inject(Me);
  private readonly token = inject(ActivatedRoute).snapshot.paramMap.get('token')!;

  /**
   * The two group validators compare or measure fields by name, so renaming a control means
   * changing their arguments too. Their findings are read from the errors of the form, not from
   * those of a single control.
   */
  protected readonly form = inject(NonNullableFormBuilder).group(
    { password: ['', Validators.required], confirm_password: ['', Validators.required] },
    {
      validators: [
        FormValidators.validateSize('password', 8),
        FormValidators.validateEqual('password', 'confirm_password'),
      ],
    },
  );
  protected readonly loaded = signal(false);

  /** What is wrong with the two passwords, once the second was edited. */
  protected readonly errors = toSignal(
    this.form.events.pipe(map(() => (this.form.controls.confirm_password.dirty ? this.form.errors : null))),
  );

  async ionViewWillEnter(): Promise<void> {
    await this.attempt(async () => {
      const answer = await this.me.validateResetPwdToken(this.token);
      // A missing answer counts as expired as well. The result is shown just if the pro is still
      // on this screen.
      if (answer?.status !== 'valid' && this.isActive) await this.showResult(EXPIRED);
    });
    // Set after the check has ended, so the form does not appear while the token is still being
    // tested.
    this.loaded.set(true);
  }

  protected readonly save = () =>
    this.submit(this.form, async () => {
      // The raw value has the keys password and confirm_password, which go into the request
      // unchanged. The control names are thus also the names of the request's fields.
      await this.me.changePassword({ reset_password_token: this.token, ...this.form.getRawValue() });
      // Follows the await, so a rejected change never reports success.
      await this.showResult(linkResult('Password Updated', 'You can use this new password to log in.'));
    });
}
