import type { DeliveryMethod, DiscountType } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import { addressParts, type AddressChoice, type CustomerAddress } from './location.ts';
import type { Parts } from './parts.ts';
import type { ShopType } from './shell.ts';
import type { PictureModel } from './storefront.ts';

// Amounts come twice: as a text to show, and as a number to compute with, whose name ends in "Amount".

// ---- changes to a cart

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

/** What the vendor's minimum order says about a cart. */
export interface MinimumOrderNotice {
  /** The cart may not go to checkout yet, and why. */
  HideShowMinimumOrderValue: boolean;
  MinimumOrderValueMessage: string;
  /** The customer has to read the next text now. */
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

// ---- a cart

/** A line of a cart, a checkout or the wishlist. */
export interface ShoppingCartItem {
  Id: number;
  ProductId: number;
  ProductName: string;
  Picture?: PictureModel;
  Quantity: number;
  UnitPrice: string;
  /** HTML: the price of one unit before surcharges. */
  ProductUnitPrice: string;
  SubTotal: string;
  /** What the line saves. */
  Discount: string | null;
  /** HTML; "[+" marks a choice with a surcharge. In the general shop it may be a plain text. */
  AttributeInfo: string | null;
  DisableRemoval?: boolean;
}

export interface TaxRateEntry {
  Rate: string | number;
  Value: string;
}

export interface TaxSummary {
  TaxName: string;
  TaxRate: number;
  /** 1 for a percentage; from 5 on a charge without one. */
  TaxTypeId: number;
  TaxAmountString: string;
}

export interface OrderTotals {
  SubTotal: string;
  SubTotalAmount: number;
  /** What a coupon on the sub-total saves. */
  SubTotalDiscount: string | null;
  SubTotalDiscountAmount?: number;
  DisplayTax: boolean;
  DisplayTaxRates: boolean;
  Tax: string | null;
  TaxAmount: number;
  TaxRates: TaxRateEntry[];
  Taxes: TaxSummary[];
  /** Null without packaging charges. */
  PackagingChargesTotal: string | null;
  PackagingChargesTotalAmount: number;
  PackagingChargesTaxRateInfo: TaxSummary[];
  SecurityDepositEnabled: boolean;
  SecurityDepositTotal: string;
  SecurityDepositTotalAmount: number;
  SecurityDepositTaxRateInfo: TaxSummary[];
  OrderGrandTotal: string | null;
  OrderGrandTotalAmount: number;
  /** The same amount as the grand total. */
  OrderTotal: string | null;
  OrderTotalAmount: number;
  /** What a coupon on the order total saves. The grand total does not contain it yet. */
  OrderTotalDiscount: string | null;
  OrderTotalDiscountAmount?: number;
  RedeemedRewardPoints: number;
  WillEarnRewardPoints: number;

  // of the general shop
  RequiresShipping?: boolean;
  HideShippingTotal?: boolean;
  SelectedShippingMethod?: string | null;
  /** Null until it is known. */
  Shipping?: string | null;
  PaymentMethodAdditionalFee?: string | null;
  /** What the redeemed points pay. */
  RedeemedRewardPointsAmount?: string | null;

  // of meal subscriptions
  DeliveryChargesTotal?: string | null;
  DeliveryChargesTotalAmount?: number;
  DeliveryChargesTaxRateInfo?: TaxSummary[];
  PackagingChargesEnabled?: boolean;
  NoOfDeliveries?: number;
}

export const totalsParts: Parts<OrderTotals> = {
  TaxRates: [],
  Taxes: [],
  PackagingChargesTaxRateInfo: [],
  SecurityDepositTaxRateInfo: [],
  DeliveryChargesTaxRateInfo: [],
};

export interface AppliedDiscount {
  CouponCode: string;
  Id: number;
  DiscountTypeId: DiscountType;
}

/** The coupon box of a cart. */
export interface DiscountBox {
  /** Coupons can be used here. */
  Display: boolean;
  /** In the reply to a code: it was accepted. */
  IsApplied: boolean;
  /** The coupon in use stands first. */
  AppliedDiscountsWithCodes: AppliedDiscount[];
  Messages: string[];
  /** The coupon in use, noted here by the page that shows the box. */
  CurrentCode?: string | null;
  Id?: number;
}

export const discountParts: Parts<DiscountBox> = { AppliedDiscountsWithCodes: [], Messages: [] };

export interface GiftCardBox {
  Display: boolean;
  Message: string | null;
}

export interface ShoppingCartModel extends MinimumOrderNotice {
  /** Empty for an empty cart. */
  Items: ShoppingCartItem[];
  OrderTotals: OrderTotals;
  DiscountBox: DiscountBox | null;
  /** Each `Value` is a `DeliveryMethod` as text. */
  DeliveryMethods: SelectListItem[];
  /** The one vendor whose products a food cart holds; 0 for an empty one. */
  VendorId: number;
  vendorName: string;

