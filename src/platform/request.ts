/** Whoever waits longer won't get an answer. */
export const patience = 20_000;
/** The same for a file, which may be large, and the line slow. */
export const filePatience = 300_000;

/** A request beside the server client. It ends after a while, whatever becomes of it. */
export const request = (address: string, options?: RequestInit): Promise<Response> =>
  fetch(address, { signal: AbortSignal.timeout(patience), ...options });
