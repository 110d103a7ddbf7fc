import type {
  AttributeControlType,
  BookingType,
  DeliveryMethod,
  LookingForType,
  ShopTypeEnum,
  VendorSubType,
} from '../common/enums.ts';
import type { Parts } from './parts.ts';

export interface PictureModel {
  ImageUrl: string;
  FullSizeImageUrl: string;
}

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

/** A product as lists, cards and the attribute modal show it. */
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

export const productParts: Parts<ProductOverview> = { ProductAttributes: [{ Values: [] }] };

export interface HomepageBanner {
  /** Below the server's base address. */
  BannerUrl: string;
  /** What a tap opens: 0 the picture, 1 the address, 2 the vendor. */
  RedirectionId: number;
  VendorId: number;
  ExternalUrl: string;
}

/** Another app of the operator. */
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
  /** In the lists that bring the categories with their products. */
  Products?: ProductOverview[];
}

export const categoryParts: Parts<ProductCategory> = { Products: [productParts] };

/** A search for vendors of food or providers of services. */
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
  /** The first vendor of the page, counted from 0. */
  startIndex: number;
  RecordCount: number;
  PageNo: number;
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
  /** Not empty while the vendor is closed. */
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

/** A vendor as the search names it. */
export interface FoundVendor {
  Id: number;
  Name: string;
}

export interface PartnerList {
  PartnerCount: number;
  Partners: Partner[];
}

export const vendorsParts: Parts<PartnerList> = { Partners: [{ Discounts: [] }] };

export interface NearByVendorSetting extends PartnerList {
  DeliveryMethodId: DeliveryMethod;
  HomeDeliveryEnabled: boolean;
  PickupInStoreEnabled: boolean;
  ShowDeliveryMethodsOnHomepage: boolean;
}

/** Sets the favourite mark of a vendor or of a product. */
export type BookmarkRequest = { CustomerId: number; Status: boolean } & ({ VendorId: number } | { ProductId: number });

export interface ProductPage {
  NumberOfRecords: number;
  productOverviewVM: ProductOverview[];
}
