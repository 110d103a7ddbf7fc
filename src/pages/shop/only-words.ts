import { pattern, type SchemaPath } from '@angular/forms/signals';

/** Words in any script, with what stands between them; no numbers and no markup. */
const words = /^[\p{L}\p{M}\p{P}\s\u200c\u200d]*$/u;

export const onlyWords = (path: SchemaPath<string>, message: string): void => pattern(path, words, { message });
