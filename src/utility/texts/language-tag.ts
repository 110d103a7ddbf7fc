/** Browsers take a while before they can name their first language, so the likely ones stand here. */
const likely = { english: 'en', español: 'es', spanish: 'es', العربية: 'ar', arabic: 'ar' };

const letters = [...'abcdefghijklmnopqrstuvwxyz'];
const tag = /^[a-z]{2}(-[a-z]{4})?(-[a-z]{2})?$/i;

const namesIn = (language: string) => new Intl.DisplayNames(language, { type: 'language', fallback: 'none' });

/** How browsers call the language that an operator lists as "Español", "Spanish (Mexico)" or "es-MX". */
export function languageTag(name: string): string | undefined {
  if (tag.test(name)) return name;
  const written = name.toLowerCase();
  const found = Object.entries(likely).find(([known]) => written.includes(known));
  if (found) return found[1];
  const english = namesIn('en');
  return letters
    .flatMap((first) => letters.map((second) => first + second))
    .find((code) =>
      [english, namesIn(code)].some((names) => {
        const known = names.of(code)?.toLowerCase();
        return known && written.includes(known);
      }),
    );
}
