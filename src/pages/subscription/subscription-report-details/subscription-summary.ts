/*
 * Builds the price rows of a subscription, from the subtotal down to what is left to pay. Optional
 * rows are written as conditions that turn into false or an empty value, and these are filtered
 * out at the end.
 */
import { withMinus } from '../../../common/money.ts';
import { couponLabel, type SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { MealSubscription } from '../../../records/subscription.ts';

/** Whether the customer pays anything, from the wallet or with another payment method. */
export const costsMoney = ({ AmountToPayValue, EwalletValue }: MealSubscription) =>
  AmountToPayValue > 0 || EwalletValue > 0;

export function subscriptionSummary(plan: MealSubscription): SummaryRow[] {
  // Makes a row whose amount can be opened into its parts. `firstTypeWithoutRate` stays undefined
  // unless the caller passes it, as the delivery charges do.
  const chargeRow = (label: string, amount: string, entries: typeof plan.Taxes, firstTypeWithoutRate?: number) => ({
    label,
    amount,
    breakdown: { title: 'charges.breakup', entries, firstTypeWithoutRate },
  });
  // A tax of 0 gets an empty list, so the row stays but has no parts to show.
  const taxBreakdown = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: plan.TaxValue ? plan.Taxes : [],
    firstTypeWithoutRate: Infinity,
  };
  // The order here is the order on the page. Most conditions test the formatted text, so '$ 0.00'
  // still counts as present. The order total appears only if it differs from the amount to pay,
  // for example 78 against 0 after the wallet has paid.
  const rows: (SummaryRow | '' | false)[] = [
    { label: 'order.subtotal', amount: plan.SubtotalExclTax },
    plan.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: plan.Tax, breakdown: taxBreakdown },
    !!plan.PackagingChargesInclTax &&
      chargeRow(
        'admin.configuration.settings.shoptype.packagingcharges',
        plan.PackagingChargesInclTax,
        plan.PackagingChargesTaxRateInfo,
      ),
    !!plan.SecurityDepositInclTax &&
      chargeRow(
        'admin.configuration.settings.shoptype.securitydeposit',
        plan.SecurityDepositInclTax,
        plan.SecurityDepositTaxRateInfo,
      ),
    !!plan.DeliveryChargesInclTax && {
      ...chargeRow('subscription.delivery.charges', plan.DeliveryChargesInclTax, plan.DeliveryChargesTaxInfo, 7),
      isDelivery: true,
    },
    plan.GrandTotalValue !== plan.AmountToPayValue && {
      label: 'account.customerorders.ordertotal',
      amount: plan.GrandTotal,
    },
    plan.Ewallet && { label: 'paid.via.EWallet', amount: withMinus(plan.Ewallet), isDeduction: true },
    plan.Discount && { ...couponLabel(plan.DiscountCouponCode), amount: withMinus(plan.Discount), isDeduction: true },
  ];
  const total = { label: 'ShoppingCart.Totals.NetPayableOrderTotal', amount: plan.AmountToPay };
  // The total is added after the filter, so it is there even if nothing is paid. A plan paid
  // wholly from the wallet still costs money and keeps its other rows.
  return [...(costsMoney(plan) ? rows.filter((row) => !!row) : []), total];
}
