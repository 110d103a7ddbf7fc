import type { OrderStatus, OrderType, ShippingStatus } from '../utility/enums.ts';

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
  ShopType: { Id: number; Name: string };
}

export interface CustomerOrders {
  Orders: CustomerOrder[];
  ShopTypes: { Id: number; Name: string }[];
}

export interface FoodDeliveryOrderDetail {
  Id: number;
  CustomOrderNumber: string;
  orderStatusId: OrderStatus;
  OrderStatus: string;
}

export interface DeliveryAgentTracking {
  OrderStatusId: OrderStatus;
  OrderStatus: string;
  ShipmentStatusId: ShippingStatus;
  DeliveryAgentName: string;
  DeliveryAgentId: number;
  PaymentMethodStatus: string;
  /** The code that the customer gives to the delivery agent. */
  DeliveryOtp: string;
  durationInMinutes: number;
  distanceInKms: number;
  Latitude: number;
  Longitude: number;
}

/** What cancelling an order or a whole subscription would mean. */
export interface CancellationPreview {
  OrderCancellationEnabled: boolean;
  ReturnRequestReasons: { Id: number; Name: string }[];
}

export interface AddOrderReview {
  orderId: number;
  DeliveryTimeFrameRating: number;
  PriceRating: number;
  QualityRating: number;
  ReviewText: string;
  // of a food delivery
  VendorId?: number;
  CommunicationRating?: number;
  DeliveryReviewText?: string | null;
}

/** A request to send goods back. */
export interface CustomerReturnRequest {
  Id: number;
}

export interface Shipment {
  Id: number;
  /** Dates come as "/Date(1735689600000)/". */
  ShippedDate: string | null;
  DeliveryDate: string | null;
}

/** An order of the general shop. */
export interface CustomerOrderDetail {
  Id: number;
  Shipments: Shipment[];
  PdfInvoiceDisabled: boolean;
  PaymentMethodStatus: string;
  ShippingStatus: string;
  IsInvoiceNoSettingConfirmation: boolean;
}

export interface ShipmentDetail extends Shipment {
  Order: { Shipments: Shipment[] };
}

/** The form for sending goods of an order back. */
export interface ReturnRequestModel {
  Items: { Id: number; ProductName: string; UnitPrice: string; Quantity: number }[];
  ReturnRequestsFileMaximumSize: number;
  AllowFiles: boolean;
  AvailableReturnReasons: { Id: number; Name: string }[];
  AvailableReturnActions: { Id: number; Name: string }[];
}

export interface SubmitReturnRequestModel {
  ReturnRequestReasonId: string;
  ReturnRequestActionId: string;
  /** For each item its id, "_" and how many of it. */
  AvailableQuntity: string[];
  UploadedFileGuid?: string;
  Comments?: string;
  OrderId: string;
}
