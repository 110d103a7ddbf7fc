const words = (text: string | null | undefined) => text?.replace(/\s+/g, ' ').trim();

/** Whether the server shows the text that was typed, as HTML. */
export const isSameText = (html: string | null | undefined, typed: string): boolean =>
  words(new DOMParser().parseFromString(html ?? '', 'text/html').body.textContent) === words(typed);
