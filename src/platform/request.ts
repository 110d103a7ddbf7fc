/**
 * Time limits for requests. The operator's server gets more time than other services, because it may still be working
 * on the request. Files get the most, because they can be large.
 */
export const timeoutsMs = { service: 20_000, operator: 45_000, file: 300_000 } as const;

/** Requests a page, with a time limit. */
export const requestPage = (address: string, options?: RequestInit): Promise<Response> =>
  fetch(address, { signal: AbortSignal.timeout(timeoutsMs.service), ...options });

/**
 * Requests data from services other than the operator's server. It throws if an HTML page comes back, because that is
 * the answer of a proxy, for example the login page of a public network.
 */
export async function request(address: string, options?: RequestInit): Promise<Response> {
  const reply = await requestPage(address, options);
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) throw new TypeError(`A page came from ${address}.`);
  return reply;
}
