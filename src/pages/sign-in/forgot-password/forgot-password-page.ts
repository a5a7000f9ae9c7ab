import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TopNavComponent } from '@/components/top-nav/top-nav-component';
import { failureText } from '@/core/gateway/failure';
import { Dialogs } from '@/core/navigation/dialogs';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Has the server send a link for choosing a new password. */
@Component({
  selector: 'forgot-password',
  imports: [DeroUiComponentsModule, ReactiveFormsModule, TopNavComponent],
  templateUrl: './forgot-password-page.html',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export default class ForgotPasswordPage {
  private readonly dialogs = inject(Dialogs);
  private readonly me = inject(Me);

  protected readonly forgotPwdForm = inject(NonNullableFormBuilder).group({
    email: ['', Validators.required],
  });
  protected readonly submitted = signal(false);
  protected readonly errorMessage = signal('');

  protected readonly sendRecoveryPasswordEmail = async (): Promise<void> => {
    this.submitted.set(true);
    this.errorMessage.set('');
    if (this.forgotPwdForm.invalid) return;
    try {
      await this.me.recoverPassword(this.forgotPwdForm.getRawValue().email);
      await this.dialogs.showResult({
        header: 'Please Check Your Email',
        body: "We've sent a link to create a new password.",
        buttonText: 'ok',
        buttonRoute: 'login',
      });
    } catch (failure) {
      const { code } = (failure ?? {}) as { code?: unknown };
      this.errorMessage.set(
        Number(code) === 404 ? "We couldn't find an account matching this email." : failureText(failure),
      );
    }
  };
}
