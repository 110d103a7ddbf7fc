import type { VendorSubType } from '../common/enums.ts';
import type { Parts } from './parts.ts';
import type { ProductOverview, ProductPage } from './storefront.ts';

export interface VendorDiscount {
  CouponCode: string;
  Name: string;
}

/** A vendor of food, as its own page shows it. */
export interface VendorViewDetails {
  PartnerId: number;
  PartnerName: string;
  PartnerAddress: string;
  VendorSettings: { AllowCustomersToViewAddress: boolean; AllowCustomersToViewLocationInMap: boolean } | null;
  /** 0 when the vendor has no position. */
  Latitude: number | string;
  Longitude: number | string;
  IsVerified: boolean;
  ShopType: { OrderPreparationTimeEnabled: boolean } | null;
  /** Minutes. */
  PreparationTimeString: string;
  IsFavourite: boolean;
  VendorSubTypeId: VendorSubType;
  ProfilePictureUrl: string;
  Discounts: VendorDiscount[];
  /** Times of day, as "09:30:00". */
  VendorSchedule: { OpenTimeUtc: string; CloseTimeUtc: string }[];
  VendorSchedulesSlots: { StartTimeUtcString: string; EndTimeUtcString: string }[] | null;
  /** Null while the vendor is open. */
  VendorClosedMessage: string | null;
  /** 0 when there is none. */
  MinimumOrderValue: number;
  /** HTML; "-" when there is none. */
  Description: string | null;
}

export const vendorParts: Parts<VendorViewDetails> = { Discounts: [], VendorSchedule: [], VendorSchedulesSlots: [] };

export interface VendorPhoto {
  PictureUrl: string;
}

/** Ratings go from 0.5 to 5; 0 is none. */
export interface VendorReview {
  ByCustomerName: string;
  CreatedOnDateLocal: string;
  QualityRating: number;
  PriceRating: number;
  ReviewText: string | null;
}

export interface SecondaryCategory {
  Id: number;
  Name: string;
  AssociatedProductsCount: number;
}

export interface MenuProduct extends ProductOverview {
  SecondaryCategoryId: number;
}

/** A page of a vendor's menu. `NumberOfRecords` is the size to ask for next. */
export interface VendorProductMenuCategory extends ProductPage {
  SecondaryCategories: SecondaryCategory[];
  productOverviewVM: MenuProduct[];
}
