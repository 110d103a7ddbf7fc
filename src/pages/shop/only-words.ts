import { pattern, type SchemaPath } from '@angular/forms/signals';

/** Allows letters of any script, punctuation and spaces, but no digits and no symbols such as `<`. */
const wordsPattern = /^[\p{L}\p{M}\p{P}\s\u200c\u200d]*$/u;

export const allowOnlyWords = (path: SchemaPath<string>, message: string): void =>
  pattern(path, wordsPattern, { message });
