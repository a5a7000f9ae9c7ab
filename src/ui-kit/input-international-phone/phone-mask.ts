/** Ten digits in the usual layout for "+1", up to 23 without a layout for every other country. */
export const maskForDialCode = (dialCode: string) => ({
  mask: dialCode === '+1' ? '(000) 000-0000' : `[${'0'.repeat(23)}]`,
});
