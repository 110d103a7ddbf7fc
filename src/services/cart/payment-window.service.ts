import { Service, inject } from '@angular/core';
import { deviceStore } from '../../platform/device-store.ts';
import { styleStatusBar } from '../../platform/device.ts';
import { openPaymentWindow } from '../../platform/payment-window.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Who pays, with the raw storage key under which the last status stands. */
const repeatKeys = { order: 'previousreqorderstatus', subscription: 'previousreqstatus' };
export type PaymentOwner = keyof typeof repeatKeys;

export interface PaymentEnd {
  /**
   * "failed" has been shown to the customer. "closed": the customer has closed the window, and whether anything was
   * paid is open. "none": there was no window, or another payment has taken its place.
   */
  word: 'success' | 'pending' | 'failed' | 'closed' | 'none';
  /** What the payment page has left, from the status word on. */
  fields: string[];
}

const noPayment: PaymentEnd = { word: 'none', fields: [] };
const pageKeys = ['reqstatus', 'prereqstatus'];
const lookEveryMs = 6000;

/** The payment provider's page in a window of its own, watched until the payment has ended. */
@Service()
export class PaymentWindowService {
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);
  private leave?: () => void;

  /** Tells the customer what comes, opens the page of a gateway text and gives the payment's end. */
  pay(gatewayText: string, owner: PaymentOwner): Promise<PaymentEnd> {
    this.values.isOnNormalOrder = owner === 'order';
    this.values.isOnSubscriptionOrder = owner === 'subscription';
    const { common } = this;
    const warning = common.getLanguageResoureString('Food.Delivery.Warning');
    return new Promise((resolve) => {
      // The window has to open within the tap on the button.
      const open = () => resolve(this.watch(this.address(gatewayText), repeatKeys[owner]));
      const isClosed = common.populateAlertForPaymentGateway('', warning, 'Common.OK', open);
      void isClosed.then(() => resolve(noPayment)); // a step back: after the button the window has the word
    });
  }

  private address(gatewayText: string): string {
    const page = encodeURI(`${this.values.BaseURL}/PaymentGateway/InitializeOnlinePayment?pgString=`);
    return page + encodeURI(gatewayText).replaceAll('+', '%2B');
  }

  private watch(address: string, repeatKey: string): Promise<PaymentEnd> {
    this.leave?.();
    deviceStore.remove(repeatKey);
    void styleStatusBar('#333');
    return new Promise((resolve) => {
      let timer: ReturnType<typeof setInterval> | undefined;
      const end = (payment: PaymentEnd) => {
        if (this.leave !== leave) return;
        this.leave = undefined;
        clearInterval(timer);
        removeEventListener('storage', look);
        void styleStatusBar('#FFFFFF');
        window?.close();
        resolve(payment);
      };
      const leave = () => end(noPayment);
      const look = async () => {
        const status = await window?.read('reqstatus').catch(() => undefined);
        if (status === undefined || deviceStore.read(repeatKey) === String(status)) return;
        deviceStore.write(repeatKey, String(status));
        if (status) end(this.read(status));
      };
      this.leave = leave;
      const window = openPaymentWindow(address, {
        loaded: () => {
          window?.forget(pageKeys);
          clearInterval(timer);
          timer = setInterval(look, lookEveryMs);
        },
        closed: () => void look().then(() => end({ word: 'closed', fields: [] })),
      });
      addEventListener('storage', look);
      if (window) return;
      this.common.showErrorToast(this.common.getLanguageResoureString('server.is.busy'));
      leave();
    });
  }

  /** Opens a status text. Whatever is neither paid nor pending is a failure with a reason, which shows. */
  private read(status: string): PaymentEnd {
    const fields = this.common.StringDecryption(status).split('|');
    const word = fields[0].toLowerCase();
    if (word === 'success' || word === 'pending') return { word, fields };
    this.common.showErrorToast(fields[2] || this.common.getLanguageResoureString('server.is.busy'));
    return { word: 'failed', fields };
  }
}
