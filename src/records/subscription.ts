import type { OrderStatus, SubscriptionType } from '../utility/enums.ts';
import type { PaymentMethodOption } from './food-order.ts';

/** The subscription options of a product, completed by the customer's choices. */
export interface SubscriptionInfo {
  ProductId: number;
  Quantity: number;
  NoOfDeliveries: number;
}

/** The server's priced review, which goes back completed with the payment choices. */
export interface SubscriptionReviewModel {
  ProductId: number;
  PaymentMethodSystemName?: PaymentMethodOption['PaymentMethodSystemName'];
}

export interface PlacedSubscription {
  Id: number;
  InvoiceNo: string;
  StatusId: number;
  SubscriptionTypeId: number;
  StartDate: string;
  StartDateLocal: string;
  EndDate: string;
  Product: { Name: string } | null;
}

export interface MealSubscription {
  Id: number;
  InvoiceNo: string;
  SubscriptionType: string;
  SubscriptionTypeId: SubscriptionType;
  PictureModel: { FullSizePictureUrl: string | null } | null;
  Product: { Name: string } | null;
  Status: string;
  StatusId: OrderStatus;
  FreeTrialsEnabled: boolean;
  SubscriptionScheduleType: string;
  UnitPrice: string;
  Quantity: number;
  NoOfDeliveries: number;
  PendingDeliveries: number;
  EndDate: string;
  /** 30 is paid. */
  PaymentMethodStatusId: number;
}

export interface SubscriptionHistory {
  CustomerSubscriptions: MealSubscription[];
  TotalCount: number;
  ReturnRequestReasons: { Id: number; Name: string }[];
}

export interface CustomerVacation {
  Id: number;
  StartDate: string;
  EndDate: string;
  Active: boolean;
}

/** A paid package that the customer can buy. */
export interface PrioritySubscriptionPackage {
  Id: number;
  CreatedOnUtc: string;
  UpdatedOnUtc: string;
}

export interface PrioritySubscriptionInfo {
  BuySubscription: boolean;
  PurchaseDateUtc: string;
  ValidTillUtc: string;
  SubscriptionList: PrioritySubscriptionPackage[];
}
