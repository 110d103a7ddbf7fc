export function portrait(
  drawing: { ground: string; things: string[] },
  picture: (thing: string) => string | undefined,
): string;
