import type { DiscountType, OrderStatus, SubscriptionScheduleType, SubscriptionType } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import {
  discountFieldsToFill,
  totalsFieldsToFill,
  type DiscountBox,
  type OrderTotals,
  type PaymentMethodOption,
  type TaxSummary,
} from './food-order.ts';
import type { CustomerAddress, DeliveryDestination } from './location.ts';
import type { FieldsToFill } from './fields-to-fill.ts';
import type { ProductOverview } from './storefront.ts';

export interface ProductSubscriptionTenure {
  Id: number;
  Name: string;
  /** The number of days with a delivery. */
  NoOfDays: number;
  FreeTrialsEnabled: boolean;
  SubscriptionEnabled: boolean;
}

export interface ProductSubscriptionTimeSlot {
  Id: number;
  Name: string;
  /** Whether a delivery is still possible today. */
  Available: boolean;
}

export interface SubscriptionWeekday {
  /** 1 is Sunday. */
  id: number;
  /** The short name of the day. */
  day: string;
  dayName: string;
  /** Whether there are no deliveries on this day. */
  isDisabled: boolean;
  isChecked?: boolean;
}

/** The menu of one day, or of a whole week if `Weekday` is a text such as "Week 1". */
export interface ProductDaywiseDescription {
  Weekday: string;
  ShortDescription: string;
}

export interface MonthDayCell {
  isDisabled: boolean;
  /** The day of the month. Empty in the calendar's cells before the first and after the last day. */
  date: number | '';
  /** The first letter of the weekday, such as "M". */
  dayName: string;
  /** The number of the weekday; 0 is Sunday. */
  day: number;
  isChecked?: boolean;
}

/** The options from which the customer chooses when subscribing to a product. */
export interface SubscriptionInfo {
  ProductId: number;
  Product: Pick<ProductOverview, 'Name' | 'VendorId' | 'DefaultPictureModel' | 'ProductPrice'> & { Guid?: string };
  SubscriptionSettings: {
    /** How many days of a month can be chosen; 0 if there is no limit. */
    NumberOfDaysToSelectForMonthlySchedule: number;
  };
  SubscriptionTypes: SelectListItem[];
  SubscriptionScheduleTypes: SelectListItem[];
  ProductSubscriptionTenures: ProductSubscriptionTenure[];
  ProductSubscriptionTimeSlots: ProductSubscriptionTimeSlot[];
  Weekdays: SubscriptionWeekday[];
  VendorSchedules: { WeekDayId: number; IsOpen: boolean }[];
  VendorHolidays: { Date: string }[];
  CustomerVacationDates: string[];
  ActiveSubscription: { EndDate: string } | null;
  ProductDaywiseDescriptions: ProductDaywiseDescription[];
}

export const subscriptionFieldsToFill: FieldsToFill<SubscriptionInfo> = {
  Product: {},
  SubscriptionSettings: {},
  SubscriptionTypes: [],
  SubscriptionScheduleTypes: [],
  ProductSubscriptionTenures: [],
  ProductSubscriptionTimeSlots: [],
  Weekdays: [],
  VendorSchedules: [],
  VendorHolidays: [],
  CustomerVacationDates: [],
  ProductDaywiseDescriptions: [],
};

/** What the customer has chosen. It is sent to the server, which answers with the subscription's price. */
export interface ChosenSubscription extends SubscriptionInfo {
  /** A day such as "2027-01-31". */
  StartDate: string;
  SubscriptionTypeId: SubscriptionType;
  SubscriptionTypeName: string;
  SubscriptionTenureId: number;
  SubscriptionTenure: ProductSubscriptionTenure;
  NoOfDeliveries: number;
  SubscriptionSlotId: number;
  SubscriptionSlot: ProductSubscriptionTimeSlot;
  Quantity: number;
  FreeTrialsEnabled: boolean;
  SubscriptionScheduleTypeId: SubscriptionScheduleType;
  /** The ids of the chosen weekdays, as "2,4"; empty for a free trial. */
  SelectedDays: string;
  MonthSelectedDates: MonthDayCell[];
  Address: DeliveryDestination | null;
  /** The id of a saved address; 0 if the customer chose another place. */
  AddressId: number;
  LanguageId: number;
}

/** The subscription that the customer has chosen, with its days and price, computed by the server. */
export interface SubscriptionReviewModel {
  /** The id of this offer, which can be bought only once. */
  QuoteId: string;
  CustomerAddress: Pick<CustomerAddress, 'Address2' | 'Tag'> | null;
  /** `Company` is the vendor's name. */
  VendorAddress: Pick<CustomerAddress, 'Address1' | 'Company'> | null;
  Weekdays: SubscriptionWeekday[];
  OrderTotals: OrderTotals;
  DiscountBox: DiscountBox | null;
  AmountToPay: number;
  /** The days of delivery. */
  SelectedDates: string[];
  ProductDaywiseDescriptions: ProductDaywiseDescription[];
  SubscriptionScheduleTypeId: SubscriptionScheduleType;
  SubscriptionScheduleType: string;
  EndDate: string;
  /** The days of a monthly schedule, as a text to show. */
  MonthSelectedDatesDays: string;
  NoOfDeliveries: number;
  BypassPaymentMethodSelectionIfOnlyOne: boolean;
  SubscriptionTypes: SelectListItem[];
}

