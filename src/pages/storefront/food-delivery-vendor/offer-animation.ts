const visibleMs = 1000;
const moveMs = 900;

/** The time that it takes to show all offers of a card once. */
export const cycleMs = (count: number) => count * visibleMs + (count - 1) * moveMs;

/**
 * Returns the CSS easing for the animation of one offer. The offers move up through the visible area, one after
 * another: at a progress of 0 an offer is below that area, at 0.5 inside it, and at 1 above it.
 */
export function offerEasing(index: number, count: number): string {
  const totalMs = cycleMs(count);
  const stops = Array.from({ length: count }, (_, visibleIndex) => {
    const progress = Math.min(Math.max((visibleIndex - index + 1) / 2, 0), 1);
    const beginPercent = (visibleIndex * (visibleMs + moveMs) * 100) / totalMs;
    return `${progress} ${beginPercent.toFixed(2)}% ${(beginPercent + (visibleMs * 100) / totalMs).toFixed(2)}%`;
  });
  return `linear(${stops.join(', ')})`;
}
