import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, type Observable } from 'rxjs';
import type { OrderType } from '../../common/enums.ts';
import type { ApiReply, ReplyWith, TextReply } from '../../records/envelope.ts';
import {
  checkoutFieldsToFill,
  couponFieldsToFill,
  totalsFieldsToFill,
  type AddedCartLine,
  type AddressCheck,
  type AddToCartRequest,
  type AddToCartResult,
  type CheckoutReply,
  type SubscriptionForCoupon,
  type CouponReply,
  type OrderTotals,
  type PaymentMethodModel,
  type PaymentMethodOption,
  type PaymentSetting,
  type PlacedOrders,
  type ProductAttributeSelection,
  type ShippingMethod,
  type ShoppingCartModel,
} from '../../records/food-order.ts';
import { productFieldsToFill, type ProductOverview } from '../../records/storefront.ts';
import { SubscriptionApi } from './subscription-api.ts';

export interface WithErrorMessage {
  /** The reason why the reply has no `r`. */
  ErrorMessage?: string | null;
}

export type Totals = ReplyWith<OrderTotals, 'l'>;

export abstract class FoodOrderApi extends SubscriptionApi {
  private readonly navigation = inject(NavController);

  // ---- dishes and food cart

  GetVendorMenuProductById(vendorId: number, productId: number) {
    return this.post<ReplyWith<ProductOverview, 'l'>>('FoodDeliveryDetails', 'GetVendorMenuProductById', {
      a: this.encryptJson(vendorId),
      s: this.encryptJson(this.getCustomerId()),
      l: this.languageId,
      p: this.encryptJson(productId),
    }).fillMissing({ l: productFieldsToFill });
  }

  foodDeliveryAddToCartProduct(request: AddToCartRequest, customerId: number) {
    return this.ifSignedIn(request.productId, () =>
      this.post<AddToCartResult>('FoodDeliveryShoppingCart', 'AddProductToCart_Catalog', {
        a: this.encryptJson(request),
        cid: customerId,
        l: this.languageId,
      }).fillMissing({ shoppingCart: [] }),
    );
  }

  /** If the cart has products of another vendor, the reply's `h` is the question whether to remove them. */
  foodDeliveryAddToCartProductWithAttributes(
    productId: number,
    quantity = 1,
    selections: ProductAttributeSelection[] = [],
  ) {
    type Reply = TextReply<'r' | 'h'> & ReplyWith<AddedCartLine, 'g'>;
    return this.ifSignedIn(productId, () =>
      this.post<Reply>('FoodDeliveryShoppingCart', 'FoodDeliveryAddProductToCartDetails', {
        ...this.addToCartFields(productId, quantity, selections),
        l: this.languageId,
      }),
    );
  }

  getFoodDeliveryCartListCount() {
    return this.get<number>('FoodDeliveryShoppingCart', 'ShoppingCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }

  /** Removes an item from the food cart or from the general shop's cart. */
  removeItemFromCart(itemId: number) {
    const query = { shoppingCartItemModelId: itemId, customerId: this.getCustomerId() };
    return this.get('ShoppingCart', 'RemoveProductFromCart', query);
  }

  clearCart() {
    return this.post('FoodDeliveryCheckout', 'ClearCart');
  }

  applyFoodDeliveryDiscountCoupon(
    code: string,
    subTotal: number,
    orderTotal: number,
    deliveryCharges: number,
    orderType: OrderType,
    { cid, h, g }: SubscriptionForCoupon,
  ) {
    return this.post<ReplyWith<CouponReply> & Totals & WithErrorMessage>(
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
    ).fillMissing({ r: couponFieldsToFill, l: totalsFieldsToFill });
  }

  RemoveAllFoodDeliveryDiscountCoupons(deliveryCharges: number, orderType: OrderType, isFromPaymentPage: 0 | 1) {
    return this.post<ReplyWith<unknown> & Totals>('FoodDeliveryShoppingCart', 'RemoveAllDiscountCoupons', {
      cid: this.getCustomerId(),
      d: deliveryCharges,
      o: orderType,
      t: isFromPaymentPage,
    }).fillMissing({ l: totalsFieldsToFill });
  }

  // ---- food checkout; the general shop uses some of these requests, too

  getFooDeliveryBillingAddress(customerId: number) {
    return this.get('FoodDeliveryCheckout', 'BillingAddress', { customerId });
  }

  saveFoodDeliveryCheckoutAddress(billingId: number, shippingId: number, isSame: boolean, orderTotal?: string) {
    const body = this.addressFields(billingId, shippingId, isSame, orderTotal);
    return this.post('FoodDeliveryCheckout', 'SelectBillingAddress', body);
  }

  VerifyAddress(place: AddressCheck) {
    return this.post('FoodDeliveryCheckout', 'VerifyAddress', {
      a: this.encryptJson(place),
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
    }).fillMissing({ shoppingCartModel: [checkoutFieldsToFill] });
  }

  getShippingMethods() {
    return this.get<ReplyWith<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] }> & WithErrorMessage>(
      'FoodDeliveryCheckout',
      'GetShippingMethods',
      { customerId: this.getCustomerId(), l: this.languageId },
    ).fillMissing({ r: { ShippingMethods: [] } });
  }

