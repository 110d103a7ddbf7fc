import type { DeliveryMethod, DiscountType } from '../utility/enums.ts';

/** A change to a cart or, as type 2, to the wishlist. */
export interface AddToCartRequest {
  productId: number;
  shoppingCartTypeId: 1 | 2;
  /** Units to add; -1 takes one away. */
  quantity: number;
  customerId: number;
  forceredirection: false;
  DeleteQuantityFlag: boolean;
  /** Empties the cart first. */
  ClearCart?: boolean;
  /** The product's line, when it has one. */
  ShoppingCartItemId?: number;
}

export interface MinimumOrderNotice {
  HideShowMinimumOrderValue: boolean;
  MinimumOrderValueMessage: string;
  ShowMinimumOrderNotAcceptMessage: boolean;
  MinimumOrderNotAcceptMessage: string;
}

export interface AddedCartLine extends MinimumOrderNotice {
  shoppingCartItemId: number;
  customerId: number;
  ProductId: number;
}

export interface AddToCartResult {
  /** The changed line stands first. */
  shoppingCart: AddedCartLine[];
  /** The question to ask before another vendor's products leave the cart. */
  ClearCartErrorMessage: string | null;
  ErrorMessage: string | null;
}

interface SelectedValue {
  EnteredQuantity: 1;
  ProductAttributeSelectedValueId: number;
  ProductId: number;
  attributeSelectedValues?: [];
}

/** What the customer has chosen of one attribute. */
export interface ProductAttributeSelection {
  ProductId: number;
  UpdatedShoppingCartItemId: number;
  ProductAttributeMappingId: number;
  PriceAdjustmentValue: number;
  ProductAttributeSelectedValues: SelectedValue[];
  EnteredQuantity?: 1;
  attributeSelectedValues: [];
}

export interface ShoppingCartItem {
  Id: number;
  ProductId: number;
  ProductName: string;
  Quantity: number;
}

export interface OrderTotals {
  SubTotal: string;
  SubTotalAmount: number;
  OrderTotal: string;
  OrderTotalAmount: number;
}

export interface DiscountBox {
  IsApplied: boolean;
  Messages: string[];
  AppliedDiscountsWithCodes: { Id: number; CouponCode: string; DiscountTypeId: DiscountType }[];
}

export interface ShoppingCartModel extends MinimumOrderNotice {
  Items: ShoppingCartItem[];
  OrderTotals: OrderTotals;
  DiscountBox: DiscountBox;
}

/** A cart as it is replied, the model standing first in a list. */
export interface CartReply<Cart = ShoppingCartModel> {
  shoppingCartModel: Cart[];
}

export interface CouponReply {
  DiscountBox: DiscountBox;
}

export interface CouponcodeDetails {
  CouponId: number;
  Couponcode: string;
  Name: string;
  DiscountTypeId: DiscountType;
  /** 0: for any. */
  DeliveryMethodId: DeliveryMethod | 0;
  UsePercentage: boolean;
  DiscountPercentage: number;
  MaximumDiscountAmount: number | null;
  /** "-" when it has no end. */
  EndDate: string | null;
  MinOrderSubTotal: number | null;
  MinOrderTotal: number | null;
}

/** The place that an order goes to, for the vendor's reach. */
export interface AddressCheck {
  CustomerLatitude: number;
  CustomerLongitude: number;
  SelectedAddressId: number;
}

/** The chosen coupon's circumstances: all 0 for an order, the subscription's own otherwise. */
export interface CouponCircumstances {
  /** The subscribed product. */
  cid: number;
  /** Its quantity. */
  h: number;
  /** The number of deliveries. */
  g: number;
}

export interface PaymentMethodOption {
  PaymentMethodSystemName: string;
  Name: string;
  /** "CC": paid online. */
  ShortName: string;
  Selected: boolean;
}

export interface PaymentMethodModel {
  PaymentMethods: PaymentMethodOption[];
}

export interface PaymentSetting {
  BypassPaymentMethodSelectionIfOnlyOne: boolean;
}

export interface CheckoutCompletedModel {
  OrderId: number;
  orderDate: string;
  OrderStatusName: string;
}

export interface PlacedOrders {
  checkoutCompletedModels: CheckoutCompletedModel[];
}

export interface ShippingMethod {
  Name: string;
  ShippingRateComputationMethodSystemName: string;
  Selected: boolean;
}
