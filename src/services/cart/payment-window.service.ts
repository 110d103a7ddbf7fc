import { Service, inject } from '@angular/core';
import { deviceStore } from '../../platform/device-store.ts';
import { isOnDevice, styleStatusBar } from '../../platform/device.ts';
import { openPaymentWindow } from '../../platform/payment-window.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** For each kind of purchase, the storage key of the payment status that was read last. */
const lastStatusKeys = { order: 'previousreqorderstatus', subscription: 'previousreqstatus' };
export type PaymentPurpose = keyof typeof lastStatusKeys;

export interface PaymentResult {
  /**
   * "failed": nothing was ordered. "closed": the customer closed the window, and it isn't known yet whether the payment
   * has succeeded. "none": no window opened, or another payment replaced this one.
   */
  state: 'success' | 'pending' | 'failed' | 'closed' | 'none';
  /** Why the payment has failed. Pass it to `showFailure`. */
  failure?: unknown;
  /** The parts of the payment page's status text, beginning with the status word. Empty for "closed" and "none". */
  fields: string[];
}

const noPayment: PaymentResult = { state: 'none', fields: [] };
const paymentPageStatusKeys = ['reqstatus', 'prereqstatus'];
const checkIntervalMs = 6000;

@Service()
export class PaymentWindowService {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  private stopWatching?: () => void;

  /** Shows an alert whose button opens the payment page. Resolves with the result of the payment. */
  pay(gatewayText: string, purpose: PaymentPurpose): Promise<PaymentResult> {
    this.values.isOnNormalOrder = purpose === 'order';
    this.values.isOnSubscriptionOrder = purpose === 'subscription';
    const { common } = this;
    const warning = common.getLanguageResoureString('Food.Delivery.Warning');
    return new Promise((resolve) => {
      // Browsers open a window only while they handle a tap, so the button's handler has to open it.
      const openPage = () => resolve(this.openPaymentPage(this.paymentUrl(gatewayText), lastStatusKeys[purpose]));
      const alertClosed = common.populateAlertForPaymentGateway('', warning, 'Common.OK', openPage);
      // If the customer closes the alert without the button, nothing is paid. After a tap on the button, this call of
      // `resolve` has no effect, because `openPage` has called it first.
      void alertClosed.then(() => resolve(noPayment));
    });
  }

  private paymentUrl(gatewayText: string): string {
    const pageUrl = encodeURI(`${this.values.BaseURL}/PaymentGateway/InitializeOnlinePayment?pgString=`);
    return pageUrl + encodeURI(gatewayText).replaceAll('+', '%2B');
  }

  private openPaymentPage(url: string, lastStatusKey: string): Promise<PaymentResult> {
    this.stopWatching?.();
    deviceStore.remove(lastStatusKey);
    void styleStatusBar('#333');
    return new Promise((resolve) => {
      let timer: ReturnType<typeof setInterval> | undefined;
      const finish = (result: PaymentResult) => {
        if (this.stopWatching !== stop) return;
        this.stopWatching = undefined;
        clearInterval(timer);
        removeEventListener('storage', checkStatus);
        void styleStatusBar('#FFFFFF');
        paymentWindow?.close();
        resolve(result);
      };
      const stop = () => finish(noPayment);
      const checkStatus = async () => {
        const status = await paymentWindow?.read('reqstatus').catch(() => undefined);
        if (status === undefined || deviceStore.read(lastStatusKey) === String(status)) return;
        deviceStore.write(lastStatusKey, String(status));
        if (status) finish(this.readResult(status));
      };
      this.stopWatching = stop;
      const paymentWindow = openPaymentWindow(url, {
        onLoaded: () => {
          paymentWindow?.removeFromStorage(paymentPageStatusKeys);
          clearInterval(timer);
          timer = setInterval(checkStatus, checkIntervalMs);
        },
        onClosed: () => void checkStatus().then(() => finish({ state: 'closed', fields: [] })),
      });
      addEventListener('storage', checkStatus);
      if (paymentWindow) return;
      // A browser that refuses the window is explained by `openPaymentWindow`.
      if (isOnDevice()) this.common.showErrorToast(this.common.getLanguageResoureString('server.is.busy'));
      stop();
    });
  }

  private readResult(status: string): PaymentResult {
    const fields = this.common.StringDecryption(status).split('|');
    const state = fields[0].toLowerCase();
    if (state === 'success' || state === 'pending') return { state, fields };
    return { state: 'failed', failure: fields[2], fields };
  }
}
