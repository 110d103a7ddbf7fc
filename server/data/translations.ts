import { readFileSync } from 'node:fs';
import { inEachLanguage, languages, sameInAllLanguages, translate, type LanguageId, type Texts } from '../texts.ts';

/**
 * The texts of the demo data in each language: names of categories and services, banners, and remarks such as
 * "Order {0}". The longer of two similar remarks comes first.
 */
const rows = readFileSync(new URL('./translations.tsv', import.meta.url), 'utf8')
  .trimEnd()
  .split('\n')
  .map((row) => row.split('\t') as unknown as Texts);

const textsByEnglish = new Map(rows.map((texts) => [texts[0], texts]));
const patterns = rows
  .filter(([english]) => english.includes('{0}'))
  .map((texts) => ({ texts, pattern: new RegExp(`^${texts[0].replaceAll(/\{\d\}/g, '(.+)')}$`) }));

/** Translates a text of the demo data. A text without a translation is the same in all languages. */
export function demoTexts(english: string): Texts {
  const texts = textsByEnglish.get(english);
  if (texts) return texts;
  for (const { pattern, texts: remark } of patterns) {
    const values = pattern.exec(english)?.slice(1);
    if (values)
      return inEachLanguage((language) =>
        translate(remark, language, ...values.map((value) => demoText(value, language))),
      );
  }
  return sameInAllLanguages(english);
}

export const demoText = (english: string, language: LanguageId) => demoTexts(english)[language - 1];

/** The path of a banner's picture, which contains the banner's text. English has no language code in the path. */
export function bannerPath(id: number, language: LanguageId): string {
  const code = languages[language - 1].code;
  return `pictures/banner/${id}${code === 'en' ? '' : `-${code}`}.webp`;
}
