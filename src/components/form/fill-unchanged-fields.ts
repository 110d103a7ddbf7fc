import type { FieldTree } from '@angular/forms/signals';

/** Fills the form with a loaded record, except for the fields that the customer has changed. */
export function fillUnchangedFields<Model extends object>(form: FieldTree<Model>, record: NoInfer<Model>): void {
  const fields = form as unknown as Iterable<[keyof Model, FieldTree<unknown>]>;
  for (const [name, field] of fields) if (!field().dirty()) field().value.set(record[name]);
}
