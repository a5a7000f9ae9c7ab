/*
 * Holds the state of a payment option's form, together with the list of kinds that can still be
 * added and the result that follows a change. The chosen kind decides whether an account name is
 * asked for, and the payload covers the other three fields.
 */
import { FormControl, FormGroup, Validators } from '@angular/forms';
import type { EligiblePaymentType, TeamPaymentOption } from '@/api/private-payments';
import type { Result } from '@/core/navigation/result';
import type { SelectItem } from '@/ui-kit/select/select-item';

const TYPES_WITHOUT_ACCOUNT = [1, 2, 3];

/** The fields of a payment option, new or existing. */
export class PaymentOptionForm extends FormGroup<{
  paymentType: FormControl<number | null>;
  accountName: FormControl<string>;
  notes: FormControl<string>;
  preferred: FormControl<boolean>;
}> {
  constructor() {
    super({
      paymentType: new FormControl<number | null>(null, Validators.required),
      accountName: new FormControl('', { nonNullable: true }),
      notes: new FormControl('', { nonNullable: true }),
      preferred: new FormControl(true, { nonNullable: true }),
    });
  }

  /**
   * Stays hidden until a kind is chosen. After that the list above decides: type 2 hides the
   * field, type 4 shows it.
   */
  showAccountNameField(): boolean {
    const type = this.controls.paymentType.value;
    return type !== null && !TYPES_WITHOUT_ACCOUNT.includes(type);
  }

  /**
   * Takes the raw values, so a disabled control is still included. The kind isn't part of the
   * payload; a caller that needs it reads the control.
   */
  buildPayload() {
    const { accountName, notes, preferred } = this.getRawValue();
    return { third_party_account_name: accountName, notes, is_preferred: preferred };
  }
}

/** The kinds that the pro doesn't offer yet, as a select's items. */
export function buildPaymentTypeItems(
  eligible: EligiblePaymentType[],
  existing: TeamPaymentOption[],
): SelectItem<number>[] {
  // Kinds are matched by exact name, while the item's value is the id that paymentType then holds.
  return eligible
    .filter(({ name }) => !existing.some((option) => option.team_payment_option_type.name === name))
    .map(({ id, name }) => ({ viewValue: name, value: id }));
}

export const optionResult = (header: string): Result => ({
  header,
  body: '',
  buttonText: 'Ok',
  buttonRoute: 'client-payment-settings',
});
