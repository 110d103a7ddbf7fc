const doubleTapMs = 400;

/**
 * Returns true if this tap is the second half of a double tap. The first half has replaced the button (at the time
 * `replacedAt`), so the second one hits the new button by mistake. With a mouse, `detail` counts the taps. On a touch
 * screen it doesn't, so there only the time decides.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAt: number) =>
  timeStamp - replacedAt < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
