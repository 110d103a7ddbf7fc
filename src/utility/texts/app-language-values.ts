import { Service, computed, inject, signal } from '@angular/core';
import { localstorageKeys } from '../../common/app-constant.ts';
import type { OwnLabels } from '../../common/own-labels/en.ts';
import { deviceStore } from '../../platform/device-store.ts';
import type { LocaleResource } from '../../records/shell.ts';
import { AppVariables } from '../app-variables.ts';
import { loadInBackground, wait } from '../pages/load-code.ts';
import { parseJson } from '../store/local-store.ts';
import { languageTag } from './language-tag.ts';

const ownLabelFiles: Record<string, () => Promise<{ labels: OwnLabels }>> = {
  ar: () => import('../../common/own-labels/ar.ts'),
  en: () => import('../../common/own-labels/en.ts'),
  es: () => import('../../common/own-labels/es.ts'),
};

/** Identifies the labels of a language in this build: if a label changes, the build gives this file another URL. */
const labelsVersion = (language: string) => `${language} ${import.meta.url}`;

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
    mapByKey(this.operatorLabels().map(({ key, value }) => [String(key), String(value ?? '')])),
  );
  private readonly ownTexts = signal(mapByKey([]));
  private ownLabelsLanguage?: string;
  private loading?: Promise<void>;

  /**
   * The operator's labels. Replace the whole list to change it. If keys differ only in upper and lower case, the first
   * one counts.
   */
  get labelNames(): LocaleResource[] {
    return this.operatorLabels();
  }
  set labelNames(labels: LocaleResource[]) {
    this.operatorLabels.set(labels);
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
   * The code of the chosen language, such as "en". The operator can set it in the label "name.language". Otherwise the
   * application finds it by the language's name.
   */
  get tag(): string {
    return this.languageTag();
  }

  find(key: string): string | undefined {
    const name = String(key).toLowerCase(); // some servers send numbers as keys
    return this.operatorTexts().get(name) ?? this.ownTexts().get(name);
  }

  /**
   * Loads the application's own labels in the chosen language, or in English if there are none. The device stores them,
   * so that later starts don't have to wait for them. Resolves after three seconds at the latest.
   */
  loadOwnLabels(): Promise<unknown> {
    const languageCode = this.tag.slice(0, 2).toLowerCase();
    const language = languageCode in ownLabelFiles ? languageCode : 'en';
    if (language !== this.ownLabelsLanguage) {
      this.ownLabelsLanguage = language;
      const stored = parseJson<StoredLabels>(deviceStore.read(this.storageKey));
      const isCurrent = stored?.version === labelsVersion(language);
      if (isCurrent) this.ownTexts.set(mapByKey(Object.entries(stored.labels)));
      this.loading = isCurrent ? undefined : this.downloadOwnLabels(language);
    }
    return Promise.race([this.loading, wait(timeoutMs)]);
  }

  private get storageKey(): string {
    return this.variables.appIdToUse + localstorageKeys.ownLabels;
  }

  private async downloadOwnLabels(language: string): Promise<void> {
    const { labels } = await loadInBackground(ownLabelFiles[language]);
    if (language !== this.ownLabelsLanguage) return;
    this.ownTexts.set(mapByKey(Object.entries(labels)));
    const stored: StoredLabels = { version: labelsVersion(language), labels };
    deviceStore.write(this.storageKey, JSON.stringify(stored));
  }
}

function mapByKey(labels: [key: string, text: string][]): Map<string, string> {
  const texts = new Map<string, string>();
  for (const [key, text] of labels) {
    const name = key.toLowerCase();
    if (!texts.has(name)) texts.set(name, text);
  }
  return texts;
}
