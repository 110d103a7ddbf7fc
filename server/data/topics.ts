import { readFileSync, readdirSync } from 'node:fs';
import { languages, type LanguageId } from '../texts.ts';

const folder = new URL('./life/topics/', import.meta.url);
const texts = new Map(readdirSync(folder).map((file) => [file, readFileSync(new URL(file, folder), 'utf8')]));

/** A text of the operator as HTML. It is in English if there is no translation. */
export function topic(name: string, language: LanguageId = 1): string | undefined {
  const { code } = languages[language - 1];
  return texts.get(`${name}.${code}.html`) ?? texts.get(`${name}.html`);
}
