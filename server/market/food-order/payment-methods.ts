import type { PaymentMethodModel } from '../../../src/records/food-order.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { fromDollars } from '../money.ts';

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
export const cheque: PaymentMethod = {
  name: 'Payments.CheckMoneyOrder',
  short: 'CHQ',
  texts: ['Cheque', 'Cheque', 'شيك'],
};
/** What came back for returned goods lies in the wallet, too. */
const creditNotes: PaymentMethod = {
  name: 'Payments.CreditNoteWallet',
  short: 'CN',
  texts: ['Credit notes', 'Notas de crédito', 'إشعارات دائنة'],
};
const forFood = [cash, online, wallet];
export const forGoods = [cash, wallet, creditNotes, cheque];

/** Both take from one balance. */
export const isFromWallet = (method: PaymentMethod | undefined) => method === wallet || method === creditNotes;

export const paymentMethod = (name: string | undefined, offered: readonly PaymentMethod[] = forFood) =>
  offered.find((method) => method.name === name);

/** The name of any method, as it is read. */
export function methodText(name: string, language: LanguageId): string {
  const method = paymentMethod(name, [...forFood, ...forGoods]);
  return method ? translate(method.texts, language) : name;
}

/** How a customer can pay for an order; the method that was `chosen` is marked. */
export function paymentMethods(
  { settings, walletPasswords, wallets }: Market,
  { currency, id }: Customer,
  language: LanguageId,
  chosen: string | undefined,
  offered: readonly PaymentMethod[] = forFood,
): PaymentMethodModel {
  const selected = paymentMethod(chosen, offered) ?? cash;
  return {
    PaymentMethods: offered.map((method) => ({
      PaymentMethodSystemName: method.name,
      Name: translate(method.texts, language),
      ShortName: method.short,
      Selected: method === selected,
    })),
    EwalletPasswordEnabled: walletPasswords.isAsked(id),
    EwalletBalance: fromDollars(wallets.free(id), currency),
    MaximumPayAmount: fromDollars(settings.wallet.mostPerOrder, currency),
    MinimumOrderSubTotalAmount: fromDollars(settings.wallet.smallestSubTotal, currency),
    DisplayRewardPoints: false,
    UseRewardPoints: false,
    RewardPointsBalance: 0,
    RewardPointsAmount: 0,
  };
}
