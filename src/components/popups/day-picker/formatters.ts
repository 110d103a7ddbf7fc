const formatters = new Map<string, Intl.DateTimeFormat>();
let areReused = false;

/**
 * Makes Ionic's calendar faster, which creates about 250 date formatters at every tap. After this call,
 * `Intl.DateTimeFormat` returns an existing formatter if there is one with the same options. A formatter without a time
 * zone is always created, because it keeps the device's time zone, and that changes when the customer travels.
 */
export function reuseFormatters(): void {
  if (areReused) return;
  areReused = true;
  Intl.DateTimeFormat = new Proxy(Intl.DateTimeFormat, {
    construct(DateTimeFormat, options: ConstructorParameters<typeof Intl.DateTimeFormat>) {
      if (!options[1]?.timeZone) return new DateTimeFormat(...options);
      const key = JSON.stringify(options);
      const formatter = formatters.get(key) ?? new DateTimeFormat(...options);
      formatters.set(key, formatter);
      return formatter;
    },
  });
}
