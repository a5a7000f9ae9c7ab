const COOLDOWN = 500;

/** Lets one tap through and drops those of the next half second. */
export function withCooldown(act: () => void): () => void {
  let last = -Infinity;
  return () => {
    const now = performance.now();
    if (now - last >= COOLDOWN) {
      last = now;
      act();
    }
  };
}
