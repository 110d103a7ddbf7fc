/*
 * Leads a customer from the food cart to a placed order: coupons, address, delivery check, payment
 * method, wallet password and the order itself. The steps share the member's cart, where the
 * address, delivery method and payment method are kept until the order is placed. Several actions
 * also serve meal plans or the general shop, and choose by the order type or by whether a goods
 * cart or plan is in checkout. That state must therefore be switched off when the customer returns
 * to the food order.
 */
import { ApiResultStatus, LoginResult, type DeliveryMethod, type OrderType } from '../../src/common/enums.ts';
import type {
  AddressCheck,
  CartReply,
  CheckoutModel,
  CheckoutReply,
  PaymentMethodModel,
  PaymentSetting,
  PlacedOrders,
} from '../../src/records/food-order.ts';
import type { CheckoutAddresses } from '../../src/records/location.ts';
import { encrypt, encryptJson } from '../cipher.ts';
import { localTime } from '../market/clock.ts';
import { cartModel } from '../market/food-order/cart-model.ts';
import { checkoutModel } from '../market/food-order/checkout-model.ts';
import {
  addressAsText,
  cartAsText,
  deliversTo,
  noAddressText,
  tooFarText,
  type CheckoutChoices,
} from '../market/food-order/checkout.ts';
import { findPaymentMethod, paymentMethodModel } from '../market/food-order/payment-methods.ts';
import { cartAmounts, orderTotals } from '../market/food-order/totals.ts';
import type { SavedAddress } from '../market/location/address-book.ts';
import { roundToCents } from '../market/money.ts';
import { orderStatusText } from '../market/orders/order-status.ts';
import { goodsPaymentMethods } from '../market/shop/goods-model.ts';
import { Refusal, textFromRequest } from '../refusal.ts';
import { fillPlaceholders, escapeHtml, translate } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { applyCoupon } from './coupon-reply.ts';
import { emptyAddress, addressWithForm } from './location.ts';
import { applyPlanCoupon, isMealPlan, planPaymentMethods, encryptedPlanTotals } from './plan-payment.ts';

/**
 * Cart and coupon are looked up anew on each call, so the amounts fit their state at that moment.
 * The customer can be missing here, unlike in the actions that use member.
 */
function cartWithAmounts({ currency, customer, market }: Context) {
  const cart = market.foodCarts.ofCustomer(customer?.id);
  return { cart, amounts: cartAmounts(cart, currency, market.coupons.currentCoupon(customer)) };
}

/**
 * Calculates at the time of the call. Call it after a coupon is applied or removed, or the reply
 * shows the old totals.
 */
const encryptedTotals = (context: Context) =>
  encryptJson(orderTotals(cartWithAmounts(context).amounts, context.language));

const unknownPaymentMethodText = [
  'This way to pay isn’t offered here.',
  'Esta forma de pago no está disponible aquí.',
  'طريقة الدفع هذه غير متاحة هنا.',
] as const;
const orderPlacedText = [
  'Order {0} is with {1}. You can follow it in your orders.',
  '{1} ya tiene tu pedido {0}. Puedes seguirlo en tus pedidos.',
  'وصل طلبك {0} إلى {1}. يمكنك متابعته في طلباتك.',
] as const;

/** Reads a submitted checkout. Clients can send anything, so every field can be missing or have a wrong type. */
function readChoices(model: Partial<CheckoutModel>): CheckoutChoices {
  const asText = (value: unknown) => (typeof value === 'string' ? value : '');
  // A missing amount stays undefined and is not turned into 0, so "not sent" and "nothing to pay"
  // remain different. An amount sent as text, such as "12.5", also counts as missing.
  const asAmount = (value: unknown) => (typeof value === 'number' ? roundToCents(value) : undefined);
  // This value is used twice. The wallet is used only if the amount is above zero, while
  // fromWallet keeps the amount as it was sent, so 0 gives false in one place and 0 in the other.
  const walletAmount = asAmount(model.EwalletAmount);
  // Without a list, seen.cart is undefined. An empty list is still turned into text, so the two
  // cases stay apart.
  const items = Array.isArray(model.Items) ? model.Items : undefined;
  const address = model.OrderReviewData?.BillingAddress as SavedAddress | undefined;
  // The fields outside seen are the customer's choices. Those in seen report the cart, prices and
  // address that the client had, and stay undefined where nothing usable came, except the coupon,
  // which becomes empty text. The delivery day keeps only ten characters, which cuts off a time
  // that follows the day. The coupon code is put in capitals.
  return {
    paymentMethod: asText(model.PaymentMethodSystemName),
    usesWallet: !!walletAmount && walletAmount > 0,
    deliveryDay: asText(model.ScheduledDeliveryDate).slice(0, 10),
    deliveryWindow: asText(model.ScheduledTimeSlot),
    note: asText(model.AdditionalNotes),
    documentPath: asText(model.CheckoutFileUrl),
    seen: {
      cart: items && cartAsText(items.map(({ Id: id, Quantity: quantity }) => ({ id, quantity }))),
      prices: asAmount(model.OrderTotals?.SubTotalAmount),
      delivery: Number(model.DeliveryMethods?.find(({ Selected }) => Selected)?.Value) || undefined,
      address: address && addressAsText(address),
      coupon: asText(model.CouponCodeName).toUpperCase(),
      toPay: asAmount(model.AmountToPay),
      fromWallet: walletAmount,
    },
  };
}

