import { readFileSync, readdirSync } from 'node:fs';
import { labels as arabic } from '../../src/common/own-labels/ar.ts';
import { labels as english } from '../../src/common/own-labels/en.ts';
import { labels as spanish } from '../../src/common/own-labels/es.ts';
import type { LocaleResource } from '../../src/records/shell.ts';
import { inEachLanguage, languages, type LanguageId } from '../texts.ts';

const folder = new URL('./labels/', import.meta.url);

/** The operator's labels. Each row has the key and the text in each language, separated by tabs. */
const operatorRows = readdirSync(folder)
  .filter((file) => file.endsWith('.tsv'))
  .flatMap((file) => readFileSync(new URL(file, folder), 'utf8').trimEnd().split('\n'))
  .map((row) => row.split('\t'));

const operatorKeys = new Set(operatorRows.map(([key]) => key.toLowerCase()));
/** The operator's labels, and the application's own ones where the operator has none. */
const allRows = [
  ...operatorRows,
  ...(Object.keys(english) as (keyof typeof english)[])
    .filter((key) => !operatorKeys.has(key.toLowerCase()))
    .map((key) => [key, english[key], spanish[key], arabic[key]]),
];

const inLanguage = (rows: string[][], language: LanguageId): LocaleResource[] => {
  const column = languages.findIndex(({ Id }) => Id === language) + 1;
  return rows.map((row) => ({ key: row[0], value: row[column] }));
};

/** The labels that the operator's server sends to the application. */
export const operatorLabels = (language: LanguageId) => inLanguage(operatorRows, language);

export const labels = (language: LanguageId) => inLanguage(allRows, language);

const rowsByKey = new Map(allRows.map((row) => [row[0].toLowerCase(), row]));

export function labelText(key: string, language: LanguageId): string {
  const column = languages.findIndex(({ Id }) => Id === language) + 1;
  return rowsByKey.get(key.toLowerCase())?.[column] ?? key;
}

export const labelTexts = (key: string) => inEachLanguage((language) => labelText(key, language));
