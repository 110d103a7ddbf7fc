import { Service, computed, inject, signal } from '@angular/core';
import type { OwnLabels } from '../../common/own-labels/en.ts';
import { deviceStore } from '../../platform/device-store.ts';
import type { LocaleResource } from '../../records/shell.ts';
import { AppVariables } from '../app-variables.ts';
import { loadInBackground, wait } from '../pages/load-code.ts';
import { parsed } from '../store/local-store.ts';
import { languageTag } from './language-tag.ts';

const ownLabels: Record<string, () => Promise<{ labels: OwnLabels }>> = {
  ar: () => import('../../common/own-labels/ar.ts'),
  en: () => import('../../common/own-labels/en.ts'),
  es: () => import('../../common/own-labels/es.ts'),
};

const storageKey = 'own labels';
/**
 * Identifies the labels of a language in this build. The build names its files after their content, so this URL changes
 * whenever a label does.
 */
const versionOf = (language: string) => `${language} ${import.meta.url}`;

const timeoutMs = 3000;

interface StoredLabels {
  version: string;
  labels: OwnLabels;
}

/** The labels in the chosen language. If the operator's dictionary lacks a label, the application's own one is used. */
@Service()
export class AppLanguageValues {
  private readonly variables = inject(AppVariables);

  private readonly operatorLabels = signal<LocaleResource[]>([]);
  private readonly operatorTexts = computed(() =>
    byKey(this.operatorLabels().map(({ key, value }) => [String(key), String(value ?? '')])),
  );
  private readonly ownTexts = signal(byKey([]));
  private ownLanguage?: string;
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
   * Loads the application's own labels in the chosen language, or in English if there are none. They are stored, because
   * loading them would delay the first screen of each later start. Resolves after three seconds at the latest.
   */
  loadOwnLabels(): Promise<unknown> {
    const code = this.tag.slice(0, 2).toLowerCase();
    const language = code in ownLabels ? code : 'en';
    if (language !== this.ownLanguage) {
      this.ownLanguage = language;
      const stored = parsed<StoredLabels>(deviceStore.read(storageKey));
      const isCurrent = stored?.version === versionOf(language);
      if (isCurrent) this.ownTexts.set(byKey(Object.entries(stored.labels)));
      this.loading = isCurrent ? undefined : this.load(language);
    }
    return Promise.race([this.loading, wait(timeoutMs)]);
  }

  private async load(language: string): Promise<void> {
    const { labels } = await loadInBackground(ownLabels[language]);
    if (language !== this.ownLanguage) return;
    this.ownTexts.set(byKey(Object.entries(labels)));
    const stored: StoredLabels = { version: versionOf(language), labels };
    deviceStore.write(storageKey, JSON.stringify(stored));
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