export const foodCheckout: Actions = {
  'GET FoodDeliveryShoppingCart/FoodeDeliveryCart': (_request, context) => {
    const { amounts, cart } = cartWithAmounts(context);
    return { shoppingCartModel: [cartModel(cart, amounts, context.language)] } satisfies CartReply;
  },

  'POST FoodDeliveryShoppingCart/AvailableDiscounts': (
    { d: method, v: vendorId }: { d: string; v: string },
    { currency, customer, market },
  ) => {
    // The cart page of the general shop sends neither vendor nor delivery method.
    const isGeneralShop = !Number(vendorId) && !Number(method);
    // The two kinds of coupons are kept in separate objects. The chosen one must also describe the
    // coupons below.
    const coupons = isGeneralShop ? market.goodsCoupons : market.coupons;
    // A signed-in customer who is reviewing a meal plan gets the coupons for that plan. In all
    // other cases the vendor and delivery method sent by the client limit the list.
    const offeredCoupons =
      !isGeneralShop && customer && market.planCheckout.isReviewing(customer)
        ? market.planCheckout.usableCoupons(customer)
        : coupons.availableFor(customer, Number(vendorId), Number(method) as DeliveryMethod | 0);
    const couponDetails = offeredCoupons.map((coupon) => coupons.details(coupon, currency));
    return { ResponseStatus: true, a: encryptJson({ CouponcodeDetailsList: couponDetails }) };
  },

  'POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode': ({ a: code, o }: { a: string; o: OrderType }, context) =>
    isMealPlan(o)
      ? applyPlanCoupon(code, context)
      : applyCoupon(context.market.coupons, code, context, () => encryptedTotals(context)),

  'POST FoodDeliveryShoppingCart/RemoveAllDiscountCoupons': ({ o }: { o: OrderType }, context) => {
    if (isMealPlan(o)) return { r: encryptJson(true), l: encryptedPlanTotals(context) };
    // The coupon must be removed before the totals are built, because encryptedTotals asks for the
    // current coupon again.
    context.market.coupons.removeFromCart(context.member);
    return { r: encryptJson(true), l: encryptedTotals(context) };
  },

  // ---- checkout

  'GET FoodDeliveryCheckout/BillingAddress': (_request, { countryId, language, market, member }) => ({
    r: encryptJson<CheckoutAddresses>({
      ExistingAddresses: market.addressBook
        .ofCustomer(member)
        .map((address) => addressWithForm(address, market, language)),
      NewAddress: addressWithForm(emptyAddress(countryId), market, language),
      ShipToSameAddress: true,
      ShipToSameAddressAllowed: true,
    }),
  }),

  'POST FoodDeliveryCheckout/SelectBillingAddress': ({ a }: { a: number }, { market, member }) => {
    // A missing id, 0 and text that is not a number all count as no address.
    if (!Number(a)) throw new Refusal(noAddressText, [], { ResponseStatus: true });
    // The address is looked up for this member, and the id is taken from the result and not from
    // the request. If the lookup throws, the cart keeps its earlier address.
    market.foodCarts.ofCustomer(member.id).addressId = market.addressBook.find(member, a).Id;
    // The payment actions below look at this flag first. If it stayed on, they would go on serving
    // the goods cart although the customer is now ordering food.
    market.goodsCarts.ofCustomer(member.id).isInCheckout = false;
    return { ResponseStatus: true };
  },

  'POST FoodDeliveryCheckout/VerifyAddress': ({ a }: { a: AddressCheck }, { market, member }) => {
    const { CustomerLatitude: Latitude, CustomerLongitude: Longitude, SelectedAddressId: id } = a;
    // The vendor of the first line stands for the cart. An empty cart has no vendor, so the check
    // is passed.
    const vendor = market.foodCarts.ofCustomer(member.id).lines[0]?.dish.vendor;
    // An id other than 0 selects a saved address, and the coordinates in the request are then
    // ignored. Without an id the coordinates are used, converted to numbers.
    const place = id
      ? market.addressBook.find(member, id)
      : { Latitude: Number(Latitude), Longitude: Number(Longitude) };
    if (vendor && !deliversTo(vendor, place)) {
      throw new Refusal(tooFarText, [vendor.name], { Status: ApiResultStatus.VendorFarAway });
    }
    return success;
  },

  'GET FoodDeliveryCheckout/Checkout': ({ d, dm }: { d: string; dm: string }, context): CheckoutReply => {
    const { language, market, member } = context;
    // Opening the food checkout ends the review of a meal plan. Otherwise AvailableDiscounts would
    // still offer the coupons for the plan.
    market.planCheckout.stopReviewing(member.id);
    const cart = market.foodCarts.ofCustomer(member.id);
    // The method is put on the cart before findObstacle gets that cart, so the search sees the new
    // choice.
    cart.deliveryMethod = Number(dm) as DeliveryMethod;
    // An obstacle is returned and not thrown, so the checkout still opens and shows the reason as
    // a message. An empty cart gets an empty list without a message.
    const obstacle = market.foodCheckout.findObstacle(cart);
    if (!cart.lines.length) return { shoppingCartModel: [] };
    const address = addressWithForm(market.foodCheckout.address(member), market, language);
    return {
      shoppingCartModel: [checkoutModel(market, member, { address, language, shopType: Number(d) })],
      ClearCartErrorMessage: obstacle ? translate(obstacle.texts, language, ...obstacle.values) : '',
    };
  },

  // The checkout of the general shop also uses the next four actions.

  'GET FoodDeliveryCheckout/GetPaymentMethods': ({ co }: { co: string }, { language, market, member }) => ({
    r: encryptJson<PaymentMethodModel>(
      isMealPlan(co)
        ? planPaymentMethods(market, member, language)
        : market.goodsCarts.ofCustomer(member.id).isInCheckout
          ? goodsPaymentMethods(market, member, language)
          : paymentMethodModel(market, member, language, market.foodCarts.ofCustomer(member.id).paymentMethod),
    ),
    s: encryptJson<PaymentSetting>({ BypassPaymentMethodSelectionIfOnlyOne: false }),
  }),

  'POST FoodDeliveryCheckout/SelectPaymentMethod': ({ a, i }: { a?: string; i: boolean }, { market, member }) => {
    // A goods cart in checkout takes the choice, and the return keeps the food cart's payment
    // method unchanged.
    if (market.goodsCarts.ofCustomer(member.id).isInCheckout) {
      return { ResponseStatus: true, r: encryptJson({ ShortName: market.goodsCheckout.choosePayment(member, a, i) }) };
    }
    // The method is checked before the cart is changed, so an unknown name leaves the earlier
    // choice. The cart stores the full name, while the client gets the short one.
    const method = findPaymentMethod(a);
    if (!method) throw new Refusal(unknownPaymentMethodText, [], { ResponseStatus: false });
    market.foodCarts.ofCustomer(member.id).paymentMethod = method.name;
    return { ResponseStatus: true, r: encryptJson({ ShortName: method.shortName }) };
  },

  'GET customer/GetMemberNo': (_request, { member }) => member.memberNumber,

  'POST FoodDeliveryCheckout/CheckEwalletCredential': ({ a }: { a?: string }, { market, member, token }) => {
    // The password unlocks payment for this member together with this token. Placing the order
    // passes on the same pair, so both requests need the same token.
    market.walletPasswords.unlockPayment(member.id, token, textFromRequest(a));
    return { Status: LoginResult.Successful };
  },

  /** If the customer pays online, the reply contains the token of the payment page instead of an order. */
  'POST FoodDeliveryCheckout/Checkout': ({ a }: { a: Partial<CheckoutModel> }, { language, market, member, token }) => {
    // The raw model goes through readChoices first, so placeOrder gets texts and amounts of the
    // expected types.
    const result = market.foodCheckout.placeOrder(member, token, readChoices(a));
    // The presence of paymentToken tells the two results apart. This test must come first, because
    // the code below reads fields of an order.
    if ('paymentToken' in result) return { r: encrypt(result.paymentToken) };
    const placedOrder = {
      OrderId: result.id,
      orderDate: localTime(result.placedAt),
      OrderStatusName: orderStatusText(market.foodOrders.currentStage(result).status, language),
    };
    return { r: encryptJson<PlacedOrders>({ checkoutCompletedModels: [placedOrder] }) };
  },

  'POST FoodDeliveryCheckout/PlacedOrderNotifications': ({ o }: { o: number }, { language, market, member }) => {
    const { Id, VendorName } = market.orderBook.find(member, o).view(language).details();
    // The key holds the order's id, so repeated requests for order 57 all use "order 57". The text
    // is filled in for all languages, because the notification list translates it when it is read.
    // The vendor's name is escaped before it goes into the message.
    market.notifications.notifyOnce(
      `order ${Id}`,
      member.id,
      fillPlaceholders(orderPlacedText, Id, escapeHtml(VendorName)),
    );
    return {};
  },
};
