const doubleTapMs = 400;

/**
 * Whether a tap is the second half of a double tap. If the first tap has replaced the button, the second one would hit
 * the new button, which nobody intends. Touch events don't count taps as mouse events do, so for them only the time
 * decides.
 */
export const isSecondTap = ({ detail, pointerType, timeStamp }: PointerEvent, changedAt: number) =>
  timeStamp - changedAt < doubleTapMs && detail > (pointerType === 'mouse' ? 1 : 0);