  getPaymentMethods(orderType: OrderType) {
    return this.get<ReplyWith<PaymentMethodModel> & ReplyWith<PaymentSetting, 's'> & WithErrorMessage>(
      'FoodDeliveryCheckout',
      'GetPaymentMethods',
      { customerId: this.getCustomerId(), l: this.languageId, co: orderType },
    ).fillMissing({ r: { PaymentMethods: [] } });
  }

  /** `method` is the method's name and system name with "___" between them; empty if the customer has chosen none. */
  SelectShippingMethod(method: string) {
    return this.post('FoodDeliveryCheckout', 'SelectShippingMethod', {
      cid: this.getCustomerId(),
      a: method,
    });
  }

  /** `systemName` is empty if the customer has chosen no method. */
  SelectPaymentMethod(systemName: string, useRewardPoints: boolean) {
    return this.post<ReplyWith<Pick<PaymentMethodOption, 'ShortName'>>>('FoodDeliveryCheckout', 'SelectPaymentMethod', {
      cid: this.getCustomerId(),
      a: systemName || undefined,
      i: useRewardPoints,
    });
  }

  getEWalletPasswordSatus(memberNumber: string | undefined, password: string) {
    return this.post('FoodDeliveryCheckout', 'CheckEwalletCredential', {
      s: memberNumber,
      a: password || undefined,
      cid: this.getCustomerId(),
    });
  }

  getMemNo() {
    return this.get<string>('customer', 'GetMemberNo', { customerId: this.getCustomerId() });
  }

  /** If the customer pays online, the reply's `r` is a text that the payment page needs. */
  chekoutFoodDeliveryOrder(cart: ShoppingCartModel) {
    return this.post<ReplyWith<PlacedOrders | string>>('FoodDeliveryCheckout', 'Checkout', this.orderFields(cart));
  }

  PlacedOrderNotifications(orderId: number) {
    return this.post('FoodDeliveryCheckout', 'PlacedOrderNotifications', {
      c: this.encryptText(this.getCustomerId()),
      l: this.encryptText(this.languageId),
      o: this.encryptJson(orderId),
    });
  }

  // ---- shared by several requests

  /**
   * Sends a request about a product for signed-in customers. For guests it opens the sign-in page, and completes
   * without a reply. It stores the current page and the product, so that the guest can return after signing in.
   */
  protected ifSignedIn<Reply>(productId: number, request: () => Observable<Reply>): Observable<Reply> {
    if (this.values.isLogin) return request();
    this.common.storePreviousPage(productId);
    void this.navigation.navigateRoot('/sign-in');
    return EMPTY;
  }

  protected addToCartFields(productId: number, quantity: number, selections: readonly object[]) {
    return {
      c: this.encryptText(quantity),
      cid: this.getCustomerId(),
      r: this.encryptText(productId),
      s: this.encryptJson(selections),
    };
  }

  /** The total is sent without the currency in front of it. */
  protected addressFields(billingId: number, shippingId: number, isSame: boolean, orderTotal = '') {
    return {
      cid: this.getCustomerId(),
      b: /\d.*/.exec(orderTotal)?.[0] ?? '',
      a: billingId,
      i: shippingId,
      f: String(isSame),
    };
  }

  protected orderFields(cart: ShoppingCartModel) {
    return { a: this.encryptJson(cart), l: this.encryptText(this.languageId) };
  }
}
