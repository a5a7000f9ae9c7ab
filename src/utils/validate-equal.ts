import type { ValidatorFn } from '@angular/forms';

/** Keeps a form group invalid while two of its fields hold different values. */
export const validateEqual =
  (first: string, second: string, error = 'mismatchedFields'): ValidatorFn =>
  (group) =>
    group.get(first)?.value === group.get(second)?.value ? null : { [error]: true };
