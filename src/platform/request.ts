/** Whoever waits longer won't get an answer. */
export const patience = 20_000;
/** The same for a file, which may be large, and the line slow. */
export const filePatience = 300_000;

/**
 * A request beside the server client. It ends after a while, whatever becomes of it. Nobody who is asked here answers with
 * a page: that is a machine on the way, such as one that wants a login for the network.
 */
export async function request(address: string, options?: RequestInit): Promise<Response> {
  const reply = await fetch(address, { signal: AbortSignal.timeout(patience), ...options });
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) throw new TypeError(`A page came from ${address}.`);
  return reply;
}
