/*
 * Builds the requests for carts, wishlist, checkout, reviews and returns, and passes them to
 * inherited helpers that send them. The methods map their arguments to the short field names of
 * each action, and many add the customer id and language from shared state at the moment of the
 * call. Calls that add a product go through one private method, which notes the product for a
 * guest before the check for a login. The food checkout and the general shop have separate actions
 * but share the private methods that build the bodies for addresses and orders.
 */
import { Service } from '@angular/core';
import type { Observable } from 'rxjs';
import type { ApiReply, ReplyWith, TextReply } from '../records/envelope.ts';
import type {
  AddedCartLine,
  AddressCheck,
  AddToCartRequest,
  AddToCartResult,
  CartReply,
  CheckoutReply,
  CouponCircumstances,
  CouponReply,
  OrderTotals,
  PaymentMethodModel,
  PaymentMethodOption,
  PaymentSetting,
  PlacedOrders,
  ProductAttributeSelection,
  ShippingMethod,
  ShoppingCartModel,
} from '../records/food-order.ts';
import type { CheckoutAddresses } from '../records/location.ts';
import type { AddOrderReview, CustomerReturnRequest } from '../records/orders.ts';
import type { ProductByMail } from '../records/shop.ts';
import type { ProductOverview } from '../records/storefront.ts';
import type { OrderType } from '../utility/enums.ts';
import { SubscriptionApi } from './subscription-api.ts';

interface Refusable {
  /** Why there is no `r`. */
  ErrorMessage?: string | null;
}

/**
 * Totals come in `l`, next to the result in `r`, so the reply to a coupon change can carry both.
 */
type Totals = ReplyWith<OrderTotals, 'l'>;

/** Carts, checkout and what follows an order, on top of the catalogue and the subscriptions. */
@Service()
export class OrderService extends SubscriptionApi {
  /**
   * After clearLoginData this is 0, so a request that is built then names 0 as the customer.
   */
  override getCustomerId(): number {
    return this.values.customerId;
  }

  // ---- food cart

  GetVendorMenuProductById(vendorId: number, productId: number) {
    return this.post<ReplyWith<ProductOverview, 'l'>>('FoodDeliveryDetails', 'GetVendorMenuProductById', {
      a: this.json(vendorId),
      s: this.json(this.getCustomerId()),
      l: this.languageId,
      p: this.json(productId),
    });
  }

  /**
   * The customer id comes from the caller here, whereas foodDeliveryAddToCartProductWithAttributes
   * reads it from the shared state.
   */
  foodDeliveryAddToCartProduct(request: AddToCartRequest, customerId: number) {
    return this.forProduct(request.productId, () =>
      this.post<AddToCartResult>('FoodDeliveryShoppingCart', 'AddProductToCart_Catalog', {
        a: this.json(request),
        cid: customerId,
        l: this.languageId,
      }),
    );
  }

  /** The question in `h` asks whether another vendor's products may leave the cart. */
  foodDeliveryAddToCartProductWithAttributes(
    productId: number,
    quantity = 1,
    selections: ProductAttributeSelection[] = [],
  ) {
    // One reply covers several outcomes: texts in `r` and `h`, and the added line in `g`. Callers
    // have to look at which of them is filled.
    type Reply = TextReply<'r' | 'h'> & ReplyWith<AddedCartLine, 'g'>;
    return this.forProduct(productId, () =>
      this.post<Reply>('FoodDeliveryShoppingCart', 'FoodDeliveryAddProductToCartDetails', {
        ...this.withAttributes(productId, quantity, selections),
        l: this.languageId,
      }),
    );
  }

  getFoodDeliveryCartlist() {
    return this.get<CartReply>('FoodDeliveryShoppingCart', 'FoodeDeliveryCart', {
      customerId: this.getCustomerId(),
      l: this.languageId,
      shopTypeId: this.shopTypeId,
    });
  }

