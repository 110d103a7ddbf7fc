/**
 * Types a function that draws things as a string, using a picture lookup that may return
 * undefined.
 */
export function portrait(
  drawing: { background: string; things: string[] },
  picture: (thing: string) => string | undefined,
): string;
