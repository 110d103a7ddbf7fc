import { Service, computed, signal } from '@angular/core';
import type { LocaleResource } from '../../records/shell.ts';

/** The label dictionary of the chosen language. */
@Service()
export class AppLanguageValues {
  private readonly names = signal<LocaleResource[]>([]);
  private readonly values = computed(() => {
    const values = new Map<string, string>();
    for (const { key, value } of this.names()) {
      const name = String(key).toLowerCase();
      if (!values.has(name)) values.set(name, value);
    }
    return values;
  });

  /** Replaced as a whole. Of keys that differ only in letter case the first one counts. */
  get labelNames(): LocaleResource[] {
    return this.names();
  }
  set labelNames(names: LocaleResource[]) {
    this.names.set(names);
  }

  /** The language of the labels, as browsers name it. */
  get tag(): string {
    return this.find('name.language') ?? 'en';
  }

  find(key: string): string | undefined {
    return this.values().get(key.toLowerCase());
  }
}
