import { pattern, type SchemaPath } from '@angular/forms/signals';

/** Letters of any script, punctuation and spaces, but no digits and no HTML. */
const words = /^[\p{L}\p{M}\p{P}\s\u200c\u200d]*$/u;

export const onlyWords = (path: SchemaPath<string>, message: string): void => pattern(path, words, { message });
