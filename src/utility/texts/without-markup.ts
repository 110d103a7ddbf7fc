/** Removes HTML from a text and joins its lines, as in "Size: Large, Sauce: Hot". */
export function withoutMarkup(text: string | null | undefined): string {
  if (!text || !/[<&]/.test(text)) return text ?? '';
  return new DOMParser().parseFromString(text.replace(/<br ?\/?>/gi, ', '), 'text/html').body.textContent;
}
