const pluralPattern = /\{0, plural,((?: \w+ \{[^{}]*\})+)\}/;

/**
 * Puts a number into a text and chooses singular or plural, as in "{0, plural, one {# point} other {# points}}". In a
 * text with a plain "{0}" it only inserts the number.
 */
export function withCount(text: string, count: number, language = document.documentElement.lang || 'en'): string {
  const form = new Intl.PluralRules(language).select(count);
  return text
    .replace(pluralPattern, (_found, forms: string) => {
      const matches = [...forms.matchAll(/(\w+) \{([^{}]*)\}/g)];
      const wordsByForm = Object.fromEntries(matches.map(([, name, words]) => [name, words]));
      return (wordsByForm[form] ?? wordsByForm['other'] ?? '#').replace('#', '{0}');
    })
    .replace('{0}', String(count));
}
