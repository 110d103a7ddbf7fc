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
const englishLabels: Load = () => import('../../common/own-labels/en.ts');

const timeoutMs = 3000;

/** The labels in the chosen language. If the operator's dictionary lacks a label, the application's own one is used. */
@Service()
export class AppLanguageValues {
  private readonly variables = inject(AppVariables);

  private readonly operatorLabels = signal<LocaleResource[]>([]);
  private readonly operatorTexts = computed(() =>
    byKey(this.operatorLabels().map(({ key, value }) => [String(key), String(value ?? '')])),
  );
  private readonly ownTexts = signal(byKey([]));
  private lastLoad?: Load;
  private loading?: Promise<void>;

  /**
   * The operator's labels. Replace the whole list to change it. If keys differ only in upper and lower case, the first
   * one counts.
   */
  get labelNames(): LocaleResource[] {
    return this.operatorLabels();
  }
  set labelNames(names: LocaleResource[]) {
    this.operatorLabels.set(names);
  }

  /** The chosen language, or the operator's first one if none is chosen. */
  readonly language = computed(() => {
    const { availableLanguages: all, selectedLanguageId } = this.variables;
    return all?.find(({ Id }) => Id === selectedLanguageId) ?? all?.[0];
  });
  private readonly languageTag = computed(
    () => languageTag(this.operatorTexts().get('name.language') || this.language()?.Name || 'en') ?? 'en',
  );

  /**
   * The code of the chosen language, such as "en". If its name is unusual, the operator can set the code in the label
   * "name.language".
   */
  get tag(): string {
    return this.languageTag();
  }

  find(key: string): string | undefined {
    const name = String(key).toLowerCase(); // some servers send numbers as keys
    return this.operatorTexts().get(name) ?? this.ownTexts().get(name);
  }

  /**
   * Loads the application's own labels in the chosen language, or in English if there are none. Resolves after three
   * seconds at the latest.
   */
  loadOwnLabels(): Promise<unknown> {
    const load = ownLabels[this.tag.slice(0, 2).toLowerCase()] ?? englishLabels;
    if (load !== this.lastLoad) {
      this.lastLoad = load;
      this.loading = loadInBackground(load).then(({ labels }) => {
        if (load === this.lastLoad) this.ownTexts.set(byKey(Object.entries(labels)));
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
