const doubleTapMs = 400;

/**
 * Returns true for the second tap of a double tap. It hits a new button by mistake, because the first tap has replaced
 * the old button, at the time `replacedAtMs`. For a mouse, `detail` is the number of taps; touch screens don't count
 * them. For a pressed key, `detail` is 0.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAtMs: number) =>
  timeStamp - replacedAtMs < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
