const restMs = 1000;
const moveMs = 900;

/** The duration of one pass through all offers of a card. */
export const cycleMs = (count: number) => count * restMs + (count - 1) * moveMs;

/**
 * The easing of the animation that shows an offer in its turn. A progress of 0 is below the visible area, 0.5 inside it
 * and 1 above it.
 */
export function offerEasing(at: number, count: number): string {
  const round = cycleMs(count);
  const stops = Array.from({ length: count }, (_, shown) => {
    const progress = Math.min(Math.max((shown - at + 1) / 2, 0), 1);
    const begin = (shown * (restMs + moveMs) * 100) / round;
    return `${progress} ${begin.toFixed(2)}% ${(begin + (restMs * 100) / round).toFixed(2)}%`;
  });
  return `linear(${stops.join(', ')})`;
}
