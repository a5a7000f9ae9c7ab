import type { AppendFlags, FactoryArg, Masked } from 'imask';
import { pointForComma } from '@/utils/money';

/** A mask in imask's notation: "0" is one digit, what stands in square brackets is optional. */
export interface MaskOptions {
  mask: string;
  /** Show fixed characters only once something is typed; on unless set to false. */
  lazy?: boolean;
  blocks?: Record<string, FactoryArg>;
  definitions?: Record<string, RegExp>;
  /** Changes what is typed or set before the mask takes it. */
  prepare?: (text: string, masked: Masked, flags: AppendFlags) => string;
  /** Runs when the field is left or its text was set. */
  commit?: () => unknown;
  maxLenghth?: number;
  /** Stands before the text while the field is not empty. */
  additionalCharacter?: string | null;
}

/**
 * Phones whose region writes "85,50" offer no point, so a comma counts as one. That it stands between thousands shows
 * only at the third digit behind it.
 */
function commaAsPoint(): Pick<MaskOptions, 'prepare' | 'commit'> {
  let isComma = false;
  return {
    prepare: (text, masked, { input }) => {
      if (isComma && input && /^\d/.test(text) && /[1-9][\d,]*\.\d\d$/.test(masked.value)) {
        const thousands = masked.value.replace('.', '');
        masked.reset();
        return thousands + text;
      }
      const withPoint = pointForComma(text);
      if (/[.,]/.test(text)) isComma = withPoint !== text;
      return withPoint;
    },
    commit: () => (isComma = false),
  };
}

/** The built-in mask of that name, if there is one. */
export function namedMask(name: string | undefined, currencySymbol = '$'): MaskOptions | undefined {
  switch (name) {
    case 'phone':
      return { mask: '(000) 000-0000' };
    case 'zipcode':
      return { mask: '00000' };
    case 'number':
      return { mask: 'num', lazy: false, blocks: { num: { mask: Number, radix: '.' } }, ...commaAsPoint() };
    case 'currencyMask':
      return {
        ...commaAsPoint(),
        mask: `${currencySymbol}num`,
        blocks: {
          num: {
            mask: Number,
            scale: 2,
            min: 0,
            radix: '.',
            thousandsSeparator: ',',
            normalizeZeros: true,
            padFractionalZeros: true,
          },
        },
      };
    default:
      return undefined;
  }
}
