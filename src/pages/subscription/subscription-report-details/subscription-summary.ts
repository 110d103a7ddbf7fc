import { withMinus } from '../../../common/money.ts';
import { couponName, type SummaryRow } from '../../../components/widgets/order-summary/summary-rows.ts';
import type { MealSubscription } from '../../../records/subscription.ts';

/** Whether anything was paid or is due. A free subscription has no price summary. */
export const costsMoney = ({ AmountToPayValue, EwalletValue }: MealSubscription) =>
  AmountToPayValue > 0 || EwalletValue > 0;

/** The lines of a subscription's price summary. */
export function subscriptionSummary(meal: MealSubscription): SummaryRow[] {
  const chargeRow = (label: string, amount: string, entries: typeof meal.Taxes, firstTypeWithoutRate?: number) => ({
    label,
    amount,
    breakUp: { title: 'charges.breakup', entries, firstTypeWithoutRate },
  });
  const taxes = {
    title: 'admin.orders.fields.edit.taxrates',
    entries: meal.TaxValue ? meal.Taxes : [],
    firstTypeWithoutRate: Infinity,
  };
  const sums: (SummaryRow | '' | false)[] = [
    { label: 'order.subtotal', amount: meal.SubtotalExclTax },
    meal.DisplayTaxRates && { label: 'admin.orders.fields.tax', amount: meal.Tax, breakUp: taxes },
    !!meal.PackagingChargesInclTax &&
      chargeRow(
        'admin.configuration.settings.shoptype.packagingcharges',
        meal.PackagingChargesInclTax,
        meal.PackagingChargesTaxRateInfo,
      ),
    !!meal.SecurityDepositInclTax &&
      chargeRow(
        'admin.configuration.settings.shoptype.securitydeposit',
        meal.SecurityDepositInclTax,
        meal.SecurityDepositTaxRateInfo,
      ),
    !!meal.DeliveryChargesInclTax && {
      ...chargeRow('subscription.delivery.charges', meal.DeliveryChargesInclTax, meal.DeliveryChargesTaxInfo, 7),
      isDelivery: true,
    },
    meal.GrandTotalValue !== meal.AmountToPayValue && {
      label: 'account.customerorders.ordertotal',
      amount: meal.GrandTotal,
    },
    meal.Ewallet && { label: 'paid.via.EWallet', amount: withMinus(meal.Ewallet), isSaving: true },
    meal.Discount && { ...couponName(meal.DiscountCouponCode), amount: withMinus(meal.Discount), isSaving: true },
  ];
  const total = { label: 'ShoppingCart.Totals.NetPayableOrderTotal', amount: meal.AmountToPay };
  return [...(costsMoney(meal) ? sums.filter((row) => !!row) : []), total];
}
