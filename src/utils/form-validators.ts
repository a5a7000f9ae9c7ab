import { type AbstractControl, type ValidationErrors, type ValidatorFn, Validators } from '@angular/forms';
import { validateEqual } from './validate-equal';

// The address may stand anywhere in the value, so the last character before the "@" and the first two
// labels of the domain decide.
const BYTE = '(?:25[0-5]|2[0-4]\\d|[01]?\\d?\\d)';
const EMAIL = new RegExp(
  '(?:[\\w!#$%&\'*+/=?^`{|}~-]|"(?:[!#-[\\]-~]|\\\\[ -~])*")@' +
    `(?:[a-z\\d](?:[a-z\\d-]*[a-z\\d])?\\.[a-z\\d]|\\[(?:${BYTE}\\.){3}(?:${BYTE}|[a-z\\d-]*[a-z\\d]:[^\\]]+)\\])`,
  'i',
);

/** The checks that Angular's own `Validators` don't have. */
export const FormValidators = {
  validateEqual: (first: string, second: string): ValidatorFn =>
    validateEqual(first, second, 'mismatchedPasswords'),

  validateSize:
    (field: string, minimum: number): ValidatorFn =>
    (group) =>
      (group.get(field)?.value ?? '').length < minimum ? { minLength: true } : null,

  forbiddenNameValidator:
    (pattern: RegExp): ValidatorFn =>
    (control) =>
      pattern.test(control.value) ? { forbiddenName: { value: control.value } } : null,

  validateEmail: (control: AbstractControl): ValidationErrors | null =>
    !control.value || EMAIL.test(control.value) ? null : { validateEmail: { valid: false } },

  buildZipcodeValidation: (): ValidatorFn =>
    Validators.compose([
      Validators.required,
      Validators.minLength(5),
      Validators.maxLength(5),
      Validators.pattern('[0-9]*'),
    ])!,

  /** Checks one range ("HH:mm" texts) against its neighbours in `ranges`, the list that it is itself added to. */
  timeRangesValidation:
    (ranges: readonly AbstractControl[]): ValidatorFn =>
    (range) => {
      const { start_time: start, end_time: end } = range.value;
      const index = ranges.indexOf(range);
      const previousEnd = index > 0 ? ranges[index - 1].value.end_time : '';
      const nextStart = index >= 0 ? ranges[index + 1]?.value.start_time : undefined;
      const invalidTimeRange = start >= end;
      setRangeErrors(range.get('start_time'), {
        invalidStartTime: index > 0 && start <= previousEnd,
        invalidTimeRange,
      });
      setRangeErrors(range.get('end_time'), { invalidEndTime: end >= nextStart, invalidTimeRange });
      return null;
    },
};

/** Replaces the errors that the neighbours caused and leaves the control's own, like "required". */
function setRangeErrors(control: AbstractControl | null, found: Record<string, boolean>): void {
  const errors = Object.entries({ ...control?.errors, ...found }).filter(([, error]) => error);
  control?.setErrors(errors.length ? Object.fromEntries(errors) : null);
}
