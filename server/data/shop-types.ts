/*
 * Translates the shop types into each language once, when the module loads, and answers later
 * calls from these rows. `shopTypes` returns reduced copies for clients, while `orderRules` hands
 * out the shared row itself.
 */
import { readFileSync } from 'node:fs';
import type { ShopType } from '../../src/records/shell.ts';
import { languages, type LanguageId } from '../texts.ts';
import rows from './vendors/shop-types.json' with { type: 'json' };

type Row = (typeof rows)[number];

/** The texts of the shop types in all languages, by the English text. */
const texts = new Map(
  readFileSync(new URL('./vendors/shop-types.tsv', import.meta.url), 'utf8')
    .trimEnd()
    .split('\n')
    .map((line) => line.split('\t'))
    .map((line) => [line[0], line]),
);

/**
 * Looks up each value as a string, so the number 3 is searched as "3". Without a match the
 * original value stays, with its type.
 */
function inLanguage(row: Row, language: LanguageId): Row {
  // Language 1 reads column 0, the English text; language 2 reads column 1.
  const translated = Object.entries(row).map(([name, value]) => [
    name,
    texts.get(String(value))?.[language - 1] ?? value,
  ]);
  return Object.fromEntries(translated) as Row;
}

const rowsByLanguage = new Map(languages.map(({ Id }) => [Id, rows.map((row) => inLanguage(row, Id))]));

export function shopTypes(language: LanguageId): ShopType[] {
  // The language must be one of `languages`, because `!` checks nothing at run time.
  return rowsByLanguage.get(language)!.map(({ picture: _picture, background: _background, ...shopType }) => {
    return { ...shopType, FileUrl: `pictures/shop-type/${shopType.Id}.webp` };
  });
}

/** The settings of a shop type for its orders, including cashback. */
export const orderRules = (shopType: number, language: LanguageId = 1): Readonly<Row> =>
  rowsByLanguage.get(language)!.find(({ Id }) => Id === shopType)!;
