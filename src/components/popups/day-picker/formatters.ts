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
 * Makes the kit's calendar faster. It creates a new date formatter for each day, about 250 at every tap, which takes
 * long on a slow phone. After this call the same formatter is used again for the same options.
 */
export function reuseFormatters(): void {
  Intl.DateTimeFormat = reusing;
}
