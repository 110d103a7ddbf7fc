/**
 * Adds the time to a picture's URL, so that the browser loads it again. A new picture often has the same URL as the old
 * one.
 */
export const uncachedPictureUrl = (address: string | null | undefined, now = Date.now()): string =>
  address ? `${address}${address.includes('?') ? '&' : '?'}t=${now}` : '';
