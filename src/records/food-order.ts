import type { DeliveryMethod, DiscountType } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import { addressFieldsToFill, type AddressChoice, type CustomerAddress } from './location.ts';
import type { FieldsToFill } from './fields-to-fill.ts';
import type { ShopType } from './shell.ts';
import type { PictureModel } from './storefront.ts';

// ---- changes to a cart

/** A change to a cart, or to the wishlist if `shoppingCartTypeId` is 2. */
export interface AddToCartRequest {
  productId: number;
  shoppingCartTypeId: 1 | 2;
  /** The number of units to add; -1 removes one. */
  quantity: number;
  customerId: number;
  forceredirection: false;
  DeleteQuantityFlag: boolean;
  ClearCart?: boolean;
  /** The id of the cart line that already has the product; 0 if there is none. */
  ShoppingCartItemId?: number;
}

export interface MinimumOrderNotice {
  /** True if the cart costs less than the vendor's minimum, so that it can't be ordered yet. */
  HideShowMinimumOrderValue: boolean;
  MinimumOrderValueMessage: string;
  ShowMinimumOrderNotAcceptMessage: boolean;
  MinimumOrderNotAcceptMessage: string;
}

/** Any line of a changed cart, not only an added one. */
export interface AddedCartLine extends MinimumOrderNotice {
  shoppingCartItemId: number;
  customerId: number;
  ProductId: number;
}

export interface AddToCartResult {
  /** The changed line comes first, if the cart still has it. */
  shoppingCart: AddedCartLine[];
  /** If the cart has products of another vendor: the question whether to remove them. */
  ClearCartErrorMessage: string | null;
  ErrorMessage: string | null;
}

interface SelectedValue {
  EnteredQuantity: 1;
  ProductAttributeSelectedValueId: number;
  ProductId: number;
  attributeSelectedValues?: [];
}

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

/** A product in a cart, at checkout or on the wishlist, with its quantity. */
export interface ShoppingCartItem {
  Id: number;
  ProductId: number;
  ProductName: string;
  Picture?: PictureModel;
  Quantity: number;
  UnitPrice: string;
  /** The price of one unit without the surcharges for chosen options, as HTML. */
  ProductUnitPrice: string;
  SubTotal: string;
  Discount: string | null;
  /** The chosen options, such as "Size: Large [+$ 2.50]". This is HTML, in the general shop sometimes plain text. */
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
  /** Tells whether this is a tax or another charge, such as packaging. */
  TaxTypeId: number;
  TaxAmountString: string;
}

/** Most amounts come twice: as a text to show, and in a field ending in "Amount" as a number to compute with. */
export interface OrderTotals {
  SubTotal: string;
  SubTotalAmount: number;
  SubTotalDiscount: string | null;
  SubTotalDiscountAmount?: number;
  DisplayTax: boolean;
  DisplayTaxRates: boolean;
  Tax: string | null;
  TaxAmount: number;
  TaxRates: TaxRateEntry[];
  Taxes: TaxSummary[];
  PackagingChargesTotal: string | null;
  PackagingChargesTotalAmount: number;
  PackagingChargesTaxRateInfo: TaxSummary[];
  SecurityDepositEnabled: boolean;
  SecurityDepositTotal: string;
  SecurityDepositTotalAmount: number;
  SecurityDepositTaxRateInfo: TaxSummary[];
  OrderGrandTotal: string | null;
  OrderGrandTotalAmount: number;
  /** In the general shop the amount to pay, otherwise the same amount as the grand total. */
  OrderTotal: string | null;
  OrderTotalAmount: number;
  /** This discount isn't subtracted from the grand total yet. */
  OrderTotalDiscount: string | null;
  OrderTotalDiscountAmount?: number;
  RedeemedRewardPoints: number;
  WillEarnRewardPoints: number;

  // only in the general shop
  RequiresShipping?: boolean;
  HideShippingTotal?: boolean;
  SelectedShippingMethod?: string | null;
  /** Null until the costs are known. */
  Shipping?: string | null;
  PaymentMethodAdditionalFee?: string | null;
  RedeemedRewardPointsAmount?: string | null;

  // only for meal subscriptions
  DeliveryChargesTotal?: string | null;
  DeliveryChargesTotalAmount?: number;
  DeliveryChargesTaxRateInfo?: TaxSummary[];
  PackagingChargesEnabled?: boolean;
  NoOfDeliveries?: number;
}

