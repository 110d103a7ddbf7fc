type Restore = () => void;

const restores: Restore[] = [];

/**
 * Changes a record of the demo data, such as a vendor or a coupon, as if the operator or the vendor did it. All markets
 * share this data, so the change is undone by `restoreDemoData()`.
 */
export function changeDemoData<T extends object>(record: T, changes: Partial<T>): void {
  const before = { ...record };
  restores.push(() => {
    for (const name of Object.keys(changes)) delete (record as Record<string, unknown>)[name];
    Object.assign(record, before);
  });
  Object.assign(record, changes);
}

export function restoreDemoData(): void {
  while (restores.length) restores.pop()!();
}
