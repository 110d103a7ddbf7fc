/**
 * Closes a phone's keyboard, which would cover what the customer should see next. On a device with a mouse the field
 * keeps the focus, so that the customer can continue from there with the Tab key.
 */
export function closeKeyboard(): void {
  const field = document.activeElement;
  if (matchMedia('(pointer: coarse)').matches && field?.matches('input, textarea')) (field as HTMLElement).blur();
}
