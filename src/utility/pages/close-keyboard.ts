/** On a phone the keyboard lies over what is to be seen next. Elsewhere the field keeps the focus, to go on from there. */
export function closeKeyboard(): void {
  const field = document.activeElement;
  if (matchMedia('(pointer: coarse)').matches && field?.matches('input, textarea')) (field as HTMLElement).blur();
}
