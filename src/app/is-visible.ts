/** Whether an element is drawn on the page. (Safari 17.0 has no `checkVisibility()`.) */
export const isVisible = (element: Element): boolean =>
  element.getClientRects().length > 0 && getComputedStyle(element).visibility === 'visible';
