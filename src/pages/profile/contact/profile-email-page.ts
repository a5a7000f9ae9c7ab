/*
 * Asks for a new e-mail address in a form with one field and passes it to `Me`, then tells the pro
 * to look for the verification link. The button runs `sendVerification`, which puts the form
 * through the inherited `submit` before the address is sent. The template reads `submitted` and
 * `errorMessage` from the same base class, so the field and the error row follow that one attempt.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/frame/top-nav/top-nav-component';
import { FormBase } from '@/core/loading/form-base';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';
import { FormValidators } from '@/utils/form-validators';

/** Has the server send the link that confirms a new e-mail address. */
@Component({
  selector: 'profile-email',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  template: `
    <app-scroll-wrapper [templateContent]="content" />
    <ng-template #content>
      <dero-top-nav title="Change Email" canGoBack />
      <form [formGroup]="form">
        <dero-wrapper>
          <dero-card
            ><dero-input
              formControlName="input"
              label="What is your new email?"
              icon="icons/mail.svg"
              type="email"
              autoComplete="email"
              errorMessage="Please enter a valid Email"
              [submitted]="submitted()"
          /></dero-card>
          <dero-button text="Send Verification Email" [action]="sendVerification" />
          <dero-error-message [text]="errorMessage()" />
          <dero-row align="center"><dero-text body="Check your Email for a verification link." /></dero-row>
        </dero-wrapper>
      </form>
    </ng-template>
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ProfileEmailPage extends FormBase {
  private readonly me = inject(Me);

  /**
   * The non-nullable builder types the value as a plain string and resets it to the empty string
   * rather than null, so the address can be passed on below without a null check.
   */
  protected readonly form = inject(NonNullableFormBuilder).group({
    input: ['', [Validators.required, FormValidators.validateEmail]],
  });

  /**
   * An arrow function held in a field keeps `this` bound when the template hands it to the button
   * as a value.
   */
  protected readonly sendVerification = () =>
    this.submit(this.form, async () => {
      // The message below waits for this call, so a rejected update never claims that an e-mail
      // was sent.
      await this.me.updateEmail(this.form.controls.input.value);
      await this.showResult({
        header: 'Confirmation Email Sent',
        body: 'Check your email for a verification link',
        buttonText: 'Ok',
        buttonRoute: 'more',
      });
    });
}
