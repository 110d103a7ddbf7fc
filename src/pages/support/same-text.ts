const normalizeSpaces = (text: string | null | undefined) => text?.replace(/\s+/g, ' ').trim();

/** Whether the text in the server's HTML is the text that the customer typed. Extra spaces make no difference. */
export const isSameText = (html: string | null | undefined, typed: string): boolean =>
  normalizeSpaces(new DOMParser().parseFromString(html ?? '', 'text/html').body.textContent) === normalizeSpaces(typed);
