/** The same address in another form, so that the browser fetches anew what may have changed there. */
export const afresh = (address: string) => `${address}${address.includes('?') ? '&' : '?'}t=${Date.now()}`;
