const restMs = 1000;
const moveMs = 900;

/** How long a card takes to show all its offers. */
export const roundTime = (count: number) => count * restMs + (count - 1) * moveMs;

/**
 * When an offer stands in the window: the easing of an animation that brings it from below (0) past the window (0.5) to
 * above it (1), while its neighbours do the same before and after it.
 */
export function turn(at: number, count: number): string {
  const round = roundTime(count);
  const stops = Array.from({ length: count }, (_, shown) => {
    const progress = Math.min(Math.max((shown - at + 1) / 2, 0), 1);
    const begin = (shown * (restMs + moveMs) * 100) / round;
    return `${progress} ${begin.toFixed(2)}% ${(begin + (restMs * 100) / round).toFixed(2)}%`;
  });
  return `linear(${stops.join(', ')})`;
}
