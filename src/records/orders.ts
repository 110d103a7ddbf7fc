import type { ApiResultStatus, DeliveryMethod, OrderStatus, OrderType, ShippingStatus } from '../common/enums.ts';
import type { TaxSummary } from './food-order.ts';
import type { CustomerAddress } from './location.ts';
import type { ShopType } from './shell.ts';

export interface CustomerOrder {
  Id: number;
  CustomOrderNumber: string;
  OrderType: string;
  OrderTypeId: OrderType;
  IsFreeTrial: boolean;
  AmountToPayString: string;
  OrderTotal: string;
  OrderStatusId: OrderStatus;
  OrderStatus: string;
  ScheduledDateTime: string | null;
  CreatedDate: string;
  ShopType: { Id: number; Name: string } | null;
}

export interface CustomerOrders {
  Orders: CustomerOrder[];
  ShopTypes: { Id: number; Name: string }[];
}

export interface OrderItem {
  ProductName: string;
  UnitPrice: string;
  Quantity: number;
  SubTotal: string;
  /** The chosen options as HTML. */
  AttributeInfo: string | null;
}

export interface OrderReviewViewModel {
  QualityRating: number;
  PriceRating: number;
  ReviewText: string;
  /** The ratings for time and communication are 0 if the customer has picked the order up. */
  DeliveryTimeFrameRating: number;
  CommunicationRating: number;
  DeliveryReviewText: string;
}

type OrderAddress = Pick<
  CustomerAddress,
  'Address1' | 'Address2' | 'City' | 'StateProvinceName' | 'CountryName' | 'ZipPostalCode' | 'PhoneNumber' | 'FaxNumber'
> & { PhoneEnabled: boolean; FaxEnabled: boolean; Latitude: number; Longitude: number };

/** A single order, or one delivery of a subscription. */
export interface FoodDeliveryOrderDetail {
  Id: number;
  CustomOrderNumber: string;
  OrderTypeId: OrderType;
  orderStatusId: OrderStatus;
  OrderStatus: string;
  FooddeliveryShippingStatusId: ShippingStatus;
  CanCancelOrder: boolean;
  CancellationReason: string | null;
  /** The code that the customer gives to the delivery agent. */
  DeliveryOtp: string;
  OrderSettings: { OrderCancellationIntervalInSeconds: number; OrderCompletionInAppOtpEnabled: boolean } | null;
  ShopType: Pick<
    ShopType,
    'Id' | 'Name' | 'CheckoutInstructionEnabled' | 'CheckoutInstructionTitle' | 'CheckoutFileUploadEnabled'
  > | null;
  DeliveryMethodId: DeliveryMethod;
  DeliveryMethod: string;
  AdditionalNotes: string;

  VendorId: number;
  VendorName: string;
  VendorContactNumber: string;
  PartnerAddress: string;
  VendorAddress: { Latitude: number; Longitude: number } | null;
  VendorSettings: { AllowCustomersToContactVendors: boolean; AllowCustomersToViewAddress: boolean } | null;
  /** 0 until a delivery agent is assigned. If it is null, the order isn't tracked. */
  DeliveryAgentId: number | null;
  DeliveryAgentName: string | null;
  DeliveryAgentContactNumber: string | null;
  BillingAddress: OrderAddress | null;
  ScheduledDeliveryDateString: string;
  ScheduledTimeSlotAmPm: string;
  FollowupDate: string;
  /** `FileUrl`, `PresciptionUrl` and `DeliveryProof` are paths relative to the site's URL, or empty. */
  FileUrl: string;
  PresciptionUrl: string;
  DeliveryProof: string;
  Items: OrderItem[];

  PaymentMethod: string;
  PaymentMethodSystemName: string;
  PaymentMethodStatus: string;
  /** 10 is pending, 30 is paid. */
  PaymentMethodStatusId: number;
  CashbackAmount: number;
  CashbackAmountString: string;
  CashbackUsedAmount: number;
  CashbackUsedAmountString: string;
  CashbackLapsedAmount: number;
  CashbackLapsedAmountString: string;
  OrderSubtotal: string;
  OrderSubTotalDiscount: string | null;
  CouponCodeName: string;
  DisplayTaxRates: boolean;
  Tax: string;
  Taxes: TaxSummary[];
  OrderInfo: { DeliveryCharges: number; DeliveryChargesString: string } | null;
  PackagingCharges: string;
  PackagingChargesValue: number;
  /** JSON of a list of `TaxSummary`, or an empty text. */
  PackagingChargesTaxRate: string;
  SecurityDeposit: string;
  SecurityDepositValue: number;
  SecurityDepositTaxRate: string;
  OrderGrandTotal: string | null;
  OrderTotalDiscount: string | null;
  /** The amount that was paid with reward points; null if none were used. */
  RewardPointsAmount?: string | null;
  EWalletAmount: number;
  EWalletAmountString: string;
  /** Some servers send this only for deliveries of a meal subscription. */
  AmountToPay?: number;
  AmountToPayString: string;

