/**
 * Closes a phone's keyboard, which would cover what the customer should see next. Without such a keyboard the field
 * keeps the focus, so that the customer can go on from there.
 */
export function closeKeyboard(): void {
  const field = document.activeElement;
  if (matchMedia('(pointer: coarse)').matches && field?.matches('input, textarea')) (field as HTMLElement).blur();
}