export const reviewFieldsToFill: FieldsToFill<SubscriptionReviewModel> = {
  Weekdays: [],
  OrderTotals: totalsFieldsToFill,
  'DiscountBox?': discountFieldsToFill,
  SelectedDates: [],
  ProductDaywiseDescriptions: [],
  SubscriptionTypes: [],
};

/** The request that buys a subscription: what the server has computed, with the chosen payment and coupon. */
export interface ReviewedSubscription extends SubscriptionReviewModel {
  /** The type of the applied coupon; 0 if there is none. */
  DiscountTypeId: DiscountType | 0;
  DiscountCouponCode: string | null;
  EwalletAmount: number;
  EwalletBalance: number;
  EwalletPassword: string;
  /** The ids of the chosen weekdays, as "2,4". */
  SelectedDays: string;
  PaymentMethods: PaymentMethodOption[];
  PaymentMethodSystemName: string;
  PaymentMethod_ShortName: string;
}

/** A subscription that was just bought. Dates are texts to show. After an online payment the numbers are texts, too. */
export interface PlacedSubscription {
  Id: number | string;
  InvoiceNo: string;
  StatusId: number | string;
  SubscriptionTypeId: number | string;
  StartDate: string;
  StartDateLocal?: string | null;
  EndDate: string;
  Product: { Name: string } | null;
}

/**
 * A subscription of the customer. Amounts are texts to show. The fields named `…Value` contain the same amounts as
 * numbers, for comparisons.
 */
export interface MealSubscription {
  Id: number;
  InvoiceNo: string;
  SubscriptionType: string;
  SubscriptionTypeId: SubscriptionType;
  FreeTrialsEnabled: boolean;
  StatusId: OrderStatus;
  Status: string;
  CancellationReason: string | null;
  PictureModel: { FullSizePictureUrl: string | null } | null;
  Product: { Name: string; VendorName: string } | null;
  ShippingAddress: { Tag: string; Address2: string } | null;
  Quantity: number;
  UnitPrice: string;

  // the schedule
  SubscriptionScheduleTypeId: SubscriptionScheduleType;
  SubscriptionScheduleType: string;
  SubscriptionTenure: string;
  SubscriptionTimeSlot: string;
  StartDate: string;
  EndDate: string;
  /** All days with a delivery. */
  SelectedDates: string[];
  Weekdays: { day: string; isChecked: boolean }[];
  MonthlyScheduleDays: string;
  NoOfDeliveries: number;
  PendingDeliveries: number;

  // the actions that are possible now
  CanCancel: boolean;
  AllowCustomerToPauseIndividualSubscription: boolean;
  IsPaused: boolean;
  /** The first and last day of a break that has begun or is planned, as a text to show; otherwise empty. */
  PausedMessage: string;

  // the costs; a charge that doesn't apply is an empty text
  PaymentMethod: string;
  /** 30 means paid. */
  PaymentMethodStatusId: number;
  SubtotalExclTax: string;
  DisplayTaxRates: boolean;
  Tax: string;
  TaxValue: number;
  Taxes: TaxSummary[];
  PackagingChargesInclTax: string;
  PackagingChargesInclTaxValue: number;
  PackagingChargesTaxRateInfo: TaxSummary[];
  SecurityDepositInclTax: string;
  SecurityDepositInclTaxValue: number;
  SecurityDepositTaxRateInfo: TaxSummary[];
  DeliveryChargesInclTax: string;
  DeliveryChargesInclTaxValue: number;
  DeliveryChargesTaxInfo: TaxSummary[];
  GrandTotal: string;
  GrandTotalValue: number;
  Ewallet: string;
  EwalletValue: number;
  Discount: string;
  DiscountCouponCode: string;
  AmountToPay: string;
  AmountToPayValue: number;
}

export interface SubscriptionHistory {
  CustomerSubscriptions: MealSubscription[];
  TotalCount: number;
  ReturnRequestReasons: { Id: number; Name: string }[];
}

export const historyFieldsToFill: FieldsToFill<SubscriptionHistory> = {
  CustomerSubscriptions: [
    {
      SelectedDates: [],
      Weekdays: [],
      Taxes: [],
      PackagingChargesTaxRateInfo: [],
      SecurityDepositTaxRateInfo: [],
      DeliveryChargesTaxInfo: [],
    },
  ],
  ReturnRequestReasons: [],
};

/** A break without deliveries, for one subscription or for all. */
export interface CustomerVacation {
  Id: number;
  StartDate: string;
  EndDate: string;
  Active: boolean;
}

/** A vacation as it is sent to the server. Its first and last day are texts such as "05-01-2027" for 5 January. */
export interface VacationForm extends CustomerVacation {
  StartDateString: string;
  EndDateString: string;
  CustomerId: number;
  /** 0 for all subscriptions. */
  SubscriptionId: number;
  /** True to change a vacation that exists. */
  Update: boolean;
  Cancel: boolean;
}

export interface PrioritySubscriptionPackage {
  Id: number;
  Name: string;
  Code: string;
  Amount: number;
  DaysOfValidity: number;
  CreatedOnUtc: string;
  UpdatedOnUtc: string;
}

export interface PrioritySubscriptionInfo {
  /** Despite its name, true means that no package can be bought before `PurchaseDateUtc`. */
  BuySubscription: boolean;
  /** The date from which another package can be bought, such as "/Date(1735689600000)/". */
  PurchaseDateUtc: string;
  ValidTillUtc: string;
  SubscriptionList: PrioritySubscriptionPackage[];
}