  // of the general shop
  IsEditable?: boolean;
  GiftCardBox?: GiftCardBox;
  GiftCards?: { CouponCode: string; Amount: string }[];
}

export const cartParts: Parts<ShoppingCartModel> = {
  Items: [],
  OrderTotals: totalsParts,
  'DiscountBox?': discountParts,
  DeliveryMethods: [],
  GiftCards: [],
};

/** A cart as it is replied, the model standing first in a list. */
export interface CartReply<Cart = ShoppingCartModel> {
  shoppingCartModel: Cart[];
}

// ---- coupons

export interface CouponReply {
  DiscountBox: DiscountBox;
}

export const couponParts: Parts<CouponReply> = { DiscountBox: discountParts };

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

/** A coupon in the list that the customer chooses from. */
export interface OfferedCoupon extends CouponcodeDetails {
  /** The order does not reach the coupon's minimum. */
  IsDisabled: boolean;
  /** What it lacks. */
  DiscountNote: string | null;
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

// ---- checkout

/** The place that an order goes to, for the vendor's reach. */
export interface AddressCheck {
  CustomerLatitude: number;
  CustomerLongitude: number;
  SelectedAddressId: number;
}

export interface DeliveryTimeSlot {
  FromTime: string;
  ToTime: string;
  /** As it is shown. */
  TimeSlot: string;
  DisableSlot: boolean;
}

export interface DayOfWeekSlot {
  Date: string;
  DayString: string;
  DeliveryTimeSlots: DeliveryTimeSlot[];
  /** Marks of the checkout page, which travel back with the order. */
  selectedDay?: boolean;
  activeTimeSlots?: number;
}

/** A day and time as the customer has picked them. */
export interface ChosenTimeSlot {
  selectedDate: string;
  /** "from-to" */
  itemSlot: string;
  fromTime: string;
  toTime: string;
  TimeSlot: string;
}

export interface OrderReviewData {
  BillingAddress: CustomerAddress | null;
  ShippingAddress?: CustomerAddress | null;
  DeliveryMethodText: string;
}

export interface CashbackWalletSettings {
  PerOrderCashbackEnabled: boolean;
  PerOrderCashbackPercentage: number;
  /** The collected cashback is spent on the order that finds the count at this number. */
  PerOrderCashbackUseEveryXOrder: number;
  /** 0: no cap. */
  PerOrderMaximumCashbackAmount: number;
}

/** Details of a cheque, which the customer types. */
export interface ChequeDetails {
  BankName?: string;
  BranchName?: string;
  ChequeDDNo?: string;
  HChequeDDDate?: string;
}

/** What the steps of the general shop's checkout hand on to each other. */
export interface CheckoutRawData extends Partial<AddressChoice>, ChequeDetails {
  selectedBillingAddressId?: number;
  selectedShippingAddressId?: number;
  txtAccHolder?: string;
  customerId?: number;
  PaymentMethodSystemName?: string;
  BypassShippingMethodSelectionIfOnlyOne?: boolean;
  BypassPaymentMethodSelectionIfOnlyOne?: boolean;
}

/** A cart of the general shop on its way to an order. The client adds who it is and the cheque, and posts it whole. */
export interface GoodsCheckoutModel extends ShoppingCartModel, ChequeDetails {
  OrderReviewData: GoodsReviewData | null;
  paymentMethodSystemName: string;
  /** For a method that is paid on a page of the site: what that page has to be told. */
  PaymentInfo?: string | null;
  CustomerId?: number;
}

export interface GoodsReviewData {
  BillingAddress: CustomerAddress | null;
  ShippingAddress: CustomerAddress | null;
  PaymentMethod: string;
  ShippingMethod: string | null;
}

/** A food cart on its way to an order. The client completes it and posts it whole. */
export interface CheckoutModel extends ShoppingCartModel, ChequeDetails {
  OrderReviewData: OrderReviewData | null;
  ShopType: ShopType | null;
  /** Not empty when the order can't go to the chosen place. */
  VendorFarAway: string;
  /** Not empty when the cart belongs to another shop type than the chosen one. */
  DifferentShopType: string;

