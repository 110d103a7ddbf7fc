import { readFileSync, readdirSync } from 'node:fs';
import type { LocaleResource } from '../../src/records/shell.ts';
import { inEach, languages, type LanguageId } from '../texts.ts';

const folder = new URL('./labels/', import.meta.url);

/** Every label: its key, then its text in each language, with tabs between them. */
const rows = readdirSync(folder)
  .filter((file) => file.endsWith('.tsv'))
  .flatMap((file) => readFileSync(new URL(file, folder), 'utf8').trimEnd().split('\n'))
  .map((row) => row.split('\t'));

export function labels(language: LanguageId): LocaleResource[] {
  const column = languages.findIndex(({ Id }) => Id === language) + 1;
  return rows.map((row) => ({ key: row[0], value: row[column] }));
}

export function labelText(key: string, language: LanguageId): string {
  const column = languages.findIndex(({ Id }) => Id === language) + 1;
  return rows.find(([name]) => name.toLowerCase() === key.toLowerCase())?.[column] ?? key;
}

/** A label in all languages, for what the server says in the same words. */
export const labelTexts = (key: string) => inEach((language) => labelText(key, language));
