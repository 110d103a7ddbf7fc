/** The codes of common languages by name. They are found without `Intl.DisplayNames`, whose first call is slow. */
const commonLanguageCodes = { english: 'en', español: 'es', spanish: 'es', العربية: 'ar', arabic: 'ar' };

const letters = [...'abcdefghijklmnopqrstuvwxyz'];
const languageTagPattern = /^[a-z]{2}(-[a-z]{4})?(-[a-z]{2})?$/i;

const languageNamesIn = (language: string) => new Intl.DisplayNames(language, { type: 'language', fallback: 'none' });

/** Finds the language code for the name that the operator uses, such as "Español", "Spanish (Mexico)" or "es-MX". */
export function languageTag(name: string): string | undefined {
  if (languageTagPattern.test(name)) return name;
  const lowerCaseName = name.toLowerCase();
  const commonEntry = Object.entries(commonLanguageCodes).find(([commonName]) => lowerCaseName.includes(commonName));
  if (commonEntry) return commonEntry[1];
  const englishNames = languageNamesIn('en');
  return letters
    .flatMap((first) => letters.map((second) => first + second))
    .find((code) =>
      [englishNames, languageNamesIn(code)].some((names) => {
        const languageName = names.of(code)?.toLowerCase();
        return languageName && lowerCaseName.includes(languageName);
      }),
    );
}
