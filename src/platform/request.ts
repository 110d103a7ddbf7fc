/**
 * Whoever waits longer won't get an answer: from a service that helps out, from the operator's server, which may be
 * doing what was asked, or for a file, which may be large, and the line slow.
 */
export const timeoutsMs = { service: 20_000, operator: 45_000, file: 300_000 } as const;

/** A page of the site, or whatever else answers there. The request ends after a while, whatever becomes of it. */
export const requestPage = (address: string, options?: RequestInit): Promise<Response> =>
  fetch(address, { signal: AbortSignal.timeout(timeoutsMs.service), ...options });

/**
 * A request beside the server client. What is asked for here is no page: one comes from a machine on the way, such as one
 * that wants a login for the network.
 */
export async function request(address: string, options?: RequestInit): Promise<Response> {
  const reply = await requestPage(address, options);
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) throw new TypeError(`A page came from ${address}.`);
  return reply;
}
