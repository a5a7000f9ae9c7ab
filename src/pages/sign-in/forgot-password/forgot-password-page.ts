/*
 * Takes an email address, has a recovery link sent and shows a result that leads back to the
 * login. A failure goes to the form's base class, with a clearer text if the account wasn't found.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { isNotFound } from '@/core/gateway/failure';
import { FormBase } from '@/core/loading/form-base';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Has the server send a link for choosing a new password. */
@Component({
  selector: 'forgot-password',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './forgot-password-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ForgotPasswordPage extends FormBase {
  private readonly me = inject(Me);

  /**
   * The non-nullable builder types the email as a string, so the raw value needs no check for
   * null.
   */
  protected readonly forgotPwdForm = inject(NonNullableFormBuilder).group({
    email: ['', Validators.required],
  });

  protected readonly sendRecoveryPasswordEmail = () =>
    this.submit(this.forgotPwdForm, async () => {
      // The handler always throws, so the result below appears only when the request has
      // succeeded.
      await this.me.recoverPassword(this.forgotPwdForm.getRawValue().email).catch(explainUnknownEmail);
      await this.showResult({
        header: 'Please Check Your Email',
        body: "We've sent a link to create a new password.",
        buttonText: 'ok',
        buttonRoute: 'login',
      });
    });
}

function explainUnknownEmail(failure: unknown): never {
  // A new Error replaces only the not-found failure; others keep their type and text for whoever
  // catches them.
  throw isNotFound(failure) ? new Error("We couldn't find an account matching this email.") : failure;
}
