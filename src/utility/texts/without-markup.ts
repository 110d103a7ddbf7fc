/** The words of a text that may come as HTML, on one line: "Size: Large, Sauce: Hot". */
export function withoutMarkup(text: string | null | undefined): string {
  if (!text || !/[<&]/.test(text)) return text ?? '';
  return new DOMParser().parseFromString(text.replace(/<br ?\/?>/gi, ', '), 'text/html').body.textContent;
}
