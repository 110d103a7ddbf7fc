import { inject } from '@angular/core';
import {
  failureTexts,
  isHandled,
  isConnectionError,
  isCodeNotLoaded,
  isRefusal,
  joinSentences,
} from '../asking/failures.ts';
import { PendingOverlays } from '../pages/pending-overlays.ts';
import { Overlays } from '../pages/overlays.ts';
import { LocalPreference } from '../store/local-preference.ts';
import { Dialogs } from './dialogs.ts';
import { messages } from './messages.ts';

interface FailureTextOptions {
  firstListNames?: readonly string[];
  fallbackLabel?: string;
}

export abstract class AppMessages extends LocalPreference {
  private readonly dialogs = inject(Dialogs);
  private readonly pendingOverlays = inject(PendingOverlays);
  private readonly overlays = inject(Overlays);

  /** The text of a label; empty if the label is missing. The caller replaces placeholders such as "{0}". */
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
   * The text that tells the customer about a failure; empty if they already know about it. A failure can contain
   * several lists of texts, such as "Product" and "LoginError": those named in `firstListNames` come first. Without any
   * text, the label `fallbackLabel` is used, or else a general text.
   */
  failureText(failure: unknown, options: FailureTextOptions = {}): string {
    const { fallbackLabel } = options;
    if (isHandled(failure)) return '';
    const text = joinSentences(failureTexts(failure, options.firstListNames));
    if (text || (!fallbackLabel && isConnectionError(failure))) return text || this.values.NoInternetMsg;
    return this.getLanguageResoureString(fallbackLabel ?? 'server.is.busy');
  }

  showFailure(failure: unknown, options?: FailureTextOptions): void {
    if (isCodeNotLoaded(failure))
      void Promise.reject(failure); // `missing-code.ts` listens for unhandled rejections, and shows the reason
    else this.showErrorToast(this.failureText(failure, options));
  }

  /** Does the same as `showFailure`, but shows a refusal in an alert that stays until the customer closes it. */
  alertFailure(failure: unknown, options?: FailureTextOptions): void {
    const reason = isRefusal(failure) && this.failureText(failure);
    if (reason) this.populateAlert('Error', reason);
    else this.showFailure(failure, options);
  }

  /** Shows a failure only if the server has refused the request. Use it for data that a page can do without. */
  showRefusal(failure: unknown): void {
    if (isRefusal(failure)) this.showFailure(failure);
  }

  /** Shows `message`, which is a text or the key of a label. If it is empty, nothing is shown. */
  private showToast(message: string, kind: string, icon: string): void {
    const text = message && (this.labels.find(message) ?? message); // `message` can be undefined: servers may omit it
    if (!text) return;
    const messageNumber = ++messages.count;
    void this.overlays
      .get((all) => all.Toasts)
      .then(
        (toasts) => toasts.show(text, kind, icon, messageNumber),
        () => alert(text), // the code for messages could not be loaded
      );
  }

  /** Shows a spinner. A step back closes it and aborts the returned signal, so that the waiting code can stop. */
  showLoading(message = ''): AbortSignal {
    const opening = this.pendingOverlays.beginOpening();
    void this.overlays.get((all) => all.Loaders).then((loaders) => loaders.show(message, opening));
    return opening.signal;
  }

  hideLoading(): void {
    void this.overlays.get((all) => all.Loaders).then((loaders) => loaders.hide());
  }

  /**
   * Shows an alert with "OK" and "Cancel". The buttons always have these texts: `_okText` is ignored, and an empty
   * `cancelKey` leaves out "Cancel".
   */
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

  /** Shows an alert, and resolves when it is closed by its button or by a step back. */
  async populateAlertForPaymentGateway(header = '', message = '', _okText = 'common.ok', okAction?: () => void) {
    const ok = { text: this.getLanguageResoureString('Common.OK'), handler: () => okAction?.() };
    await this.dialogs.ask({ header, message, backdropDismiss: false, buttons: [ok] });
  }

  dowloadComplete(header = '', message = ''): void {
    void this.dialogs.ask({ header, message, buttons: [this.labels.find('Okay') ?? 'Okay'] });
  }
}
