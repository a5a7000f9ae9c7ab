import type { AppendFlags, Masked } from 'imask';

/** No area code starts with 1, so a leading 1 is the country's. The tail is what moves up during an edit. */
const skipLeadingOne = (char: string, masked: Masked, { tail }: AppendFlags) =>
  char === '1' && !masked.unmaskedValue && !tail ? '' : char;

/** Ten digits in the usual layout for "+1", up to 23 without a layout for every other country. */
export const maskForDialCode = (dialCode: string) => ({
  mask: dialCode === '+1' ? '(000) 000-0000' : `[${'0'.repeat(23)}]`,
  prepareChar: dialCode === '+1' ? skipLeadingOne : (char: string) => char,
});
