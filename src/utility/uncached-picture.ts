/** Adds the time to a picture's address, because vendors and providers change their pictures without a new address. */
export const uncachedPicture = (address: string | null | undefined, now = Date.now()): string =>
  address ? `${address}${address.includes('?') ? '&' : '?'}t=${now}` : '';
