/*
 * Builds the form group for a client's details and turns it back into the body of a request.
 */
import { FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import type { NewPrivateCustomer, PrivateCustomer } from '@/api/private-client';
import { FormValidators } from '@/utils/form-validators';

/** The controls behind `<client-fields>`. */
export function clientGroup(client?: PrivateCustomer | null) {
  // Null and undefined become an empty string, which is also what reset() returns a new client's
  // fields to.
  const text = (value: string | null | undefined, ...validators: ValidatorFn[]) =>
    new FormControl(value ?? '', { nonNullable: true, validators });
  return new FormGroup({
    firstName: text(client?.first_name, Validators.required),
    lastName: text(client?.last_name, Validators.required),
    email: text(client?.email, FormValidators.validateEmail),
    phone: text(client?.phone_number),
  });
}

export type ClientGroup = ReturnType<typeof clientGroup>;

/** An empty e-mail address or phone number is sent only to remove a stored one. */
export function customerBody(group: ClientGroup, stored?: PrivateCustomer): NewPrivateCustomer['customer'] {
  // With a stored phone number, a cleared field sends an empty phone_number; without one, the key
  // is left out. The same goes for email.
  const { firstName, lastName, email, phone } = group.getRawValue();
  return {
    first_name: firstName,
    last_name: lastName,
    ...((phone || stored?.phone_number) && { phone_number: phone }),
    ...((email || stored?.email) && { email }),
  };
}
