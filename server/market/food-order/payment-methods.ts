import type { PaymentMethodModel } from '../../../src/records/food-order.ts';
import { say, type LanguageId, type Texts } from '../../texts.ts';
import type { Market } from '../market.ts';
import type { Customer } from '../account/customers.ts';
import { convert } from '../money.ts';

export interface PaymentMethod {
  name: string;
  /** "CC": paid online. */
  short: string;
  texts: Texts;
}

export const cash: PaymentMethod = {
  name: 'Payments.CashOnDelivery',
  short: 'COD',
  texts: ['Cash On Delivery (COD)', 'Efectivo a la entrega', 'الدفع عند الاستلام'],
};
export const online: PaymentMethod = {
  name: 'Payments.Online',
  short: 'CC',
  texts: ['Online payment', 'Pago en línea', 'الدفع عبر الإنترنت'],
};
export const wallet: PaymentMethod = {
  name: 'Payments.EWallet',
  short: 'EW',
  texts: ['Wallet', 'Monedero', 'المحفظة'],
};
const methods = [cash, online, wallet];

export const paymentMethod = (name: string | undefined) => methods.find((method) => method.name === name);

/** How a customer can pay for a food order. */
export function paymentMethods(
  { foodCarts, settings, walletPasswords, wallets }: Market,
  { currency, id }: Customer,
  language: LanguageId,
): PaymentMethodModel {
  const chosen = paymentMethod(foodCarts.of(id).paymentMethod) ?? cash;
  return {
    PaymentMethods: methods.map((method) => ({
      PaymentMethodSystemName: method.name,
      Name: say(method.texts, language),
      ShortName: method.short,
      Selected: method === chosen,
    })),
    EwalletPasswordEnabled: walletPasswords.isAsked(id),
    EwalletBalance: convert(wallets.free(id), currency),
    MaximumPayAmount: convert(settings.wallet.mostPerOrder, currency),
    MinimumOrderSubTotalAmount: convert(settings.wallet.smallestSubTotal, currency),
    DisplayRewardPoints: false,
    UseRewardPoints: false,
    RewardPointsBalance: 0,
    RewardPointsAmount: 0,
  };
}
