/*
 * Leads the member through the checkout of the general shop: addresses, shipping method, review
 * and order. The choices are stored by `market.goodsCheckout` between the requests, so the review
 * can be built from them without the application sending them again. When the order is placed,
 * `readInput()` reduces the submitted model to the cheque's details and a summary of what it
 * showed, and `placeOrder()` receives both.
 */
import { OrderStatus } from '../../src/common/enums.ts';
import type { GoodsCheckoutModel, PlacedOrders, ShippingMethod } from '../../src/records/food-order.ts';
import { encryptJson } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { addressAsText, cartAsText } from '../market/food-order/checkout.ts';
import type { SavedAddress } from '../market/location/address-book.ts';
import { orderStatusText } from '../market/orders/order-status.ts';
import type { GoodsCheckoutInput } from '../market/shop/goods-checkout.ts';
import { goodsCheckoutModel, shippingMethodModels } from '../market/shop/goods-model.ts';
import { textFromRequest } from '../refusal.ts';
import { success, type Actions } from './action.ts';
import { addressWithForm } from './location.ts';

const maxFieldLetters = 100;

/** Reads a submitted checkout, in which any field can be missing. */
function readInput(model: Partial<GoodsCheckoutModel>): GoodsCheckoutInput {
  // Anything but a string becomes an empty text. Trimming comes first, so leading spaces don't use
  // up the 100 characters.
  const asText = (value: unknown) => (typeof value === 'string' ? value.trim().slice(0, maxFieldLetters) : '');
  // The fallback to an empty object is needed because destructuring a missing `OrderReviewData`
  // would throw.
  const { BillingAddress, ShippingAddress, ShippingMethod } = model.OrderReviewData ?? {};
  const shippingCosts = model.OrderTotals?.Shipping;
  const addresses = [BillingAddress, ShippingAddress] as (SavedAddress | null | undefined)[];
  // In `seen`, a part that the model lacks mostly stays undefined instead of getting an invented
  // value. The delivery needs both its name and its costs: 'Courier' and '$5.00' give 'Courier,
  // $5.00'. Likewise, the address text needs both addresses. The coupon is different: having none
  // is expressed as an empty text.
  return {
    cheque: {
      bank: asText(model.BankName),
      branch: asText(model.BranchName),
      number: asText(model.ChequeDDNo),
      day: asText(model.HChequeDDDate),
    },
    seen: {
      cart: model.Items && cartAsText(model.Items.map(({ Id: id, Quantity: quantity }) => ({ id, quantity }))),
      prices: model.OrderTotals?.SubTotal,
      delivery: ShippingMethod && shippingCosts ? `${ShippingMethod}, ${shippingCosts}` : undefined,
      address: addresses.every((address) => !!address) ? addresses.map(addressAsText).join() : undefined,
      coupon: model.DiscountBox?.AppliedDiscountsWithCodes[0]?.CouponCode ?? '',
      toPay: model.OrderTotals?.OrderTotal ?? undefined,
      payment: model.paymentMethodSystemName,
      points: model.OrderTotals?.RedeemedRewardPoints,
    },
  };
}

export const shopCheckout: Actions = {
  /** The first request of the checkout. It is refused if the cart can't be ordered. */
  'GET checkout/BillingAddress': (_request, { language, market, member }) => {
    // Runs first, so a refused cart ends the request before any addresses are prepared.
    market.goodsCheckout.checkCart(member);
    const ExistingAddresses = market.addressBook
      .ofCustomer(member)
      .map((address) => addressWithForm(address, market, language));
    // The same addresses go out twice, in `r` and in `i`; the options for shipping to the billing
    // address are in `r` alone.
    return {
      r: encryptJson({ ExistingAddresses, ShipToSameAddress: true, ShipToSameAddressAllowed: true }),
      i: encryptJson({ ExistingAddresses }),
    };
  },

  'POST checkout/SelectBillingAddress': ({ a, i }: { a: number; i: number }, { market, member }) => {
    market.goodsCheckout.chooseAddresses(member, a, i);
    return { s: 'payment' };
  },

  'GET FoodDeliveryCheckout/GetShippingMethods': (_request, { language, market, member }) => ({
    ...success,
    r: encryptJson<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] }>({
      PasswordEnabled: market.walletPasswords.isRequired(member.id),
      ShippingMethods: shippingMethodModels(market, member, language),
    }),
  }),

  'POST FoodDeliveryCheckout/SelectShippingMethod': ({ a }: { a: string }, { market, member }) => {
    // The value joins two parts with three underscores, and the second one identifies the method:
    // 'Ground___Fixed' gives 'Fixed'. Without the separator, `chooseShipping()` receives
    // undefined.
    market.goodsCheckout.chooseShipping(member, textFromRequest(a).split('___')[1]);
    return { ResponseStatus: true };
  },

  'GET checkout/Checkout': (_request, { language, market, member, site }) => {
    // An empty cart gets an empty list as a normal answer. This must stay before `checkCart()`,
    // which may refuse the cart.
    if (!market.goodsCarts.ofCustomer(member.id).lines.length) return { shoppingCartModel: [] };
    market.goodsCheckout.checkCart(member);
    // Either address can still be missing at this point; the model then contains null for it,
    // which `readInput()` accepts when the model comes back.
    const { billing, shipping } = market.goodsCheckout.addresses(member);
    const model = goodsCheckoutModel(
      market,
      member,
      { language, site },
      {
        BillingAddress: billing ? addressWithForm(billing, market, language) : null,
        ShippingAddress: shipping ? addressWithForm(shipping, market, language) : null,
      },
    );
    return { shoppingCartModel: [model] };
  },

  'POST checkout/Checkout': ({ a }: { a: Partial<GoodsCheckoutModel> }, { language, market, member, token }) => {
    // The submitted fields go in as input only; the id and the time in the reply come from the
    // order that was created.
    const { id, placedAt } = market.goodsCheckout.placeOrder(member, token, language, readInput(a));
    // The order is new, so its status is `Placed` without a lookup. The time is converted with
    // `localTime()` for display.
    const placedOrder = {
      OrderId: id,
      CustomOrderNumber: String(id),
      orderDate: localTime(placedAt),
      OrderStatusName: orderStatusText(OrderStatus.Placed, language),
    };
    return { r: encryptJson<PlacedOrders>({ checkoutCompletedModels: [placedOrder] }) };
  },
};
