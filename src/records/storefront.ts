/*
 * Describes what the storefront shows and requests: products with their prices and options,
 * categories, banners, vendors and the search for them. Products are nested in categories and in
 * pages of products, while vendors come in a `PartnerList`. The three constants are the run-time
 * code here; they follow the nesting of the records and name the lists inside them. Since one
 * constant is built from another, their order matters.
 */
import type {
  AttributeControlType,
  BookingType,
  DeliveryMethod,
  LookingForType,
  ShopTypeEnum,
  VendorSubType,
} from '../common/enums.ts';
import type { FieldsToFill } from './fields-to-fill.ts';

export interface PictureModel {
  ImageUrl: string;
  FullSizeImageUrl: string;
}

/**
 * `Price` and `OldPrice` are texts, so calculations and comparisons need `PriceValue`.
 * `PercentageOff` can be a number, a text or null and must be checked first.
 */
export interface ProductPrice {
  Price: string;
  OldPrice: string | null;
  PercentageOff: number | string | null;
  PriceValue: number;
  FreeTrialPrice: string | number | null;
}

export interface ProductAttributeValue {
  Id: number;
  Name: string;
  /**
   * Set for each value separately, so the type permits an attribute with several preselected
   * values or with none.
   */
  IsPreSelected: boolean;
  PriceAdjustment: string | null;
  PriceAdjustmentValue: number;
  ColorSquaresRgb: string;
  ImageSquaresPictureModel: PictureModel | null;
}

export interface ProductAttribute {
  Id: number;
  ProductId: number;
  Name: string;
  AttributeControlType: AttributeControlType;
  Values: ProductAttributeValue[];
}

/** A product in a list, including the data for the modal in which the customer chooses its options. */
export interface ProductOverview {
  Id: number;
  Name: string;
  ShortDescription: string | null;
  FullDescription: string | null;
  ProductSubTypeId: number;
  DefaultPictureModel: PictureModel | null;
  ProductPrice: ProductPrice | null;
  AvailableForOrderNote: string;
  IsOutOfStock: boolean;
  Published: boolean;
  IsOrderEnabled: boolean;
  IsSubscriptionEnabled: boolean;
  DisableBuyButton: boolean;
  IsOpen: boolean;
  IsFavourite: boolean;
  ProductAttributes: ProductAttribute[];
  VendorId: number;
  VendorClosedMessage: string;
  ShelfLife: number;
}

/**
 * The entry in the outer brackets describes a `ProductAttribute`. Its `Values` is `[]` because a
 * `ProductAttributeValue` contains no further list.
 */
export const productFieldsToFill: FieldsToFill<ProductOverview> = { ProductAttributes: [{ Values: [] }] };

export interface HomepageBanner {
  /** The path is relative to the site's URL. */
  BannerUrl: string;
  /** What a tap opens: 0 the picture, 1 the URL, 2 the vendor. */
  RedirectionId: number;
  VendorId: number;
  ExternalUrl: string;
}

/** Another application of the operator. */
export interface AppLinkData {
  AppIcon: string;
  AppName: string;
  Status: boolean;
  PlayStoreUrl: string;
  IosUrl: string;
}

export interface HomepageBrand {
  Id: number;
  Name: string;
  PictureUrl: string;
}

export interface ProductCategory {
  Id: number;
  Name: string;
  PictureModel: PictureModel | null;
  Products?: ProductOverview[];
}

/**
 * Expands to `{ Products: [{ ProductAttributes: [{ Values: [] }] }] }`. It must stay below
 * `productFieldsToFill`, which is read while the module loads; the other order would throw a
 * ReferenceError.
 */
export const categoryFieldsToFill: FieldsToFill<ProductCategory> = { Products: [productFieldsToFill] };

/** A search for food vendors or service providers. */
export interface FetchServiceProviderOptionModel {
  DeliveryMethodId?: DeliveryMethod | 0;
  IsPureVeg?: boolean;
  IsRating?: boolean;
  IsFavourite?: boolean;
  IsPreviousOrder?: boolean;
  IsPopular: boolean;
  IsNearBy: boolean;
  CityName: string;
  Latitude: number;
  Longitude: number;
  SortingOptions: number;
  Weekdays: number[];
  BookingType: BookingType | 0;
  ServiceType: number;
  LookingFor: LookingForType;
  /** The number of vendors that are already loaded. The reply continues after them. */
  startIndex: number;
  RecordCount: number;
  PageNo: number;
  /**
   * Required even for a search that isn't narrowed down, and so are its fields except `Distance`.
   * Its `ServiceType` is separate from the outer one, and the type doesn't keep the two equal.
   */
  Filter: {
    ServiceType: number;
    Gender: number;
    ServiceId: number;
    FromPrice: number;
    ToPrice: number;
    CustomerRatings: number[];
    Distance?: number;
  };
  CustomerId: number;
  AddressId: number;
  ViewAll?: boolean;
  /**
   * Null and a missing key differ once sent as JSON: `JSON.stringify` keeps null but drops
   * undefined.
   */
  CategoryId?: number | null;
  SecondaryCategoryId?: number | null;
  BrandId?: number | null;
  SearchKeyword?: string;
  ServiceId?: number;
  selectedDates?: unknown[];
  selectedDatesString?: string[];
}

/** A vendor or service provider in a list. */
export interface Partner {
  Id: number;
  CompanyName: string;
  ProfilePictureUrl: string;
  VendorSubTypeId: VendorSubType;
  /** A message if the vendor is closed, otherwise empty. */
  VendorClosedMessage: string;
  Discounts: { Name: string }[];
  DistanceInKM: number;
  DistanceMeter: number;
  PreparationTime: number | null;
  PreparationTimeString: string;
  AverageRating: number;
  ShopTypeId: ShopTypeEnum;
  IsFavourite: boolean;
  IsVerified: boolean;
  Address: string;
  customerServicesCount: number;
}

export interface FoundVendor {
  Id: number;
  Name: string;
}

export interface PartnerList {
  PartnerCount: number;
  Partners: Partner[];
}

/**
 * Also covers the lists of `NearByVendorSetting`, which adds an id and flags to `PartnerList` but
 * no list.
 */
export const partnerListFieldsToFill: FieldsToFill<PartnerList> = { Partners: [{ Discounts: [] }] };

export interface NearByVendorSetting extends PartnerList {
  DeliveryMethodId: DeliveryMethod;
  HomeDeliveryEnabled: boolean;
  PickupInStoreEnabled: boolean;
  ShowDeliveryMethodsOnHomepage: boolean;
}

/**
 * The union demands a vendor or a product: `{ CustomerId: 7, Status: true, VendorId: 12 }`
 * compiles, but not without `VendorId`. A request with both ids compiles as well.
 */
export type BookmarkRequest = { CustomerId: number; Status: boolean } & ({ VendorId: number } | { ProductId: number });

export interface PagedProducts {
  NumberOfRecords: number;
  productOverviewVM: ProductOverview[];
}
