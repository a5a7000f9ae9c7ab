/** How far apart letters have to stand to be readable. */
const STEP = 20;

/** How many pixels each letter stands below its place, so that none covers an earlier one. */
export function lowered(places: { x: number; y: number }[]): number[] {
  const taken: { x: number; y: number }[] = [];
  return places.map(({ x, y }) => {
    const covers = (bottom: number) =>
      taken.some((other) => Math.hypot(other.x - x, other.y - bottom) < STEP);
    let bottom = y;
    while (covers(bottom)) bottom += STEP;
    taken.push({ x, y: bottom });
    return bottom - y;
  });
}