  getFoodDeliveryCartListCount() {
    return this.get<number>('FoodDeliveryShoppingCart', 'ShoppingCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }

  /** Serves both carts. */
  removeItemFromCart(lineId: number) {
    return this.get('ShoppingCart', 'RemoveProductFromCart', {
      shoppingCartItemModelId: lineId,
      customerId: this.getCustomerId(),
    });
  }

  /**
   * Passes no customer id, unlike the other cart calls.
   */
  clearCart() {
    return this.post('FoodDeliveryCheckout', 'ClearCart');
  }

  /**
   * This class holds no cart, so the caller supplies the amounts: the subtotal goes as `b`, the
   * order total as `c` and the delivery charges as `d`. The customer id is also the caller's, from
   * the circumstances, while the address in `f` is the one selected at the time of the call.
   */
  applyFoodDeliveryDiscountCoupon(
    code: string,
    subTotal: number,
    orderTotal: number,
    deliveryCharges: number,
    orderType: OrderType,
    { cid, h, g }: CouponCircumstances,
  ) {
    return this.post<ReplyWith<CouponReply> & Totals & Refusable>(
      'FoodDeliveryShoppingCart',
      'ApplyDiscountCouponCode',
      {
        a: code,
        s: null,
        cid,
        l: this.languageId,
        b: subTotal,
        c: orderTotal,
        d: deliveryCharges,
        o: orderType,
        h,
        g,
        f: this.getSelectedAddressId(),
      },
    );
  }

  /**
   * Takes no coupon id, since it removes all coupons at once. RemoveDiscountCoupon, for the
   * general shop, removes a single one by its id.
   */
  RemoveAllFoodDeliveryDiscountCoupons(deliveryCharges: number, orderType: OrderType, fromPaymentPage: 0 | 1) {
    return this.post<ReplyWith<unknown> & Totals>('FoodDeliveryShoppingCart', 'RemoveAllDiscountCoupons', {
      cid: this.getCustomerId(),
      d: deliveryCharges,
      o: orderType,
      t: fromPaymentPage,
    });
  }

  // ---- food checkout, whose payment actions serve the general shop too

  getFooDeliveryBillingAddress(customerId: number) {
    return this.get<ReplyWith<CheckoutAddresses>>('FoodDeliveryCheckout', 'BillingAddress', {
      customerId,
    });
  }

  saveFoodDeliveryCheckoutAddress(billingId: number, shippingId: number, isSame: boolean, orderTotal?: string) {
    // The body is the same as in saveCheckouAddress. Only the controller and the expected reply
    // differ.
    const body = this.chosenAddresses(billingId, shippingId, isSame, orderTotal);
    return this.post('FoodDeliveryCheckout', 'SelectBillingAddress', body);
  }

  VerifyAddress(place: AddressCheck) {
    return this.post('FoodDeliveryCheckout', 'VerifyAddress', {
      a: this.json(place),
      l: this.languageId,
    });
  }

  getFoodDeliveryCheckoutData(customerId: number, deliveryMethodId: number | string, vendorId: number) {
    return this.get<ApiReply & CheckoutReply>('FoodDeliveryCheckout', 'Checkout', {
      customerId,
      l: this.languageId,
      d: this.shopTypeId,
      dm: deliveryMethodId,
      vendorId,
    });
  }

  getShippingMethods() {
    return this.get<ReplyWith<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] }> & Refusable>(
      'FoodDeliveryCheckout',
      'GetShippingMethods',
      { customerId: this.getCustomerId(), l: this.languageId },
    );
  }

  /**
   * The order type travels as `co` here, but as `o` in the coupon calls.
   */
  getPaymentMethods(orderType: OrderType) {
    return this.get<ReplyWith<PaymentMethodModel> & ReplyWith<PaymentSetting, 's'> & Refusable>(
      'FoodDeliveryCheckout',
      'GetPaymentMethods',
      { customerId: this.getCustomerId(), l: this.languageId, co: orderType },
    );
  }

  /**
   * The name and the system name share one field, joined by three underscores: "Ground" and
   * "Rate.Fixed" become "Ground___Rate.Fixed". Their order and the separator belong to the request
   * format.
   */
  SelectShippingMethod(method: ShippingMethod) {
    return this.post('FoodDeliveryCheckout', 'SelectShippingMethod', {
      cid: this.getCustomerId(),
      a: `${method.Name}___${method.ShippingRateComputationMethodSystemName}`,
    });
  }

  SelectPaymentMethod(systemName: string, useRewardPoints: boolean) {
    return this.post<ReplyWith<Pick<PaymentMethodOption, 'ShortName'>>>('FoodDeliveryCheckout', 'SelectPaymentMethod', {
      cid: this.getCustomerId(),
      a: systemName,
      i: useRewardPoints,
    });
  }

