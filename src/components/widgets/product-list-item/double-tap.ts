const doubleTapMs = 400;

/**
 * The second tap of a double tap, when the first one's control has given way to another: nobody means that one.
 * Fingers don't count their taps as a mouse does, so for them the time has to do.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, changedAt: number) =>
  timeStamp - changedAt < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