  DayOfWeekList: DayOfWeekSlot[];
  ScheduledDeliveryDate: string;
  /** "from-to" */
  ScheduledTimeSlot: string;
  TimeSlot: string;
  TotalTimeInMinutes: number;
  DistanceInKms: number;
  TotalPreparationTimeString: string;
  DeliveryCharges: number;

  /** Scope of the applied coupon, else 0. */
  DiscountTypeId: DiscountType | 0;
  PaymentMethodSystemName: string;
  ShortName: string;
  BypassPaymentMethodSelectionIfOnlyOne: boolean;
  CashbackWalletSettings: CashbackWalletSettings | null;
  OrderCashbacksCount: number;
  OrderCashbacksTotal: number;

  OrderCancellationEnabled: boolean;
  CancellationNote: string;
  ShortDescription: string;
  /** The server's reference of the uploaded document. */
  CheckoutFileUrl: string;

  // set by the client
  CustomerId?: number;
  CouponCodeName?: string | null;
  AdditionalNotes?: string;
  PreparationTimeInString?: string;
  AmountToPay?: number;
  EwalletAmount?: number;
  EwalletBalance?: number;
  OrderCashbackUsedAmount?: number;
}

const reviewParts = { 'BillingAddress?': addressParts, 'ShippingAddress?': addressParts };

export const goodsCheckoutParts: Parts<GoodsCheckoutModel> = { ...cartParts, 'OrderReviewData?': reviewParts };

export const checkoutParts: Parts<CheckoutModel> = {
  ...cartParts,
  'OrderReviewData?': reviewParts,
  DayOfWeekList: [{ DeliveryTimeSlots: [] }],
};

export interface CheckoutReply extends CartReply<CheckoutModel> {
  /** Not empty when the cart can't be ordered as it stands. */
  ClearCartErrorMessage?: string | null;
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
  EwalletPasswordEnabled: boolean;
  EwalletBalance: number;
  /** The most that the wallet pays of one order; 0: no cap. */
  MaximumPayAmount: number;
  /** The wallet pays from this discounted sub-total on; 0: always. */
  MinimumOrderSubTotalAmount: number;
  DisplayRewardPoints: boolean;
  UseRewardPoints: boolean;
  RewardPointsBalance: number;
  RewardPointsAmount: number | string;
}

export interface PaymentSetting {
  BypassPaymentMethodSelectionIfOnlyOne: boolean;
}

export interface ShippingMethod {
  Name: string;
  Fee: string;
  ShippingRateComputationMethodSystemName: string;
  Selected: boolean;
}

export interface CheckoutCompletedModel {
  OrderId: number;
  /** What the customer reads. */
  CustomOrderNumber?: string;
  orderDate: string;
  OrderStatusName: string;
}

export interface PlacedOrders {
  checkoutCompletedModels: CheckoutCompletedModel[];
}

/** What becomes of a document that a shop asks for with an order. */
export interface DocumentUploadReply {
  s?: 'Success' | null;
  /** Goes with the order as its `CheckoutFileUrl`. */
  d?: string | null;
  SuccessMessage?: string | null;
  ErrorMessage?: string | null;
}
