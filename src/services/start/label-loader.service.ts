import { Service, effect, inject, untracked } from '@angular/core';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { AppLanguageValues } from '../../utility/texts/app-language-values.ts';
import { ShellApi } from '../server/shell-api.ts';

/**
 * The texts of pages that can open before the labels are loaded. Each entry has the field of `AppVariables` with the
 * text, and the key of the label that replaces the text later.
 */
const earlyTexts = [
  ['NoInternet', 'Connection.NoInternet'],
  ['NoInternetMsg', 'Connection.NoInternet.Message'],
  ['Retry', 'Connection.Retry'],
  ['NoAccess', 'NoAccess'],
  ['CloseApp', 'CloseApp'],
] as const;

@Service()
export class LabelLoader {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly shellApi = inject(ShellApi);
  private readonly values = inject(AppVariables);

  private newestRequest?: Promise<boolean>;
  private markFirstRequestAsSent!: () => void;
  readonly firstRequestSent = new Promise<void>((resolve) => (this.markFirstRequestAsSent = resolve));

  constructor() {
    effect(() => {
      for (const [text, key] of earlyTexts)
        this.values[text] = this.labels.find(key) || untracked(() => this.values[text]);
    });
  }

  get hasStoredLabels(): boolean {
    const language = String(this.values.selectedLanguageId);
    return this.labels.labelNames.length > 0 && this.common.storedUnencrypted('fetchedLanguageId') === language;
  }

  /** Returns false if no labels could be loaded. */
  fetchLabels(): Promise<boolean> {
    const request: Promise<boolean> = this.load(() => this.newestRequest === request);
    this.newestRequest = request;
    this.markFirstRequestAsSent();
    return request;
  }

  /** If the language changes while the labels load, the older request returns the result of the newest one. */
  private async load(isNewest: () => boolean): Promise<boolean> {
    const language = String(this.values.selectedLanguageId);
    void this.labels.loadOwnLabels();
    const labels = await this.common.ask(this.shellApi.fetchLocaleResources(), 'r').catch(() => undefined);
    if (!isNewest()) return this.newestRequest!;
    if (!labels?.length) return false;
    this.common.keepLabels(labels);
    this.common.keepUnencrypted('fetchedLanguageId', language);
    await this.labels.loadOwnLabels(); // again, because the new labels can set another language code
    return true;
  }
}
