/** The picture as it is now: vendors and providers change theirs under the same address. */
export const uncachedPicture = (address: string | null | undefined, now = Date.now()): string =>
  address ? `${address}${address.includes('?') ? '&' : '?'}t=${now}` : '';