  isOrderReviewSubmitted: boolean;
  orderReviewViewModel: OrderReviewViewModel | null;
}

export interface DeliveryAgentTracking {
  OrderStatusId: OrderStatus;
  OrderStatus: string;
  ShipmentStatusId: ShippingStatus;
  DeliveryAgentName: string | null;
  DeliveryAgentId: number;
  /** If `PaymentMethodStatus` or `DeliveryOtp` is empty, its value from an earlier reply is still valid. */
  PaymentMethodStatus: string;
  DeliveryOtp: string;
  durationInMinutes: number;
  distanceInKms: number;
  Latitude: number;
  Longitude: number;
}

export interface CancellationReason {
  Id: number;
  Name: string;
}

export interface CancellationPreview {
  /** Despite its name, it only says whether there is a cancellation policy to show. */
  OrderCancellationEnabled: boolean;
  ReturnRequestReasons: CancellationReason[];
  CancellationNote: string | null;
  RefundAmount: number;
  // only for a subscription: how many deliveries it has, in total and by status
  TotalOrders: number;
  DeliveredOrders: number;
  CancelledOrders: number;
  InProgressOrders: number;
  UnDeliveredOrders: number;
}

export interface AddOrderReview {
  orderId: number;
  DeliveryTimeFrameRating: number;
  PriceRating: number;
  QualityRating: number;
  ReviewText: string;
  // only for a food order
  VendorId?: number;
  CommunicationRating?: number;
  DeliveryReviewText?: string | null;
}

// ---- orders of the general shop

export type GoodsOrderAddress = Omit<OrderAddress, 'Latitude' | 'Longitude' | 'PhoneEnabled'> & {
  PhoneEnabled?: boolean;
} & Pick<CustomerAddress, 'CountryName' | 'Email' | 'FirstName' | 'LastName'>;

export interface Shipment {
  Id: number;
  TrackingNumber: string | null;
  /** Both dates are texts such as "/Date(1735689600000)/". */
  ShippedDate: string | null;
  DeliveryDate: string | null;
}

/** An order of the general shop. All amounts are texts to show. */
export interface CustomerOrderDetail {
  Id: number;
  CustomOrderNumber: string;
  VendorName: string;
  BillingAddress: GoodsOrderAddress | null;
  ShippingAddress: GoodsOrderAddress | null;
  /** Null if the order needs no shipping. */
  ShippingMethod: string | null;
  /** The server always sends "Not yet shipped", "Delivered" and "Cancelled" in English. */
  ShippingStatus: string;
  PaymentMethod: string;
  PaymentMethodStatus: string;
  OrderStatus: string;
  orderStatusId: OrderStatus;
  /** `AttributeInfo` can be HTML or plain text. */
  Items: (Omit<OrderItem, 'UnitPrice'> & { PictureThumbnailUrl: string })[];
  OrderSubtotal: string;
  OrderSubTotalDiscount?: string | null;
  OrderShipping: string;
  Tax: string | null;
  OrderTotalDiscount?: string | null;
  RewardPointsAmount?: string | null;
  OrderTotal: string;
  Shipments: Shipment[];
  isOrderReviewSubmitted: boolean;
  orderReviewViewModel: OrderReviewViewModel | null;
}

export interface ShipmentDetail extends Omit<Shipment, 'TrackingNumber'> {
  /** The order to which the shipment belongs. The tracking number is only in the order's `Shipments`. */
  Order: Pick<
    CustomerOrderDetail,
    'OrderShipping' | 'OrderTotal' | 'Shipments' | 'ShippingAddress' | 'ShippingMethod'
  > | null;
  Items: { ProductName: string; AttributeInfo: string | null; QuantityOrdered: number; QuantityShipped: number }[];
}

export interface CustomerReturnRequest {
  CustomNumber: string;
  ReturnRequestStatus: string;
  ProductId: number;
  ProductName: string;
  Quantity: number;
  OrderId: number;
  CustomOrderNumber: string | null;
  ReturnReason: string;
  ReturnAction: string;
  CreatedOn: string;
  /** All digits are zero if there is no picture. */
  UploadedFileGuid: string;
  Comments: string | null;
  StaffNote: string | null;
}

export interface ReturnRequestPictureReply {
  Status: ApiResultStatus;
  /** A message for the customer. */
  r?: string | null;
  /** The picture's GUID. */
  l?: string | null;
  e?: string | null;
}

export interface ReturnRequestModel {
  Items: { Id: number; ProductName: string; UnitPrice: number | string; Quantity: number }[];
  ReturnRequestsFileMaximumSize: number;
  AllowFiles: boolean;
  AvailableReturnReasons: { Id: number; Name: string }[];
  AvailableReturnActions: { Id: number; Name: string }[];
}

export interface SubmitReturnRequestModel {
  ReturnRequestReasonId: string;
  ReturnRequestActionId: string;
  /** For each item of the order: the item's id, "_" and the number of units to return, such as "12_1". */
  AvailableQuntity: string[];
  UploadedFileGuid?: string;
  Comments?: string;
  OrderId: string;
}
