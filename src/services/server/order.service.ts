import { Service } from '@angular/core';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import {
  cartFieldsToFill,
  couponFieldsToFill,
  goodsCheckoutFieldsToFill,
  totalsFieldsToFill,
  type AddToCartRequest,
  type AddToCartResult,
  type CartReply,
  type CouponReply,
  type GoodsCheckoutModel,
  type PlacedOrders,
  type ShoppingCartModel,
} from '../../records/food-order.ts';
import { addressChoiceFieldsToFill, type AddressChoice } from '../../records/location.ts';
import type { AddOrderReview, CustomerReturnRequest } from '../../records/orders.ts';
import type { GoodsOptionChoice, ProductRecommendation } from '../../records/shop.ts';
import { isEntryOf } from '../hearts/wishlist-entry.ts';
import { FoodOrderApi, type WithErrorMessage, type Totals } from './food-order-api.ts';

/**
 * Requests for the general shop's cart and checkout, and for what follows an order, such as reviews and returns. Many
 * others are inherited, such as those for food orders.
 */
@Service()
export class OrderService extends FoodOrderApi {
  // ---- cart, wishlist and checkout of the general shop

  getCartListCount() {
    return this.get<number>('ShoppingCart', 'ShoppingCartlistCount', { customerId: this.getCustomerId() });
  }

  getWishlistCount() {
    return this.get<number>('ShoppingCart', 'WishlistCount', { customerId: this.getCustomerId() });
  }

  addtocart(productId: number, quantity = 1) {
    const request = { ...this.newCartEntry(productId, quantity), ClearCart: true };
    return this.ifSignedIn(productId, () => this.updateCartItem(request));
  }

  addToWishlist(productId: number) {
    return this.ifSignedIn(productId, () => this.updateCartItem(this.newCartEntry(productId, 1, 2)));
  }

  updateCartItem(request: AddToCartRequest, customerId = this.getCustomerId()) {
    return this.post<AddToCartResult>('ShoppingCart', 'AddProductToCart_Catalog', {
      a: this.encryptJson(request),
      cid: customerId,
    }).fillMissing({ shoppingCart: [] });
  }

  /** Type 1 is the cart, type 2 is the wishlist. */
  private newCartEntry(productId: number, quantity: number, type: 1 | 2 = 1): AddToCartRequest {
    return {
      productId,
      shoppingCartTypeId: type,
      quantity,
      customerId: this.values.customerId,
      forceredirection: false,
      DeleteQuantityFlag: false,
    };
  }

  addtocartDetails(productId: number, quantity = 1, choices: readonly GoodsOptionChoice[] = []) {
    const body = this.addToCartFields(productId, quantity, choices);
    return this.ifSignedIn(productId, () => this.post<TextReply>('ShoppingCart', 'AddProductToCart_Details', body));
  }

  applyDiscountCoupon(code: string) {
    return this.post<ReplyWith<CouponReply> & Totals & WithErrorMessage>('ShoppingCart', 'ApplyDiscountCouponCode', {
      a: code,
      s: null,
      cid: this.getCustomerId(),
      l: this.languageId,
    }).fillMissing({ r: couponFieldsToFill, l: totalsFieldsToFill });
  }

  RemoveDiscountCoupon(discountId: number) {
    return this.post<ReplyWith<unknown> & Totals>('ShoppingCart', 'RemoveDiscountCoupon', {
      a: discountId,
      cid: this.getCustomerId(),
    }).fillMissing({ l: totalsFieldsToFill });
  }

  applyGiftCard(body: { discountInfoModel: { CouponCode: string; CustomerId: number } }) {
    return this.post<CartReply>('ShoppingCart', 'ApplyGiftCard', body).fillMissing({
      shoppingCartModel: [cartFieldsToFill],
    });
  }

  removeFromWishlistItem(productId: number) {
    const query = { productId, customerId: this.getCustomerId() };
    return this.get('ShoppingCart', 'UpdateWishlistItem', query);
  }

  /** Also stores the result in `item`. */
  isProductInWishlist(item: { isProductInWishlist?: boolean }, productId: number): boolean {
    const isInWishlist = !!this.values.usersWishList?.some((entry) => isEntryOf(entry, productId));
    return (item.isProductInWishlist = isInWishlist);
  }

  getBillingAddress(customerId: number) {
    return this.get<ReplyWith<AddressChoice, 'r' | 'i'> & WithErrorMessage>('checkout', 'BillingAddress', {
      customerId,
    }).fillMissing({ r: addressChoiceFieldsToFill, i: addressChoiceFieldsToFill });
  }

  /** If the reply's `s` is not empty, the customer can go on to the payment. */
  saveCheckouAddress(billingId: number, shippingId: number, isSame: boolean, orderTotal?: string) {
    const body = this.addressFields(billingId, shippingId, isSame, orderTotal);
    return this.post<TextReply<'s'>>('checkout', 'SelectBillingAddress', body);
  }

  getCheckoutData(customerId: number) {
    return this.get<CartReply<GoodsCheckoutModel>>('checkout', 'Checkout', {
      customerId,
      l: this.languageId,
    }).fillMissing({
      shoppingCartModel: [goodsCheckoutFieldsToFill],
    });
  }

  chekoutMyOrder(cart: ShoppingCartModel) {
    return this.post<ReplyWith<PlacedOrders>>('checkout', 'Checkout', this.orderFields(cart)).fillMissing({
      r: { checkoutCompletedModels: [] },
    });
  }

  // ---- after the order

  postOrderReview(review: { AddOrderReview: AddOrderReview }) {
    return this.postReview('Order', review);
  }

  postFoodDeliveryOrderReview(review: { AddOrderReview: AddOrderReview }) {
    return this.postReview('FoodDeliveryOrder', review);
  }

  private postReview(controller: 'Order' | 'FoodDeliveryOrder', review: object) {
    return this.post<ReplyWith<unknown>>(controller, 'SubmitOrderReview', {
      s: this.encryptJson(review),
      cid: this.getCustomerId(),
    });
  }

  getCustomerReturnRequest() {
    return this.post<ReplyWith<CustomerReturnRequest[]>>('ReturnRequest', 'CustomerReturnRequests', [
      ['customerId', this.getCustomerId()],
    ]).fillMissing({ r: [] });
  }

  /** The reply's `r` is the file as Base64 text. `downloadId` is a GUID. */
  getCustomerReturnRequestUploadedFile(downloadId: string) {
    return this.get<TextReply>('Order', 'GetDownloadFile', { downloadId });
  }

  getProductByIdForEmail(productId: number) {
    return this.get<ProductRecommendation>('Product', 'GetEmailAFriend', {
      productId,
      customerId: this.getCustomerId(),
    });
  }

  sendProductDetailByEmail(mail: ProductRecommendation) {
    return this.post<ReplyWith<{ SuccessfullySent: boolean; Result: string }>>('Product', 'ProductEmailAFriendSend', {
      s: this.encryptJson(mail),
      a: this.getCustomerId(),
    });
  }
}