  getEWalletPasswordSatus(memberNumber: string | undefined, password: string) {
    return this.post('FoodDeliveryCheckout', 'CheckEwalletCredential', {
      s: memberNumber,
      a: password,
      cid: this.getCustomerId(),
    });
  }

  getMemNo() {
    return this.get<string>('customer', 'GetMemberNo', { customerId: this.getCustomerId() });
  }

  /** Replies the gateway's text when the payment method is an online one. */
  chekoutFoodDeliveryOrder(cart: ShoppingCartModel) {
    // `r` is either the placed orders or a text, so the caller has to check its type before
    // reading an order from it.
    return this.post<ReplyWith<PlacedOrders | string>>('FoodDeliveryCheckout', 'Checkout', this.order(cart));
  }

  PlacedOrderNotifications(orderId: number) {
    return this.post('FoodDeliveryCheckout', 'PlacedOrderNotifications', {
      c: this.text(this.getCustomerId()),
      l: this.text(this.languageId),
      o: this.json(orderId),
    });
  }

  // ---- cart, wishlist and checkout of the general shop

  addtocart(productId: number, quantity = 1) {
    // ClearCart stands after the spread, so it wins over any value of that name in the addition.
    const request = { ...this.addition(productId, quantity), ClearCart: true };
    return this.forProduct(productId, () => this.changeCart(request));
  }

  addToWishlist(productId: number) {
    // The 1 is the quantity. The third argument sets this addition apart from the one for the
    // cart, which leaves it out. Without it, both would build the same addition.
    return this.forProduct(productId, () => this.changeCart(this.addition(productId, 1, 2)));
  }

  /**
   * Skips forProduct, so no product is noted for a guest at this point.
   */
  updateCartItem(request: AddToCartRequest, customerId: number) {
    return this.changeCart(request, customerId);
  }

  addtocartDetails(productId: number, quantity = 1, selections: ProductAttributeSelection[] = []) {
    // Has the same fields as the food variant, except that no language is added.
    const body = this.withAttributes(productId, quantity, selections);
    return this.forProduct(productId, () => this.post<TextReply>('ShoppingCart', 'AddProductToCart_Details', body));
  }

  getCartlist() {
    return this.get<CartReply>('ShoppingCart', 'Cart', { customerId: this.getCustomerId() });
  }

  applyDiscountCoupon(code: string) {
    return this.post<ReplyWith<CouponReply> & Totals & Refusable>('ShoppingCart', 'ApplyDiscountCouponCode', {
      a: code,
      s: null,
      cid: this.getCustomerId(),
      l: this.languageId,
    });
  }

  RemoveDiscountCoupon(discountId: number) {
    return this.post<ReplyWith<unknown> & Totals>('ShoppingCart', 'RemoveDiscountCoupon', {
      a: discountId,
      cid: this.getCustomerId(),
    });
  }

  /**
   * The body is passed on as it is, so the caller has to fill in the customer id inside it.
   */
  applyGiftCard(body: { discountInfoModel: { CouponCode: string; CustomerId: number } }) {
    return this.post<CartReply>('ShoppingCart', 'ApplyGiftCard', body);
  }

  /**
   * Doesn't note the product for a guest, as addToWishlist does through forProduct. A caller that
   * needs this does it first, as WishlistService.toggle does.
   */
  removeFromWishlistItem(productId: number) {
    return this.get('ShoppingCart', 'UpdateWishlistItem', {
      productId,
      customerId: this.getCustomerId(),
    });
  }

  /** Also notes the answer on the item. */
  isProductInWishlist(item: { isProductInWishlist?: boolean }, productId: number): boolean {
    // If there is no list yet, an empty one is created in the shared variables themselves, so
    // later readers find an array too.
    const entries = (this.values.usersWishList ??= []) as { ProductId?: number; productId?: number }[];
    const isIn = entries.some((entry) => entry.ProductId === productId || entry.productId === productId);
    return (item.isProductInWishlist = isIn);
  }

  getBillingAddress(customerId: number) {
    return this.get<ReplyWith<CheckoutAddresses, 'r' | 'i'> & Refusable>('checkout', 'BillingAddress', {
      customerId,
    });
  }

