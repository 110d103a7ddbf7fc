/*
 * Prices a whole meal plan in the customer's currency and turns that price into the totals record
 * for display. planPrice works out the meals first, then delivery and packaging with their own
 * taxes, then the deposit, and applies a coupon only at the point that its scope names. planTotals
 * takes the finished price and mostly formats it, so the amounts shown are the ones that were
 * calculated.
 */
import type { OrderTotals, TaxSummary } from '../../../src/records/food-order.ts';
import type { Kitchen } from '../../data/subscriptions.ts';
import type { Coupon } from '../../data/vendors.ts';
import type { LanguageId } from '../../texts.ts';
import type { OrderAmounts } from '../food-order/food-orders.ts';
import { orderTotals, couponSaving } from '../food-order/totals.ts';
import { roundToCents, fromDollars, formatAmount } from '../money.ts';
import type { PlanOffer } from './offer.ts';

type Charge = NonNullable<Kitchen['delivery']>; // the charge for packaging has the same fields
type Tax = Charge['tax'];

export interface PlanSize {
  isTrial: boolean;
  deliveries: number;
  quantity: number;
}

/** The price of a whole meal plan, in the customer's currency. */
export interface PlanPrice extends OrderAmounts {
  /** The price of one meal. */
  unitPrice: number;
  /**
   * Includes its tax, as `packaging` does. The amounts in `taxes` are parts of these sums, so
   * adding them again would count the tax twice.
   */
  delivery: number;
  taxes: { meals?: ChargedTax; delivery?: ChargedTax; packaging?: ChargedTax };
}

type ChargedTax = Tax & { amount: number };

/** Calculates the delivery or packaging charge for all meals together, including its tax. */
function chargeWithTax(charge: Charge | undefined, meals: number, currency: number): { sum: number; tax?: ChargedTax } {
  if (!charge) return { sum: 0 };
  // The tax is taken from the rounded net amount: 10 meals at 1.50 with a rate of 5 give 15 net,
  // 0.75 tax and a sum of 15.75.
  const net = roundToCents(fromDollars(charge.perMeal, currency) * meals);
  const taxAmount = roundToCents((net * charge.tax.rate) / 100);
  return { sum: roundToCents(net + taxAmount), tax: { ...charge.tax, amount: taxAmount } };
}

export function planPrice({ dish, kitchen }: PlanOffer, size: PlanSize, currency: number, coupon?: Coupon): PlanPrice {
  // A coupon has a single scope, so at most one of the calls below yields a saving and the others
  // give 0.
  const savingFor = (scope: Coupon['scope'], amountBefore: number) =>
    coupon?.scope === scope ? couponSaving(coupon, amountBefore, currency) : 0;
  const meals = size.deliveries * size.quantity;
  const unitPrice = fromDollars(size.isTrial ? (dish.trial ?? 0) : dish.price, currency);
  const subTotal = roundToCents(unitPrice * meals);
  const subTotalDiscount = savingFor('AssignedToOrderSubTotal', subTotal);
  const taxRate = kitchen.tax?.rate ?? 0;
  // A subtotal coupon also lowers the tax: 100 less 10 at a rate of 5 gives 4.50, not 5.
  const tax = roundToCents(((subTotal - subTotalDiscount) * taxRate) / 100);
  const delivery = chargeWithTax(kitchen.delivery, meals, currency);
  const packaging = chargeWithTax(kitchen.packaging, meals, currency);
  // Charged once per plan, however many meals it has, and left out of the tax.
  const deposit = fromDollars(kitchen.deposit ?? 0, currency);
  const grandTotal = roundToCents(subTotal - subTotalDiscount + tax + delivery.sum + packaging.sum + deposit);
  // `grandTotal` is already reduced by `subTotalDiscount` but not by `orderTotalDiscount`, which
  // the caller still has to subtract to get the payable amount.
  return {
    currency,
    unitPrice,
    subTotal,
    subTotalDiscount,
    taxRate,
    tax,
    delivery: delivery.sum,
    packaging: packaging.sum,
    deposit,
    grandTotal,
    orderTotalDiscount: savingFor('AssignedToOrderTotal', grandTotal) + savingFor('AssignedToShipping', delivery.sum),
    taxes: { meals: kitchen.tax && { ...kitchen.tax, amount: tax }, delivery: delivery.tax, packaging: packaging.tax },
  };
}

export function planTotals(price: PlanPrice, deliveries: number, language: LanguageId): OrderTotals {
  const { currency, delivery, packaging, taxes } = price;
  const taxEntries = (tax: ChargedTax | undefined): TaxSummary[] =>
    tax
      ? [
          {
            TaxName: tax.name,
            TaxRate: tax.rate,
            TaxTypeId: tax.type,
            TaxAmountString: formatAmount(tax.amount, currency),
          },
        ]
      : [];
  // The spread comes first, so the fields below win over any of the same name.
  return {
    ...orderTotals(price, language),
    Taxes: taxEntries(taxes.meals),
    DeliveryChargesTotal: delivery ? formatAmount(delivery, currency) : null,
    DeliveryChargesTotalAmount: delivery,
    DeliveryChargesTaxRateInfo: taxEntries(taxes.delivery),
    PackagingChargesEnabled: packaging > 0,
    PackagingChargesTaxRateInfo: taxEntries(taxes.packaging),
    NoOfDeliveries: deliveries,
  };
}
