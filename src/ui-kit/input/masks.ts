import type { FactoryArg } from 'imask';

/** A mask in imask's notation: "0" is one digit, what stands in square brackets is optional. */
export interface MaskOptions {
  mask: string;
  /** Show fixed characters only once something is typed; on unless set to false. */
  lazy?: boolean;
  blocks?: Record<string, FactoryArg>;
  definitions?: Record<string, RegExp>;
  maxLenghth?: number;
  /** Stands before the text while the field is not empty. */
  additionalCharacter?: string | null;
}

/** The built-in mask of that name, if there is one. */
export function namedMask(name: string | undefined, currencySymbol = '$'): MaskOptions | undefined {
  switch (name) {
    case 'phone':
      return { mask: '(000) 000-0000' };
    case 'zipcode':
      return { mask: '00000' };
    case 'number':
      return { mask: 'num', lazy: false, blocks: { num: { mask: Number, radix: '.' } } };
    case 'currencyMask':
      return {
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