  /** A text in `s` means that payment may follow. */
  saveCheckouAddress(billingId: number, shippingId: number, isSame: boolean, orderTotal?: string) {
    const body = this.chosenAddresses(billingId, shippingId, isSame, orderTotal);
    return this.post<TextReply<'s'>>('checkout', 'SelectBillingAddress', body);
  }

  getCheckoutData(customerId: number) {
    return this.get<CartReply>('checkout', 'Checkout', { customerId, l: this.languageId });
  }

  /**
   * Sends the same body as chekoutFoodDeliveryOrder, but its reply type has no text in `r`.
   */
  chekoutMyOrder(cart: ShoppingCartModel) {
    return this.post<ReplyWith<PlacedOrders>>('checkout', 'Checkout', this.order(cart));
  }

  // ---- after the order

  postOrderReview(review: { AddOrderReview: AddOrderReview }) {
    return this.review('Order', review);
  }

  postFoodDeliveryOrderReview(review: { AddOrderReview: AddOrderReview }) {
    return this.review('FoodDeliveryOrder', review);
  }

  /**
   * Both kinds of review use the same action name and body, and only the controller tells them
   * apart. The JSON includes the outer AddOrderReview key.
   */
  private review(controller: 'Order' | 'FoodDeliveryOrder', review: object) {
    return this.post<ReplyWith<unknown>>(controller, 'SubmitOrderReview', {
      s: this.json(review),
      cid: this.getCustomerId(),
    });
  }

  getCustomerReturnRequest() {
    // The body is given as a list of pairs, not as an object: for customer 12 it is
    // [['customerId', 12]].
    return this.post<ReplyWith<CustomerReturnRequest[]>>('ReturnRequest', 'CustomerReturnRequests', [
      ['customerId', this.getCustomerId()],
    ]);
  }

  /** The file comes as Base64 text. */
  getCustomerReturnRequestUploadedFile(downloadId: number) {
    return this.get<TextReply>('Order', 'GetDownloadFile', { downloadId });
  }

  getProductByIdForEmail(productId: number) {
    return this.get<ProductByMail>('Product', 'GetEmailAFriend', {
      productId,
      customerId: this.getCustomerId(),
    });
  }

  /**
   * Takes the same record type that getProductByIdForEmail replies, so that reply can be completed
   * and sent back.
   */
  sendProductDetailByEmail(mail: ProductByMail) {
    return this.post<ReplyWith<{ SuccessfullySent: boolean; Result: string }>>('Product', 'ProductEmailAFriendSend', {
      s: this.json(mail),
      a: this.getCustomerId(),
    });
  }

  // ---- what requests have in common

  /** For a guest: sign-in opens and remembers the product. */
  private forProduct<Reply>(productId: number, request: () => Observable<Reply>): Observable<Reply> {
    // The product has to be noted before ifSignedIn runs, so that sign-in can find it. This
    // happens as soon as the method is called, not when somebody subscribes. The request comes as
    // a function, so that it isn't built ahead of the check.
    if (!this.values.isLogin) this.common.storePreviousPage(productId);
    return this.ifSignedIn(request);
  }

  /**
   * An empty list of selections is still sent in `s`, not left out.
   */
  private withAttributes(productId: number, quantity: number, selections: ProductAttributeSelection[]) {
    return {
      c: this.text(quantity),
      cid: this.getCustomerId(),
      r: this.text(productId),
      s: this.json(selections),
    };
  }

  /** The total travels without its currency. */
  private chosenAddresses(billingId: number, shippingId: number, isSame: boolean, orderTotal = '') {
    // Everything before the first digit of the total is cut off: "$1,234.50" becomes "1,234.50",
    // with its comma. A total without a digit gives undefined in `b`. The flag in `f` goes as the
    // text "true" or "false".
    return {
      cid: this.getCustomerId(),
      b: /\d.*/.exec(orderTotal)?.[0],
      a: billingId,
      i: shippingId,
      f: String(isSame),
    };
  }

  /**
   * Both checkouts use this body, so a change here reaches food orders and the general shop alike.
   */
  private order(cart: ShoppingCartModel) {
    return { a: this.json(cart), l: this.text(this.languageId) };
  }
}
