import type { VendorSubType } from '../common/enums.ts';
import type { FieldsToFill } from './fields-to-fill.ts';
import type { ProductOverview, PagedProducts } from './storefront.ts';

export interface VendorDiscount {
  CouponCode: string;
  Name: string;
}

export interface VendorViewDetails {
  PartnerId: number;
  PartnerName: string;
  PartnerAddress: string;
  VendorSettings: { AllowCustomersToViewAddress: boolean; AllowCustomersToViewLocationInMap: boolean } | null;
  /** 0 if the vendor's position is unknown. */
  Latitude: number | string;
  Longitude: number | string;
  IsVerified: boolean;
  ShopType: { OrderPreparationTimeEnabled: boolean } | null;
  /** In minutes. */
  PreparationTimeString: string;
  IsFavourite: boolean;
  VendorSubTypeId: VendorSubType;
  ProfilePictureUrl: string;
  Discounts: VendorDiscount[];
  /** Times of day, as "09:30:00". */
  VendorSchedule: { OpenTimeUtc: string; CloseTimeUtc: string }[];
  VendorSchedulesSlots: { StartTimeUtcString: string; EndTimeUtcString: string }[] | null;
  /** A message if the vendor is closed, otherwise null. */
  VendorClosedMessage: string | null;
  /** 0 if there is no minimum. */
  MinimumOrderValue: number;
  /** HTML; null or "-" if there is no description. */
  Description: string | null;
}

export const vendorFieldsToFill: FieldsToFill<VendorViewDetails> = {
  Discounts: [],
  VendorSchedule: [],
  VendorSchedulesSlots: [],
};

export interface VendorPhoto {
  PictureUrl: string;
}

/** Ratings go from 0.5 to 5; 0 means no rating. */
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

/** A part of a vendor's menu. The server sends a long menu in several parts. */
export interface VendorProductMenuCategory extends PagedProducts {
  SecondaryCategories: SecondaryCategory[];
  productOverviewVM: MenuProduct[];
}
