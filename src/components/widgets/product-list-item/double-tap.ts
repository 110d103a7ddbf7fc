const doubleTapMs = 400;

/**
 * Returns true for the second tap of a double tap. The first tap has put a new button in place of the old one (at the
 * time `replacedAtMs`), so the second tap hits the new button by mistake. A mouse also counts the taps, in `detail`. A
 * touch screen doesn't, so there only the time decides. A pressed key has the `detail` 0, and is never a second tap.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAtMs: number) =>
  timeStamp - replacedAtMs < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
