import type { DiscountType, OrderStatus, SubscriptionScheduleType, SubscriptionType } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import {
  discountParts,
  totalsParts,
  type DiscountBox,
  type OrderTotals,
  type PaymentMethodOption,
  type TaxSummary,
} from './food-order.ts';
import type { CustomerAddress, ServedPlace } from './location.ts';
import type { Parts } from './parts.ts';
import type { ProductOverview } from './storefront.ts';

export interface ProductSubscriptionTenure {
  Id: number;
  Name: string;
  /** How many deliveries. */
  NoOfDays: number;
  FreeTrialsEnabled: boolean;
  SubscriptionEnabled: boolean;
}

export interface ProductSubscriptionTimeSlot {
  Id: number;
  Name: string;
  /** It can still be served today. */
  Available: boolean;
}

export interface SubscriptionWeekday {
  /** 1 is Sunday. */
  id: number;
  /** In short. */
  day: string;
  dayName: string;
  /** Nobody delivers. */
  isDisabled: boolean;
  isChecked?: boolean;
}

/** One day of a meal plan. */
export interface ProductDaywiseDescription {
  Weekday: string;
  ShortDescription: string;
}

/** A place in a month's grid. */
export interface MonthDayCell {
  isDisabled: boolean;
  /** The day of the month; empty outside of it. */
  date: number | '';
  /** The column's letter. */
  dayName: string;
  /** The column: 0 is Sunday. */
  day: number;
  isChecked?: boolean;
}

/** What a product's subscription offers. */
export interface SubscriptionInfo {
  ProductId: number;
  Product: Pick<ProductOverview, 'Name' | 'VendorId' | 'DefaultPictureModel' | 'ProductPrice'> & { Guid?: string };
  SubscriptionSettings: {
    /** The most days of a month; 0: no limit. */
    NumberOfDaysToSelectForMonthlySchedule: number;
  };
  SubscriptionTypes: SelectListItem[];
  SubscriptionScheduleTypes: SelectListItem[];
  ProductSubscriptionTenures: ProductSubscriptionTenure[];
  ProductSubscriptionTimeSlots: ProductSubscriptionTimeSlot[];
  Weekdays: SubscriptionWeekday[];
  /** The vendor's week. */
  VendorSchedules: { WeekDayId: number; IsOpen: boolean }[];
  VendorHolidays: { Date: string }[];
  CustomerVacationDates: string[];
  /** The customer's running subscription of this product. */
  ActiveSubscription: { EndDate: string } | null;
  ProductDaywiseDescriptions: ProductDaywiseDescription[];
}

export const subscriptionParts: Parts<SubscriptionInfo> = {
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

/** The offer with the customer's choices, as the review gets it. */
export interface ChosenSubscription extends SubscriptionInfo {
  /** A day, "2027-01-31". Only the request turns it into a moment. */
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
  /** Ids of the checked weekdays: "2,4"; empty for a free trial. */
  SelectedDays: string;
  /** The checked days of the month. */
  MonthSelectedDates: MonthDayCell[];
  Address: ServedPlace | null;
  /** 0: not a saved address. */
  AddressId: number;
  LanguageId: number;
}

/** What the server makes of a choice: its days and its price. */
export interface SubscriptionReviewModel {
  /** The offer that the server keeps for the customer. One subscription comes of it at most. */
  QuoteId: string;
  CustomerAddress: Pick<CustomerAddress, 'Address2' | 'Tag'> | null;
  /** `Company` is the kitchen's name. */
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
  /** Those of a monthly schedule, as they are read. */
  MonthSelectedDatesDays: string;
  NoOfDeliveries: number;
  BypassPaymentMethodSelectionIfOnlyOne: boolean;
  SubscriptionTypes: SelectListItem[];
}

export const reviewParts: Parts<SubscriptionReviewModel> = {
  Weekdays: [],
  OrderTotals: totalsParts,
  'DiscountBox?': discountParts,
  SelectedDates: [],
  ProductDaywiseDescriptions: [],
  SubscriptionTypes: [],
};

/** The review with the customer's decisions, as it goes back. */
export interface ReviewedSubscription extends SubscriptionReviewModel {
  /** Scope of the applied coupon, else 0. */
  DiscountTypeId: DiscountType | 0;
  DiscountCouponCode: string | null;
  EwalletAmount: number;
  EwalletBalance: number;
  /** As typed; empty when there was no need. */
  EwalletPassword: string;
  /** Ids of the checked weekdays: "2,4". */
  SelectedDays: string;
  PaymentMethods: PaymentMethodOption[];
  PaymentMethodSystemName: string;
  PaymentMethod_ShortName: string;
}

/** Dates are as they are read. An online payment gives the numbers as texts. */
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

/** A placed subscription. Amounts come as texts; a number beside one, named `…Value`, only decides what shows. */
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

  // when it comes
  SubscriptionScheduleTypeId: SubscriptionScheduleType;
  SubscriptionScheduleType: string;
  SubscriptionTenure: string;
  SubscriptionTimeSlot: string;
  StartDate: string;
  EndDate: string;
  /** Every day of delivery. */
  SelectedDates: string[];
  Weekdays: { day: string; isChecked: boolean }[];
  MonthlyScheduleDays: string;
  NoOfDeliveries: number;
  PendingDeliveries: number;

  // what can be done with it now
  CanCancel: boolean;
  AllowCustomerToPauseIndividualSubscription: boolean;
  IsPaused: boolean;
  /** From when to when nothing comes, also while that lies ahead. */
  PausedMessage: string;

  // what it costs; the text of a charge that does not apply is empty
  PaymentMethod: string;
  /** 30 is paid. */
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

export const historyParts: Parts<SubscriptionHistory> = {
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

/** Days without deliveries: of one subscription, or of all. */
export interface CustomerVacation {
  Id: number;
  StartDate: string;
  EndDate: string;
  Active: boolean;
}

/** The same as the customer sets it. Its days are the two texts, "5-01-2026". */
export interface VacationForm extends CustomerVacation {
  StartDateString: string;
  EndDateString: string;
  CustomerId: number;
  /** 0 stands for all. */
  SubscriptionId: number;
  /** It changes the one that the server has. */
  Update: boolean;
  Cancel: boolean;
}

/** A paid package that the customer can buy. */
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
  /** Nothing can be bought now: the last package still runs. */
  BuySubscription: boolean;
  /** From when on another one can be bought. Dates come as "/Date(1735689600000)/". */
  PurchaseDateUtc: string;
  ValidTillUtc: string;
  SubscriptionList: PrioritySubscriptionPackage[];
}
