export function stillLife(
  kind: string,
  drawing: {
    things: string[];
    ground: string;
    title?: string;
    line?: string;
    rtl?: boolean;
    write?: (text: string, size: number, weight: number, x: number, y: number) => string;
  },
  picture: (thing: string) => string | undefined,
): string;