export const totalsFieldsToFill: FieldsToFill<OrderTotals> = {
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

export interface DiscountBox {
  /** Whether coupons can be used for this cart. */
  Display: boolean;
  /** After a coupon code was sent: whether the server has accepted it. */
  IsApplied: boolean;
  /** Only the first entry is used. */
  AppliedDiscountsWithCodes: AppliedDiscount[];
  Messages: string[];
  /** The applied coupon's code. The page sets it; the server doesn't send it. */
  CurrentCode?: string | null;
  Id?: number;
}

export const discountFieldsToFill: FieldsToFill<DiscountBox> = { AppliedDiscountsWithCodes: [], Messages: [] };

export interface GiftCardBox {
  Display: boolean;
  Message: string | null;
}

export interface ShoppingCartModel extends MinimumOrderNotice {
  Items: ShoppingCartItem[];
  OrderTotals: OrderTotals;
  DiscountBox: DiscountBox | null;
  /** The `Value` of each entry is the number of a `DeliveryMethod` as a text, such as "1". */
  DeliveryMethods: SelectListItem[];
  /** The vendor of all products in a food cart; 0 if the cart is empty. */
  VendorId: number;
  vendorName: string;

  // only in the general shop
  IsEditable?: boolean;
  GiftCardBox?: GiftCardBox;
  GiftCards?: { CouponCode: string; Amount: string }[];
}

export const cartFieldsToFill: FieldsToFill<ShoppingCartModel> = {
  Items: [],
  OrderTotals: totalsFieldsToFill,
  'DiscountBox?': discountFieldsToFill,
  DeliveryMethods: [],
  GiftCards: [],
};

/** A reply with one cart: the first entry of `shoppingCartModel`. */
export interface CartReply<Cart = ShoppingCartModel> {
  shoppingCartModel: Cart[];
}

// ---- coupons

export interface CouponReply {
  DiscountBox: DiscountBox;
}

export const couponFieldsToFill: FieldsToFill<CouponReply> = { DiscountBox: discountFieldsToFill };

export interface CouponcodeDetails {
  CouponId: number;
  Couponcode: string;
  Name: string;
  DiscountTypeId: DiscountType;
  /** 0 if the coupon is for every delivery method. */
  DeliveryMethodId: DeliveryMethod | 0;
  UsePercentage: boolean;
  DiscountPercentage: number;
  MaximumDiscountAmount: number | null;
  /** Null or "-" if the coupon has no end date. */
  EndDate: string | null;
  MinOrderSubTotal: number | null;
  MinOrderTotal: number | null;
}

export interface OfferedCoupon extends CouponcodeDetails {
  /** True if the order is below the coupon's minimum. */
  IsDisabled: boolean;
  /** Says how much is missing to the minimum; null if the coupon can be used. */
  DiscountNote: string | null;
}

/** The data of a meal subscription for which a coupon is checked. For a normal order all fields are 0. */
export interface SubscriptionForCoupon {
  /** The id of the subscribed product. */
  cid: number;
  /** The quantity of the product. */
  h: number;
  /** The number of deliveries. */
  g: number;
}

// ---- checkout

export interface AddressCheck {
  CustomerLatitude: number;
  CustomerLongitude: number;
  SelectedAddressId: number;
}

export interface DeliveryTimeSlot {
  FromTime: string;
  ToTime: string;
  /** The text to show, with both times. */
  TimeSlot: string;
  DisableSlot: boolean;
}

export interface DayOfWeekSlot {
  Date: string;
  DayString: string;
  DeliveryTimeSlots: DeliveryTimeSlot[];
  /** The checkout page sets this field and `activeTimeSlots`. */
  selectedDay?: boolean;
  activeTimeSlots?: number;
}

export interface ChosenTimeSlot {
  selectedDate: string;
  /** When the time slot starts and ends, as "17:00-17:30". */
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
  /** After this many orders, the customer's collected cashback is used to pay the next order. */
  PerOrderCashbackUseEveryXOrder: number;
  /** 0 if there is no limit. */
  PerOrderMaximumCashbackAmount: number;
}

export interface ChequeDetails {
  BankName?: string;
  BranchName?: string;
  ChequeDDNo?: string;
  HChequeDDDate?: string;
}

/** The data that the pages of the general shop's checkout pass on to each other. */
export interface CheckoutRawData extends Partial<AddressChoice>, ChequeDetails {
  selectedBillingAddressId?: number;
  selectedShippingAddressId?: number;
  txtAccHolder?: string;
  customerId?: number;
  PaymentMethodSystemName?: string;
  BypassShippingMethodSelectionIfOnlyOne?: boolean;
  BypassPaymentMethodSelectionIfOnlyOne?: boolean;
}

/**
 * The general shop's cart at checkout. The application adds the customer's id and the details of a cheque, and sends
 * the whole record back as the order.
 */
export interface GoodsCheckoutModel extends ShoppingCartModel, ChequeDetails {
  OrderReviewData: GoodsOrderSummary | null;
  paymentMethodSystemName: string;
  /** If the customer pays on the operator's web site: the data that this web site needs for the payment. */
  PaymentInfo?: string | null;
  CustomerId?: number;
}

export interface GoodsOrderSummary {
  BillingAddress: CustomerAddress | null;
  ShippingAddress: CustomerAddress | null;
  PaymentMethod: string;
  ShippingMethod: string | null;
}

/** A food cart at checkout. The application completes the record and sends it back as the order. */
export interface CheckoutModel extends ShoppingCartModel, ChequeDetails {
  OrderReviewData: OrderReviewData | null;
  ShopType: ShopType | null;
  /** A message if the vendor doesn't deliver to the chosen place, otherwise empty. */
  VendorFarAway: string;
  /** A message if the cart belongs to another shop type than the chosen one, otherwise empty. */
  DifferentShopType: string;

  DayOfWeekList: DayOfWeekSlot[];
  ScheduledDeliveryDate: string;
  /** When the time slot starts and ends, as "17:00-17:30". */
  ScheduledTimeSlot: string;
  TimeSlot: string;
  TotalTimeInMinutes: number;
  DistanceInKms: number;
  TotalPreparationTimeString: string;
  DeliveryCharges: number;

  /** The type of the applied coupon; 0 if there is none. */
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
  CheckoutFileUrl: string;

  // set by the application
  CustomerId?: number;
  CouponCodeName?: string | null;
  AdditionalNotes?: string;
  PreparationTimeInString?: string;
  AmountToPay?: number;
  EwalletAmount?: number;
  EwalletBalance?: number;
  OrderCashbackUsedAmount?: number;
}

const orderAddressesFieldsToFill = { 'BillingAddress?': addressFieldsToFill, 'ShippingAddress?': addressFieldsToFill };

export const goodsCheckoutFieldsToFill: FieldsToFill<GoodsCheckoutModel> = {
  ...cartFieldsToFill,
  'OrderReviewData?': orderAddressesFieldsToFill,
};

export const checkoutFieldsToFill: FieldsToFill<CheckoutModel> = {
  ...cartFieldsToFill,
  'OrderReviewData?': orderAddressesFieldsToFill,
  DayOfWeekList: [{ DeliveryTimeSlots: [] }],
};

export interface CheckoutReply extends CartReply<CheckoutModel> {
  /** A message if the cart can't be ordered, otherwise empty. */
  ClearCartErrorMessage?: string | null;
}

export interface PaymentMethodOption {
  PaymentMethodSystemName: string;
  Name: string;
  /** "CC" for online payment. */
  ShortName: string;
  Selected: boolean;
}

export interface PaymentMethodModel {
  PaymentMethods: PaymentMethodOption[];
  EwalletPasswordEnabled: boolean;
  EwalletBalance: number;
  /** The largest amount that the wallet pays for one order; 0 if there is no limit. */
  MaximumPayAmount: number;
  /** The smallest sub-total, after discounts, that can be paid from the wallet; 0 if there is no minimum. */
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
  /** The order number that customers see. */
  CustomOrderNumber?: string;
  orderDate: string;
  OrderStatusName: string;
}

export interface PlacedOrders {
  checkoutCompletedModels: CheckoutCompletedModel[];
}

export interface DocumentUploadReply {
  s?: 'Success' | null;
  /** The file's URL, which is sent with the order as `CheckoutFileUrl`. */
  d?: string | null;
  SuccessMessage?: string | null;
  ErrorMessage?: string | null;
}
