import { booleanAttribute, ChangeDetectionStrategy, Component, inject, input, model } from '@angular/core';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { Sender } from '@/core/gateway/sender';
import { FormBase } from '@/core/loading/form-base';
import { Certification } from '@/core/session/certification';
import { Me } from '@/core/session/me';
import { telephone } from '@/pipes/telephone-pipe';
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
  private readonly certification = inject(Certification);
  private readonly me = inject(Me);
  private readonly sender = inject(Sender);

  /** The field takes its country once, so the screen draws this only when it knows the pro's. */
  readonly country = input<string | null>();
  /** Why the country isn't known. */
  readonly loadFailure = input('');
  /** The code completes the certification's step, which is open until then. */
  readonly completesStep = input(false, { transform: booleanAttribute });
  readonly confirm = input.required<(code: string) => Promise<unknown>>();
  /** What follows once the number is confirmed. */
  readonly goOn = input.required<() => Promise<unknown>>();
  readonly codeSent = model(false);

  protected readonly form = inject(NonNullableFormBuilder).group({
    phone: ['', Validators.required],
    code: '',
  });
  private confirmed = false;

  protected readonly sendPhone = () =>
    this.submit(this.form.controls.phone, async () => {
      this.submitted.set(false);
      await this.me.updatePhone(this.form.controls.phone.value);
      this.codeSent.set(true);
    });

  protected readonly sendCode = () =>
    this.submit(this.form.controls.code, async () => {
      const { phone, code } = this.form.getRawValue();
      // A code is good only once: after it, a retry repeats just what failed.
      if (!this.confirmed) {
        await this.sender.sendOnce({
          name: `phone/${phone}`,
          form: '',
          content: phone,
          text: phone,
          lookUp: (number) => this.readConfirmation(number),
          known: this.completesStep() ? [] : undefined,
          send: () => this.confirm()(code),
        });
      }
      this.confirmed = true;
      await this.goOn()();
    });

  /** A number that is only entered may stand in the record already, so a change from before tells. */
  private async readConfirmation(number: string): Promise<string[]> {
    const [{ steps }, { profile }] = await Promise.all([
      this.certification.getCertificationsNoCache(),
      this.me.fetchWithoutCache(),
    ]);
    const isStored = telephone(profile.phone_number, 'clean') === telephone(number, 'clean');
    const isOpen = this.completesStep() && steps.phone_verification !== 'complete';
    return isStored && !isOpen ? [steps.phone_verification] : [];
  }
}
