/*
 * Defines the payment methods and which of them food orders and goods orders offer, and prepares
 * the choice for display. Methods are shared objects: the lists refer to the same ones, so `isOff`
 * applies wherever a method is offered.
 */
import type { PaymentMethodModel } from '../../../src/records/food-order.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { fromDollars } from '../money.ts';

export interface PaymentMethod {
  name: string;
  shortName: string;
  texts: Texts;
  /** True if the operator has switched this method off. */
  isOff?: boolean;
}

/**
 * Orders store the `name`, and the demo orders compare it with literal text, so changing it here
 * alone would break the match.
 */
export const cash: PaymentMethod = {
  name: 'Payments.CashOnDelivery',
  shortName: 'COD',
  texts: ['Cash On Delivery (COD)', 'Efectivo a la entrega', 'الدفع عند الاستلام'],
};
export const online: PaymentMethod = {
  name: 'Payments.Online',
  shortName: 'CC',
  texts: ['Online payment', 'Pago en línea', 'الدفع عبر الإنترنت'],
};
export const wallet: PaymentMethod = {
  name: 'Payments.EWallet',
  shortName: 'EW',
  texts: ['Wallet', 'Monedero', 'المحفظة'],
};
export const cheque: PaymentMethod = {
  name: 'Payments.CheckMoneyOrder',
  shortName: 'CHQ',
  texts: ['Cheque', 'Cheque', 'شيك'],
};
/** Credit for returned goods. It is part of the wallet's balance. */
const creditNotes: PaymentMethod = {
  name: 'Payments.CreditNoteWallet',
  shortName: 'CN',
  texts: ['Credit notes', 'Notas de crédito', 'إشعارات دائنة'],
};
const foodMethods = [cash, online, wallet];
export const goodsMethods = [cash, wallet, creditNotes, cheque];
/**
 * Cash and wallet are in both lists. The set drops the repeated objects, which leaves five
 * methods.
 */
export const allPaymentMethods = [...new Set([...foodMethods, ...goodsMethods])];

/**
 * Compares objects, not names, so a copy of a method would not count.
 */
export const isFromWallet = (method: PaymentMethod | undefined) => method === wallet || method === creditNotes;

/**
 * A method that is switched off is treated like an unknown name: the result is undefined.
 */
export const findPaymentMethod = (name: string | undefined, offered: readonly PaymentMethod[] = foodMethods) =>
  offered.find((method) => method.name === name && !method.isOff);

/**
 * Searches all methods, even those switched off, so that existing orders keep their text. An
 * unknown name is returned unchanged.
 */
export function paymentMethodText(name: string, language: LanguageId): string {
  const method = allPaymentMethods.find((one) => one.name === name);
  return method ? translate(method.texts, language) : name;
}

/** If the chosen method is missing or not offered, the first one is selected. */
export function paymentMethodModel(
  { settings, walletPasswords, wallets }: Market,
  { currency, id }: Customer,
  language: LanguageId,
  chosenName: string | undefined,
  offered: readonly PaymentMethod[] = foodMethods,
): PaymentMethodModel {
  const currentMethods = offered.filter(({ isOff }) => !isOff);
  // If every offered method is switched off, this is undefined and the list below is empty.
  const selected = findPaymentMethod(chosenName, offered) ?? currentMethods[0];
  // The balance and the limits are kept in dollars and converted to the customer's currency here.
  return {
    PaymentMethods: currentMethods.map((method) => ({
      PaymentMethodSystemName: method.name,
      Name: translate(method.texts, language),
      ShortName: method.shortName,
      Selected: method === selected,
    })),
    EwalletPasswordEnabled: walletPasswords.isRequired(id),
    EwalletBalance: fromDollars(wallets.availableDollars(id), currency),
    MaximumPayAmount: fromDollars(settings.wallet.maxPerOrder, currency),
    MinimumOrderSubTotalAmount: fromDollars(settings.wallet.minSubTotal, currency),
    DisplayRewardPoints: false,
    UseRewardPoints: false,
    RewardPointsBalance: 0,
    RewardPointsAmount: 0,
  };
}
