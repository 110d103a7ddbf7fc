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
 * Makes Ionic's calendar faster, which creates about 250 date formatters at every tap. After this call,
 * `Intl.DateTimeFormat` returns an existing formatter if there is one with the same options.
 */
export function reuseFormatters(): void {
  Intl.DateTimeFormat = ReusingDateTimeFormat;
}
