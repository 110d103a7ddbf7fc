const letters = [...'abcdefghijklmnopqrstuvwxyz'];
const codes = ['en', 'es', 'ar', ...letters.flatMap((first) => letters.map((second) => first + second))];

const namesIn = (language: string) => new Intl.DisplayNames(language, { type: 'language', fallback: 'none' });

/** How browsers call the language that an operator lists as "Español", "Spanish (Mexico)" or "es-MX". */
export function languageTag(name: string): string | undefined {
  const english = namesIn('en');
  try {
    if (english.of(name)) return name;
  } catch {
    // a name, then
  }
  const written = name.toLowerCase();
  return codes.find((code) =>
    [english, namesIn(code)].some((names) => {
      const known = names.of(code)?.toLowerCase();
      return known && written.includes(known);
    }),
  );
}
