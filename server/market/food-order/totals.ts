/*
 * Works out what a food order costs, then turns the result into the record that the app receives.
 * cartAmounts produces plain numbers in the customer's currency and asks couponSaving what a
 * coupon takes off. orderTotals only formats and translates these numbers and converts nothing, so
 * they must be in the right currency before they reach it.
 */
import type { OrderTotals } from '../../../src/records/food-order.ts';
import type { Coupon } from '../../data/vendors.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import { roundToCents, fromDollars, formatAmount } from '../money.ts';
import { cartSubTotal, type FoodCart } from './food-carts.ts';
import type { OrderAmounts } from './food-orders.ts';

const taxName = ['Sales tax', 'IVA', 'ضريبة المبيعات'] as const;
const packagingText = ['Boxes and bags', 'Cajas y bolsas', 'العلب والأكياس'] as const;
const depositText = ['Returned with the boxes', 'Se devuelve con los recipientes', 'يُرد عند إعادة العبوات'] as const;

/** How much a coupon takes off `amountBefore`, both in the customer's currency. Coupons themselves are in dollars. */
export function couponSaving({ amount, cap, percent }: Coupon, amountBefore: number, currency: number): number {
  // A percentage needs no conversion, because amountBefore is already in the customer's currency.
  // If percent is missing or 0, the fixed dollar amount counts.
  const saving = percent ? roundToCents((amountBefore * percent) / 100) : fromDollars(amount ?? 0, currency);
  // The saving can't exceed the amount it is taken from. At a rate of 1, 20 percent off 80 with a
  // cap of 10 gives 10, not 16. A cap of 0 counts as no cap.
  return Math.min(saving, amountBefore, cap ? fromDollars(cap, currency) : Infinity);
}

export function cartAmounts(cart: FoodCart, currency: number, coupon?: Coupon): OrderAmounts {
  // The first line decides tax, packaging and deposit for the whole cart. An empty cart has no
  // vendor, so all three become 0.
  const vendor = cart.lines[0]?.dish.vendor;
  const savingFor = (scope: Coupon['scope'], amountBefore: number) =>
    coupon?.scope === scope ? couponSaving(coupon, amountBefore, currency) : 0;
  const subTotal = cartSubTotal(cart, currency);
  const subTotalDiscount = savingFor('AssignedToOrderSubTotal', subTotal);
  const taxRate = vendor?.tax ?? 0;
  // The discount comes off before tax, and packaging and deposit are not taxed: 50 less 5 at 8
  // percent gives 3.60. With packaging 1 and deposit 2, grandTotal is 51.60.
  const tax = roundToCents(((subTotal - subTotalDiscount) * taxRate) / 100);
  const packaging = fromDollars(vendor?.packaging ?? 0, currency);
  const deposit = fromDollars(vendor?.deposit ?? 0, currency);
  // The saving on the order total is calculated from this sum and returned beside it, so
  // grandTotal itself doesn't include that saving.
  const grandTotal = roundToCents(subTotal - subTotalDiscount + tax + packaging + deposit);
  return {
    currency,
    subTotal,
    subTotalDiscount,
    taxRate,
    tax,
    packaging,
    deposit,
    grandTotal,
    orderTotalDiscount: savingFor('AssignedToOrderTotal', grandTotal),
  };
}

export function orderTotals(amounts: OrderAmounts, language: LanguageId): OrderTotals {
  const { currency, subTotal, subTotalDiscount, taxRate, tax, packaging, deposit, grandTotal } = amounts;
  const format = (amount: number) => formatAmount(amount, currency);
  const formatOrNull = (amount: number) => (amount ? format(amount) : null);
  // A charge of 0 gives an empty list, so no row without an amount appears.
  const chargeEntries = (texts: Texts, amount: number) =>
    amount ? [{ TaxName: translate(texts, language), TaxRate: 0, TaxTypeId: 5, TaxAmountString: format(amount) }] : [];
  return {
    SubTotal: format(subTotal),
    SubTotalAmount: subTotal,
    SubTotalDiscount: formatOrNull(subTotalDiscount),
    SubTotalDiscountAmount: subTotalDiscount,
    DisplayTax: taxRate > 0,
    DisplayTaxRates: taxRate > 0,
    Tax: taxRate ? format(tax) : null,
    TaxAmount: tax,
    TaxRates: taxRate ? [{ Rate: taxRate, Value: format(tax) }] : [],
    Taxes: taxRate
      ? [{ TaxName: translate(taxName, language), TaxRate: taxRate, TaxTypeId: 1, TaxAmountString: format(tax) }]
      : [],
    PackagingChargesTotal: formatOrNull(packaging),
    PackagingChargesTotalAmount: packaging,
    PackagingChargesTaxRateInfo: chargeEntries(packagingText, packaging),
    SecurityDepositEnabled: deposit > 0,
    SecurityDepositTotal: format(deposit),
    SecurityDepositTotalAmount: deposit,
    SecurityDepositTaxRateInfo: chargeEntries(depositText, deposit),
    OrderGrandTotal: format(grandTotal),
    OrderGrandTotalAmount: grandTotal,
    OrderTotal: format(grandTotal),
    OrderTotalAmount: grandTotal,
    OrderTotalDiscount: formatOrNull(amounts.orderTotalDiscount),
    OrderTotalDiscountAmount: amounts.orderTotalDiscount,
    RedeemedRewardPoints: 0,
    WillEarnRewardPoints: 0,
  };
}
