const normalized = (text: string | null | undefined) => text?.replace(/\s+/g, ' ').trim();

/** Whether the server's HTML contains the same text as the customer has typed. */
export const isSameText = (html: string | null | undefined, typed: string): boolean =>
  normalized(new DOMParser().parseFromString(html ?? '', 'text/html').body.textContent) === normalized(typed);
