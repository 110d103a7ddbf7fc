import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { EMPTY, type Observable } from 'rxjs';
import type { OrderType } from '../../common/enums.ts';
import type { ApiReply, ReplyWith, TextReply } from '../../records/envelope.ts';
import {
  checkoutParts,
  couponParts,
  totalsParts,
  type AddedCartLine,
  type AddressCheck,
  type AddToCartRequest,
  type AddToCartResult,
  type CheckoutReply,
  type CouponCircumstances,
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
import { productParts, type ProductOverview } from '../../records/storefront.ts';
import { SubscriptionApi } from './subscription-api.ts';

export interface Refusable {
  /** Why there is no `r`. */
  ErrorMessage?: string | null;
}

export type Totals = ReplyWith<OrderTotals, 'l'>;

/** The food cart and its checkout. */
export abstract class FoodOrderApi extends SubscriptionApi {
  private readonly navigation = inject(NavController);

  // ---- food cart

  GetVendorMenuProductById(vendorId: number, productId: number) {
    return this.post<ReplyWith<ProductOverview, 'l'>>('FoodDeliveryDetails', 'GetVendorMenuProductById', {
      a: this.json(vendorId),
      s: this.json(this.getCustomerId()),
      l: this.languageId,
      p: this.json(productId),
    }).holding({ l: productParts });
  }

  foodDeliveryAddToCartProduct(request: AddToCartRequest, customerId: number) {
    return this.forProduct(request.productId, () =>
      this.post<AddToCartResult>('FoodDeliveryShoppingCart', 'AddProductToCart_Catalog', {
        a: this.json(request),
        cid: customerId,
        l: this.languageId,
      }).holding({ shoppingCart: [] }),
    );
  }

  /** The question in `h` asks whether another vendor's products may leave the cart. */
  foodDeliveryAddToCartProductWithAttributes(
    productId: number,
    quantity = 1,
    selections: ProductAttributeSelection[] = [],
  ) {
    type Reply = TextReply<'r' | 'h'> & ReplyWith<AddedCartLine, 'g'>;
    return this.forProduct(productId, () =>
      this.post<Reply>('FoodDeliveryShoppingCart', 'FoodDeliveryAddProductToCartDetails', {
        ...this.withAttributes(productId, quantity, selections),
        l: this.languageId,
      }),
    );
  }

  getFoodDeliveryCartListCount() {
    return this.get<number>('FoodDeliveryShoppingCart', 'ShoppingCartlistCount', {
      customerId: this.getCustomerId(),
    });
  }

  /** Serves both carts. */
  removeItemFromCart(lineId: number) {
    const query = { shoppingCartItemModelId: lineId, customerId: this.getCustomerId() };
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
    ).holding({ r: couponParts, l: totalsParts });
  }

  RemoveAllFoodDeliveryDiscountCoupons(deliveryCharges: number, orderType: OrderType, fromPaymentPage: 0 | 1) {
    return this.post<ReplyWith<unknown> & Totals>('FoodDeliveryShoppingCart', 'RemoveAllDiscountCoupons', {
      cid: this.getCustomerId(),
      d: deliveryCharges,
      o: orderType,
      t: fromPaymentPage,
    }).holding({ l: totalsParts });
  }

  // ---- food checkout, whose payment actions serve the general shop too

  getFooDeliveryBillingAddress(customerId: number) {
    return this.get('FoodDeliveryCheckout', 'BillingAddress', { customerId });
  }

  saveFoodDeliveryCheckoutAddress(billingId: number, shippingId: number, isSame: boolean, orderTotal?: string) {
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
    }).holding({ shoppingCartModel: [checkoutParts] });
  }

  getShippingMethods() {
    return this.get<ReplyWith<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] }> & Refusable>(
      'FoodDeliveryCheckout',
      'GetShippingMethods',
      { customerId: this.getCustomerId(), l: this.languageId },
    ).holding({ r: { ShippingMethods: [] } });
  }

  getPaymentMethods(orderType: OrderType) {
    return this.get<ReplyWith<PaymentMethodModel> & ReplyWith<PaymentSetting, 's'> & Refusable>(
      'FoodDeliveryCheckout',
      'GetPaymentMethods',
      { customerId: this.getCustomerId(), l: this.languageId, co: orderType },
    ).holding({ r: { PaymentMethods: [] } });
  }

  /** Name and system name of the method with "___" between them; empty when the customer has chosen none. */
  SelectShippingMethod(method: string) {
    return this.post('FoodDeliveryCheckout', 'SelectShippingMethod', {
      cid: this.getCustomerId(),
      a: method,
    });
  }

  /** Without a name when the customer has chosen none. */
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

  /** Replies the gateway's text when the payment method is an online one. */
  chekoutFoodDeliveryOrder(cart: ShoppingCartModel) {
    return this.post<ReplyWith<PlacedOrders | string>>('FoodDeliveryCheckout', 'Checkout', this.order(cart));
  }

  PlacedOrderNotifications(orderId: number) {
    return this.post('FoodDeliveryCheckout', 'PlacedOrderNotifications', {
      c: this.text(this.getCustomerId()),
      l: this.text(this.languageId),
      o: this.json(orderId),
    });
  }

  // ---- what requests have in common

  /** A guest's request is never made, and completes without a reply: sign-in opens and remembers the product. */
  protected forProduct<Reply>(productId: number, request: () => Observable<Reply>): Observable<Reply> {
    if (this.values.isLogin) return request();
    this.common.storePreviousPage(productId);
    void this.navigation.navigateRoot('/sign-in');
    return EMPTY;
  }

  protected withAttributes(productId: number, quantity: number, selections: readonly object[]) {
    return {
      c: this.text(quantity),
      cid: this.getCustomerId(),
      r: this.text(productId),
      s: this.json(selections),
    };
  }

  /** The total travels without its currency. */
  protected chosenAddresses(billingId: number, shippingId: number, isSame: boolean, orderTotal = '') {
    return {
      cid: this.getCustomerId(),
      b: /\d.*/.exec(orderTotal)?.[0] ?? '',
      a: billingId,
      i: shippingId,
      f: String(isSame),
    };
  }

  protected order(cart: ShoppingCartModel) {
    return { a: this.json(cart), l: this.text(this.languageId) };
  }
}
