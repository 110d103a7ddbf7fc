import { Service, computed, inject, signal } from '@angular/core';
import type { OwnLabels } from '../../common/own-labels/en.ts';
import type { LocaleResource } from '../../records/shell.ts';
import { AppVariables } from '../app-variables.ts';
import { loadInBackground, wait } from '../pages/load-code.ts';
import { languageTag } from './language-tag.ts';

type Load = () => Promise<{ labels: OwnLabels }>;

const ownLabels: Partial<Record<string, Load>> = {
  ar: () => import('../../common/own-labels/ar.ts'),
  es: () => import('../../common/own-labels/es.ts'),
};
const inEnglish: Load = () => import('../../common/own-labels/en.ts');

const timeoutMs = 3000;

/** The label dictionary of the chosen language: the operator's, and for what it lacks the application's own labels. */
@Service()
export class AppLanguageValues {
  private readonly variables = inject(AppVariables);

  private readonly names = signal<LocaleResource[]>([]);
  private readonly values = computed(() =>
    byKey(this.names().map(({ key, value }) => [String(key), String(value ?? '')])),
  );
  private readonly own = signal(byKey([]));
  private loadOwn?: Load;
  private loading?: Promise<void>;

  /** Replaced as a whole. Of keys that differ only in letter case the first one counts. */
  get labelNames(): LocaleResource[] {
    return this.names();
  }
  set labelNames(names: LocaleResource[]) {
    this.names.set(names);
  }

  /** The chosen language, as the operator lists it. */
  readonly language = computed(() => {
    const { availableLanguages: all, selectedLanguageId } = this.variables;
    return all?.find(({ Id }) => Id === selectedLanguageId) ?? all?.[0];
  });
  private readonly languageTag = computed(
    () => languageTag(this.values().get('name.language') || this.language()?.Name || 'en') ?? 'en',
  );

  /** The chosen language, as browsers name it. An operator who lists it under an unusual name can say it in a label. */
  get tag(): string {
    return this.languageTag();
  }

  find(key: string): string | undefined {
    const name = String(key).toLowerCase(); // servers send numbers, too
    return this.values().get(name) ?? this.own().get(name);
  }

  /** Loads the application's own labels in the present language. Where they don't come, nobody waits for long. */
  complete(): Promise<unknown> {
    const load = ownLabels[this.tag.slice(0, 2).toLowerCase()] ?? inEnglish;
    if (load !== this.loadOwn) {
      this.loadOwn = load;
      this.loading = loadInBackground(load).then(({ labels }) => {
        if (load === this.loadOwn) this.own.set(byKey(Object.entries(labels)));
      });
    }
    return Promise.race([this.loading, wait(timeoutMs)]);
  }
}

function byKey(labels: [key: string, text: string][]): Map<string, string> {
  const texts = new Map<string, string>();
  for (const [key, text] of labels) {
    const name = key.toLowerCase();
    if (!texts.has(name)) texts.set(name, text);
  }
  return texts;
}
