/** The text with its first letter raised, the rest as it is. */
export const titleCase = (text: string): string => text.charAt(0).toLocaleUpperCase() + text.slice(1);

/** "Lopez" as "L."; nothing for no name. */
export const initial = (name: string | null | undefined): string => (name ? `${name.charAt(0)}.` : '');

/** The letters A to Z and the digits of a text. */
export const keepOnlyText = (text: string | null | undefined): string =>
  text?.replace(/[^A-Za-z0-9]/g, '') ?? '';

const tidy = (text: string | null | undefined) => (text ?? '').replace(/\s+/g, ' ').trim().toLowerCase();

/** Whether two texts differ at most in what a server may tidy: blanks, capitals, null for nothing. */
export const sameText = (one: string | null | undefined, other: string | null | undefined): boolean =>
  tidy(one) === tidy(other);

export function randomUUID(): string {
  // Absent on pages that another machine serves without TLS.
  if (crypto.randomUUID) {
    return crypto.randomUUID();
  }
  const bytes = crypto.getRandomValues(new Uint8Array(16));
  bytes[6] = (bytes[6] & 0x0f) | 0x40;
  bytes[8] = (bytes[8] & 0x3f) | 0x80;
  const digits = Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
  return digits.replace(/(.{8})(.{4})(.{4})(.{4})(.{12})/, '$1-$2-$3-$4-$5');
}
