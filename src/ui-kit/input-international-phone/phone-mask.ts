import type { AppendFlags, Masked, MaskedDynamic } from 'imask';

/** No area code starts with 1, so a leading 1 is the country's. The tail is what moves up during an edit. */
const skipLeadingOne = (char: string, masked: Masked, { tail }: AppendFlags) =>
  char === '1' && !masked.unmaskedValue && !tail ? '' : char;

/** A number from its "+" on, until the code of its country is there. */
const WITH_CODE = { mask: /^\+\d*$/ };

/** Ten digits in the usual layout for "+1", up to 23 without a layout for every other country. */
export const maskForDialCode = (dialCode: string) => ({
  mask: [
    WITH_CODE,
    dialCode === '+1'
      ? { mask: '(000) 000-0000', prepareChar: skipLeadingOne }
      : { mask: `[${'0'.repeat(23)}]` },
  ],
  dispatch: (appended: string, { rawInputValue, compiledMasks }: MaskedDynamic) =>
    compiledMasks[(rawInputValue + appended).startsWith('+') ? 0 : 1],
});
