/** One record with the members of all; later ones win. */
export const arrayOfObjToObject = <T extends object>(list: T[]): T => Object.assign({}, ...list);

/** Shuffles the list in place, every order equally likely. */
export function shuffle(list: unknown[]): void {
  for (let last = list.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    [list[last], list[other]] = [list[other], list[last]];
  }
}
