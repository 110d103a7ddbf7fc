const doubleTapMs = 400;

/**
 * Returns true if this is the second tap of a double tap, and the first one has replaced the button at `replacedAt`.
 * The second tap then hits the new button by mistake. With a mouse, `detail` counts the taps. On a touch screen it
 * doesn't, so there only the time decides.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, replacedAt: number) =>
  timeStamp - replacedAt < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
