import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input, model } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { FormBase } from '@/core/loading/form-base';
import { Me } from '@/core/session/me';
import { DeroUiComponentsModule } from '@/ui-kit/dero-ui-components-module';

/** Takes a new telephone number, and then the code that the server sent to it. */
@Component({
  selector: 'phone-verification',
  imports: [DeroUiComponentsModule, ReactiveFormsModule],
  templateUrl: './phone-verification-component.html',
  styles: `
    form > :not(:last-child) {
      margin-bottom: var(--space-m);
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhoneVerificationComponent extends FormBase {
  private readonly me = inject(Me);

  /** The field takes its country once, so the screen draws this only when it knows the pro's. */
  readonly country = input<string | null>();
  /** Why the country isn't known. */
  readonly loadFailure = input('');
  readonly codeRequired = input(false, { transform: booleanAttribute });
  readonly confirm = input.required<(code: string) => Promise<unknown>>();
  readonly codeSent = model(false);

  protected readonly form = inject(NonNullableFormBuilder).group({
    phone: ['', Validators.required],
    code: '',
  });

  protected readonly sendPhone = () =>
    this.submit(this.form.controls.phone, async () => {
      this.submitted.set(false);
      await this.me.updatePhone(this.form.controls.phone.value);
      this.codeSent.set(true);
    });

  protected readonly sendCode = () =>
    this.submit(this.form.controls.code, () => this.confirm()(this.form.controls.code.value));
}
