const doubleTapMs = 400;

/**
 * Returns true for the second tap of a double tap. The first tap replaced the button at the time `replacedAtMs`, so the
 * second one hits the new button by mistake. `detail` is the number of clicks for a mouse, always 1 for a touch screen,
 * and 0 for a key.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAtMs: number) =>
  timeStamp - replacedAtMs < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
