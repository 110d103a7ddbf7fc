/**
 * Types a function that turns a kind and a drawing into a string; `write`, if given, receives
 * text, size, weight and position.
 */
export function stillLife(
  kind: string,
  drawing: {
    things: string[];
    background: string;
    title?: string;
    line?: string;
    rtl?: boolean;
    write?: (text: string, size: number, weight: number, x: number, y: number) => string;
  },
  picture: (thing: string) => string | undefined,
): string;
