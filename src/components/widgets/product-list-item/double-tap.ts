const doubleTapMs = 400;

/**
 * Returns true for the second tap of a double tap. It hits a new button by mistake, because the first tap has replaced
 * the old button, at the time `replacedAtMs`. For a mouse, `detail` is the number of taps. On a touch screen it is
 * always 1, so only the time counts. For a pressed key it is 0, so a key press is never a second tap.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAtMs: number) =>
  timeStamp - replacedAtMs < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
