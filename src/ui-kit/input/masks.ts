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

/** Where the region writes "85,50", a third digit is a slip, except in "1,234": nobody charges $1.23. */
const beforeThousands = () =>
  (0.5).toLocaleString().includes(',') ? /^[1-9]\.\d\d$/ : /^[1-9]\d{0,2}\.\d\d$/;

/**
 * Phones whose region writes "85,50" offer no point, so a comma counts as one. That it stands between thousands shows
 * only at the third digit typed right behind it.
 */
function commaAsPoint(): Pick<MaskOptions, 'prepare' | 'commit'> {
  /** What the field holds as long as nothing else was done since the comma. */
  let sinceComma: string | undefined;
  return {
    prepare: (text, masked, { input }) => {
      if (!input) return text;
      const held = masked.value.replace(/[^\d.]/g, '');
      const goesOn = held === sinceComma;
      if (goesOn && /^\d$/.test(text) && beforeThousands().test(held)) {
        masked.reset();
        return held.replace('.', '') + text;
      }
      const withPoint = pointForComma(text);
      sinceComma = goesOn || withPoint !== text ? held + withPoint : undefined;
      return withPoint;
    },
    commit: () => (sinceComma = undefined),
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
