/*
 * Works out what an order costs and then formats the result for the app. amountsOf turns a cart, a
 * currency and an optional coupon into plain numbers, and orderTotals turns those numbers into
 * texts in the customer's currency and language without calculating any amount again. The order of
 * the steps matters: a sub-total coupon lowers the tax, while a coupon on the whole is worked out
 * only after tax, packaging and deposit are added.
 */
import type { OrderTotals } from '../../src/records/food-order.ts';
import { say, type LanguageId } from '../texts.ts';
import { subTotalOf, type FoodCart } from './food-carts.ts';
import { cents, convert, written } from './money.ts';
import type { OrderAmounts } from './orders.ts';

/** What a coupon takes off, of the sub-total or of the whole. */
export interface Saving {
  isOnSubTotal: boolean;
  /** The saving on an amount, both in the customer's currency. */
  of: (amount: number) => number;
}

/**
 * The texts stand in the order English, Spanish, Arabic, as in the two lists below.
 */
const taxName = ['Sales tax', 'IVA', 'ضريبة المبيعات'] as const;
const boxes = ['Boxes and bags', 'Cajas y bolsas', 'العلب والأكياس'] as const;
const returnable = ['Returned with the boxes', 'Se devuelve con los recipientes', 'يُرد عند إعادة العبوات'] as const;

/**
 * For a sub-total of 40, a sub-total coupon of 10, a tax rate of 8, packaging 1 and deposit 2, the
 * tax is (40 - 10) * 8 / 100 = 2.4 and the grand total 30 + 2.4 + 1 + 2 = 35.4.
 */
export function amountsOf(cart: FoodCart, currency: number, saving?: Saving): OrderAmounts {
  // The vendor of the first line sets tax rate, packaging and deposit for the whole cart. An empty
  // cart has no vendor, so all three become 0.
  const vendor = cart.lines[0]?.dish.vendor;
  const subTotal = subTotalOf(cart, currency);
  // The cap keeps a coupon worth more than the food from making the taxed amount negative.
  const subTotalDiscount = saving?.isOnSubTotal ? Math.min(saving.of(subTotal), subTotal) : 0;
  const taxRate = vendor?.tax ?? 0;
  const tax = cents(((subTotal - subTotalDiscount) * taxRate) / 100);
  const packaging = convert(vendor?.packaging ?? 0, currency);
  const deposit = convert(vendor?.deposit ?? 0, currency);
  const grandTotal = cents(subTotal - subTotalDiscount + tax + packaging + deposit);
  // This saving is capped too, but it is not taken off grandTotal. Both are returned side by side,
  // so whoever needs the sum after the coupon has to subtract it.
  const orderTotalDiscount = saving && !saving.isOnSubTotal ? Math.min(saving.of(grandTotal), grandTotal) : 0;
  return {
    currency,
    subTotal,
    subTotalDiscount,
    taxRate,
    tax,
    packaging,
    deposit,
    grandTotal,
    orderTotalDiscount,
  };
}

/** The same amounts as they go out, with their texts. */
export function orderTotals(amounts: OrderAmounts, language: LanguageId): OrderTotals {
  const { currency, subTotal, subTotalDiscount, taxRate, tax, packaging, deposit, grandTotal } = amounts;
  const text = (amount: number) => written(amount, currency);
  // An amount of 0 becomes null instead of a formatted zero.
  const ifAny = (amount: number) => (amount ? text(amount) : null);
  // Gives a list with one named row, or an empty list when the amount is 0. The rate is 0 because
  // these are fixed amounts, not percentages.
  const charge = (name: readonly [string, string, string], amount: number) =>
    amount ? [{ TaxName: say(name, language), TaxRate: 0, TaxTypeId: 5, TaxAmountString: text(amount) }] : [];
  return {
    SubTotal: text(subTotal),
    SubTotalAmount: subTotal,
    SubTotalDiscount: ifAny(subTotalDiscount),
    SubTotalDiscountAmount: subTotalDiscount,
    DisplayTax: taxRate > 0,
    DisplayTaxRates: taxRate > 0,
    Tax: taxRate ? text(tax) : null,
    TaxAmount: tax,
    TaxRates: taxRate ? [{ Rate: taxRate, Value: text(tax) }] : [],
    Taxes: taxRate
      ? [{ TaxName: say(taxName, language), TaxRate: taxRate, TaxTypeId: 1, TaxAmountString: text(tax) }]
      : [],
    PackagingChargesTotal: ifAny(packaging),
    PackagingChargesTotalAmount: packaging,
    PackagingChargesTaxRateInfo: charge(boxes, packaging),
    SecurityDepositEnabled: deposit > 0,
    SecurityDepositTotal: text(deposit),
    SecurityDepositTotalAmount: deposit,
    SecurityDepositTaxRateInfo: charge(returnable, deposit),
    OrderGrandTotal: text(grandTotal),
    OrderGrandTotalAmount: grandTotal,
    OrderTotal: text(grandTotal),
    OrderTotalAmount: grandTotal,
    OrderTotalDiscount: ifAny(amounts.orderTotalDiscount),
    OrderTotalDiscountAmount: amounts.orderTotalDiscount,
    RedeemedRewardPoints: 0,
    WillEarnRewardPoints: 0,
  };
}
