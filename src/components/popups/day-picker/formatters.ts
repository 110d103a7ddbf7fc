const { DateTimeFormat } = Intl;
const made = new Map<string, Intl.DateTimeFormat>();

const reusing = new Proxy(DateTimeFormat, {
  construct(_target, given: ConstructorParameters<typeof DateTimeFormat>) {
    const form = JSON.stringify(given);
    const formatter = made.get(form) ?? new DateTimeFormat(...given);
    made.set(form, formatter);
    return formatter;
  },
});

/**
 * The kit's calendar makes a new formatter for each day that it writes, some 250 at every tap: on a slow phone that is
 * what a tap waits for. From here on those for the same form are the same.
 */
export function reuseFormatters(): void {
  Intl.DateTimeFormat = reusing;
}
