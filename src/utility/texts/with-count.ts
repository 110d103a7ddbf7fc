const places = /\{0, plural,((?: \w+ \{[^{}]*\})+)\}/;

/**
 * A text with a number in it, and the words that go with it: "{0, plural, one {# point} other {# points}}". A plain "{0}"
 * takes the number alone.
 */
export function withCount(text: string, count: number, language = document.documentElement.lang || 'en'): string {
  const form = new Intl.PluralRules(language).select(count);
  return text
    .replace(places, (_found, forms: string) => {
      const words = Object.fromEntries([...forms.matchAll(/(\w+) \{([^{}]*)\}/g)].map(([, name, own]) => [name, own]));
      return (words[form] ?? words['other'] ?? '#').replace('#', '{0}');
    })
    .replace('{0}', String(count));
}
