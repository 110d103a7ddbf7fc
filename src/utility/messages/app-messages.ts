import { inject } from '@angular/core';
import {
  failureTexts,
  isHandled,
  isConnectionError,
  isMissingCode,
  isRefusal,
  joinSentences,
} from '../asking/failures.ts';
import { Openings } from '../pages/openings.ts';
import { Overlays } from '../pages/overlays.ts';
import { LocalPreference } from '../store/local-preference.ts';
import { Dialogs } from './dialogs.ts';
import { messages } from './messages.ts';

interface FailureTextOptions {
  firstLists?: readonly string[];
  fallbackLabel?: string;
}

/** What the application says by itself: messages at the foot of the page, reasons of a failure, alerts, loaders. */
export abstract class AppMessages extends LocalPreference {
  private readonly dialogs = inject(Dialogs);
  private readonly openings = inject(Openings);
  private readonly overlays = inject(Overlays);

  /** The label's text, or the empty text. Placeholders are the caller's. */
  getLanguageResoureString(key: string): string {
    return this.labels.find(key) ?? '';
  }

  showSuccessToast(text: string): void {
    this.showToast(text, 'success', 'checkmark-circle');
  }

  showErrorToast(text: string): void {
    this.showToast(text, 'error', 'warning');
  }

  showWarningToast(text: string): void {
    this.showToast(text, 'warning', 'warning');
  }

  showInformativeToast(text: string): void {
    this.showToast(text, 'info', 'information-circle');
  }

  /**
   * What to tell the customer about a failure; empty when the sign-in page already says it. `first` names lists of the
   * failure that matter most, `otherwise` the label for one without words.
   */
  failureText(failure: unknown, { firstLists = [], fallbackLabel }: FailureTextOptions = {}): string {
    if (isHandled(failure)) return '';
    const words = joinSentences(failureTexts(failure, firstLists));
    if (words || (!fallbackLabel && isConnectionError(failure))) return words || this.values.NoInternetMsg;
    return this.getLanguageResoureString(fallbackLabel ?? 'server.is.busy');
  }

  showFailure(failure: unknown, words?: FailureTextOptions): void {
    if (isMissingCode(failure))
      void Promise.reject(failure); // who listens for these finds out why
    else this.showErrorToast(this.failureText(failure, words));
  }

  /** The same, but a refusal stands in an alert until it is read. */
  alertFailure(failure: unknown, words?: FailureTextOptions): void {
    const reason = isRefusal(failure) && this.failureText(failure);
    if (reason) this.populateAlert('Error', reason);
    else this.showFailure(failure, words);
  }

  /** For what a page can do without: a refusal is worth a word, a lost connection is no news. */
  showRefusal(failure: unknown): void {
    if (isRefusal(failure)) this.showFailure(failure);
  }

  /** Nothing shows for an empty text. Texts that are written in the code are labels, too. */
  private showToast(message: string, kind: string, icon: string): void {
    const text = message && (this.labels.find(message) ?? message); // the server may leave out a text
    if (!text) return;
    const number = ++messages.count;
    void this.overlays
      .get((all) => all.Toasts)
      .then(
        (toasts) => toasts.show(text, kind, icon, number),
        () => alert(text), // nothing else can be loaded just now
      );
  }

  /** A step back closes it. The signal then tells whoever waits that the customer no longer does. */
  showLoading(message = ''): AbortSignal {
    const opening = this.openings.begin();
    void this.overlays.get((all) => all.Loaders).then((loaders) => loaders.show(message, opening));
    return opening.signal;
  }

  hideLoading(): void {
    void this.overlays.get((all) => all.Loaders).then((loaders) => loaders.hide());
  }

  /** The texts of the buttons are labels, whatever the arguments say; an empty cancel key leaves OK alone. */
  populateAlert(
    header = '',
    message = '',
    _okText = 'common.ok',
    okAction?: () => void,
    cancelKey = 'Common.Cancel',
    cancelAction?: () => void,
  ): void {
    const buttons = [{ text: this.getLanguageResoureString('Common.OK'), handler: () => okAction?.() }];
    if (cancelKey) {
      buttons.unshift({ text: this.getLanguageResoureString('Common.Cancel'), handler: () => cancelAction?.() });
    }
    void this.dialogs.ask({ header, message, buttons });
  }

  /** Ends when the alert is closed, by its button or by a step back. */
  async populateAlertForPaymentGateway(header = '', message = '', _okText = 'common.ok', okAction?: () => void) {
    const ok = { text: this.getLanguageResoureString('Common.OK'), handler: () => okAction?.() };
    await this.dialogs.ask({ header, message, backdropDismiss: false, buttons: [ok] });
  }

  dowloadComplete(header = '', message = ''): void {
    void this.dialogs.ask({ header, message, buttons: [this.labels.find('Okay') ?? 'Okay'] });
  }
}
