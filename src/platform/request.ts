/**
 * The operator's server gets more time than other services, because some of its requests take long. Files get the most
 * time, because they can be large.
 */
export const timeoutsMs = { service: 20_000, operator: 45_000, file: 300_000 } as const;

export const fetchWithTimeout = (url: string, options?: RequestInit): Promise<Response> =>
  fetch(url, { signal: AbortSignal.timeout(timeoutsMs.service), ...options });

/** Returns a signal that aborts as soon as one of the others does. (Safari 17.0 has no `AbortSignal.any()`.) */
export function anySignal(...signals: AbortSignal[]): AbortSignal {
  const controller = new AbortController();
  for (const signal of signals) {
    const abort = () => controller.abort(signal.reason);
    if (signal.aborted) abort();
    else signal.addEventListener('abort', abort, { once: true });
  }
  return controller.signal;
}

/**
 * Requests data or a file. Throws if an HTML page comes back instead, for example the login page of a public Wi-Fi
 * network.
 */
export async function request(url: string, options?: RequestInit): Promise<Response> {
  const reply = await fetchWithTimeout(url, options);
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) throw new TypeError(`A page came from ${url}.`);
  return reply;
}
