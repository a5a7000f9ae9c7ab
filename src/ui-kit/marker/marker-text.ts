/** The letter of a list's entry, counted from 0; once the alphabet has run out, its number. */
export const markerText = (index: number): string => 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'[index] ?? String(index + 1);
