import { addressLine } from '../../common/address-line.ts';
import { isZeroAmount } from '../../common/money.ts';
import type { Term, Terms } from '../../components/widgets/agreement/agreement.ts';
import { productTerms } from '../../components/widgets/agreement/product-terms.ts';
import type { GoodsCheckoutModel, ShoppingCartModel } from '../../records/food-order.ts';
import type { CustomerAddress } from '../../records/location.ts';
import { toTagLabel } from '../../services/place/address-tag.ts';
import type { CheckoutEntries, ChosenAddress } from './goods-draft.ts';

type FindLabel = (key: string) => string;

export const termLabels = {
  products: 'Order.Products',
  coupon: 'ShoppingCart.Coupon',
  shippingAddress: 'Checkout.ShippingAddress',
  billingAddress: 'Checkout.BillingAddress',
  shippingMethod: 'Order.Shipping.Name',
  shippingCosts: 'ShoppingCart.Totals.Shipping',
  paymentMethod: 'Order.Payment.Method',
  points: 'Reward Points',
  total: 'ShoppingCart.Totals.NetPayableOrderTotal',
} as const;

/** What the cart's page shows, apart from the costs, which can still change with the customer's choices. */
export const cartTerms = ({ DiscountBox, Items }: ShoppingCartModel): Terms => ({
  [termLabels.products]: productTerms(Items),
  [termLabels.coupon]: DiscountBox?.AppliedDiscountsWithCodes[0]?.CouponCode,
});

/** The parts of an address, so that only the changed ones are named. */
export function addressTerm(address: ChosenAddress | null | undefined, findLabel: FindLabel): readonly Term[] {
  if (!address) return [];
  const { Company, PhoneNumber, Tag } = address;
  const parts = [findLabel(toTagLabel(Tag)) || Tag, Company, ...addressLine(address).split(', '), PhoneNumber];
  return parts.flatMap((part) => (part ? { text: String(part) } : []));
}

/** What the last page of the checkout shows. */
export function orderTerms(model: GoodsCheckoutModel, findLabel: FindLabel): Terms {
  const { OrderReviewData: review, OrderTotals: totals, paymentMethodSystemName: id } = model;
  const paymentMethod = review?.PaymentMethod ?? '';
  return {
    ...cartTerms(model),
    [termLabels.shippingAddress]: addressTerm(review?.ShippingAddress, findLabel),
    [termLabels.billingAddress]: addressTerm(review?.BillingAddress, findLabel),
    [termLabels.shippingMethod]: review?.ShippingMethod,
    [termLabels.paymentMethod]: { id, text: findLabel(paymentMethod) || paymentMethod },
    [termLabels.shippingCosts]: totals.Shipping,
    [termLabels.points]: String(totals.RedeemedRewardPoints ?? ''),
    [termLabels.total]: totals.OrderTotal,
  };
}

/** What the earlier pages of the checkout have shown, in the words of the last page. */
export function earlierTerms(entries: CheckoutEntries, model: GoodsCheckoutModel, findLabel: FindLabel): Terms {
  const { billingAddress, cart, payment, shippingAddress } = entries;
  const { BillingAddress, ShippingAddress } = model.OrderReviewData ?? {};
  // The reply for the first page lacks some fields of an address. They are taken from the reply for the last page.
  const toTerm = (chosen: ChosenAddress | undefined, current: CustomerAddress | null | undefined) =>
    addressTerm(chosen && chosen.Id === current?.Id ? { ...current, ...chosen } : chosen, findLabel);
  const { OrderTotal, RedeemedRewardPoints: points, RequiresShipping } = model.OrderTotals;
  // Some servers don't send the points. And an order that costs less than all points doesn't take all of them.
  const canComparePoints = points !== undefined && points !== null && !isZeroAmount(OrderTotal);
  return {
    ...cart,
    ...payment,
    ...(!canComparePoints && { [termLabels.points]: '' }),
    [termLabels.shippingAddress]: RequiresShipping === false ? '' : toTerm(shippingAddress, ShippingAddress),
    [termLabels.billingAddress]: toTerm(billingAddress, BillingAddress),
  };
}
