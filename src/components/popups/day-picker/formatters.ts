const { DateTimeFormat } = Intl;
const formatters = new Map<string, Intl.DateTimeFormat>();

const ReusingDateTimeFormat = new Proxy(DateTimeFormat, {
  construct(_target, options: ConstructorParameters<typeof DateTimeFormat>) {
    const key = JSON.stringify(options);
    const formatter = formatters.get(key) ?? new DateTimeFormat(...options);
    formatters.set(key, formatter);
    return formatter;
  },
});

/**
 * Makes the kit's calendar faster. It creates a new date formatter for each day, about 250 at every tap, which takes
 * long on a slow phone. After this call the same formatter is used again for the same options.
 */
export function reuseFormatters(): void {
  Intl.DateTimeFormat = ReusingDateTimeFormat;
}
