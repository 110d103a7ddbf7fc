import type { BookingType, LookingForType, OrderStatus } from '../common/enums.ts';
import type { FieldsToFill } from './fields-to-fill.ts';
import type { FetchServiceProviderOptionModel, Partner } from './storefront.ts';

/** What the customer has chosen for a booking so far, before it is put into the cart. */
export interface BookingDataModel {
  ServiceId: number;
  LookingForEnum: LookingForType;
  BookingTypeEnum: BookingType;
  /** The chosen days, each at midnight UTC. */
  Dates: Date[];
  /** The weekday of each chosen day; 1 is Sunday. */
  WeekDayIds: number[];
  ServiceProviderId?: number;
}

export type ProviderSearch = Partial<FetchServiceProviderOptionModel>;

export type ServiceProvider = Pick<
  Partner,
  | 'Id'
  | 'CompanyName'
  | 'ProfilePictureUrl'
  | 'IsVerified'
  | 'AverageRating'
  | 'Address'
  | 'customerServicesCount'
  | 'DistanceInKM'
>;

export interface FoundProviders {
  Partners: ServiceProvider[];
}

export const providersFieldsToFill: FieldsToFill<FoundProviders> = { Partners: [] };

export interface ProviderDetails extends RequestOutcome {
  PartnerName: string;
  PartnerAddress: string;
  ProfilePictureUrl: string;
  IsVerified: boolean;
  AverageRating: number;
  ServiceCount: number;
  /** "-" if there is no description. */
  Description: string;
  Latitude: number;
  Longitude: number;
  /** The id of the provider's account. */
  customerVendorId: number;
}

/** A service with the price and description of one provider. */
export interface ServiceOffer {
  ServiceId: number;
  ServiceName: string;
  /** HTML. */
  ServiceDescription: string;
  ServiceImageUrl: string;
  /** If false, `ServicePrice` is the lowest possible price. */
  IsFixedPrice: boolean;
  ServicePrice: number;
}

export interface ServiceCategory {
  Id: number;
  Name: string;
  /** HTML. */
  Description: string;
  PictureThumbnailUrl: string;
}

export interface Promotion {
  PictureUrl: string;
}

/** A service in general, without a provider. */
export interface ServiceOverview {
  Id: number;
  Name: string;
  /** HTML, like `Description`. */
  ShortDescription: string;
  Description: string;
  PictureThumbnailUrl: string;
  isWishlisted: boolean;
  IsInCall: boolean;
  IsOutCall: boolean;
}

export interface ServiceWishlistToggle {
  /** Always 0, because the server knows the customer from the login. */
  CustomerId: 0;
  ServiceId: number;
}

export interface ServiceSearch {
  /** The number of the page of results; the first one is 0. */
  PageNo: number;
  RecordCount: number;
  SearchKeyword: string;
}

/** A missing setting counts as switched off. */
export type ServiceBookingSettings = Partial<
  Record<
    | `LookingFor${'InCall' | 'OutCall'}${'Enabled' | 'Selected'}`
    | `BookingType${'BookNow' | 'SingleShift' | 'MultiShift'}${'Enabled' | 'Selected'}`,
    boolean
  >
>;

export interface ServiceCartRequest {
  PartnerId: number;
  SelectedDatewiseSlot: unknown;
  BookingType: BookingType;
  ServiceType: LookingForType;
  ServiceId: number;
  /** The id of a saved address; 0 if the customer chose another place. */
  AddressId: number;
  Latitude: number;
  Longitude: number;
}

export interface ServiceCartOverview {
  TempOrderNo: number | string;
  PartnerId: number;
  CompanyName: string;
  PartnerAddress: Record<
    'Address1' | 'Address2' | 'City' | 'StateProvince' | 'Country' | 'ZipPostalCode',
    string
  > | null;
  IsInCall: boolean;
  BookingTypeId: BookingType;
  Services: { ServiceId: number; ServiceName: string; ServicePrice: number; IsFixedPrice: boolean }[];
  /** The booked days. */
  Shifts: { Date: string }[];
  /** The address to which the provider comes; null if the customer goes to the provider. */
  CustomerAddress1: string | null;
  CustomerAddress2: string | null;
  CustomerCity: string | null;
  CustomerStateProvince: string | null;
  CustomerCountry: string | null;
  CustomerZipPostalCode: string | null;
  AdditionalInformation: string | null;
  OrderAttachmentPhotographsList: OrderPicture[];
  OrderAttachmentVideosList: OrderVideo[];
  NetAmount: number;
  PaidAmount: number;
}

export interface OrderPicture {
  Id: number;
  ImageUrl: string;
  PictureId: number;
}

export interface OrderVideo {
  Id: number;
  /** This URL and `FileUrl` are relative to the URL of the operator's site. */
  VideoThumbnailUrl: string;
  FileUrl: string;
}

/** The request for the services or the reviews of a provider. */
export interface ServiceCriteria {
  PartnerId: number;
  IsInCall: boolean | 0;
  BookingType: BookingType;
}

export interface AddServicesRequest {
  TempParentOrderNo: number | string;
  ServiceIds: number[];
  PartnerId: number;
  IsInCall: boolean;
  BookingType: 1;
}

export interface RequestOutcome {
  ResponseStatus: boolean;
  ErrorMessage: string;
}

export interface ServiceBookingResult extends RequestOutcome {
  BookingId: number;
}

export interface ProviderDashboard extends RequestOutcome {
  /** The priority package that was bought last; null if there is none. */
  SubscriptionData: { Name: string; Code: string; ValidTillDateLocal: string } | null;
  IsSubscriptionActive: boolean;
  IsSubscriptionpurchased: boolean;
  TotalEarning: number;
  TotalBooking: number;
  CompletedBooking: number;
  AcceptedBooking: number;
  ThisWeakBooking: number;
  IsAvailable: boolean;
}

/** The request for a part of the list of bookings, or for the details of the booking with the number `orderNo`. */
export interface BookingRequest {
  /** The number of bookings that are already loaded. The reply continues after them. */
  startIndex: number;
  recordCount: number;
  customerId: number;
  vendorCustomerId: number;
  DateAsc?: true;
  StatusId?: 0;
  OrderNo?: 0;
  BookingDate?: string | null;
  orderNo?: number;
}

export interface ServiceBookingOrder {
  OrderNo: number;
  OrderStatusId: OrderStatus;
  OrderStatusName: string;
  /** When the customer booked, as a text in the customer's language. */
  CreatedDatesUTC: string;
  /** When the customer booked, in a form such as "2027-01-31T14:05:00". */
  CreatedDateUTC: string;
  /** The booked day. */
  BookingDateUTC: string;
  /** The provider's name, not the customer's. */
  CustomerName: string;
  TotalService: number;
  BookingTypeName: string;
  /** An amount without its currency. */
  OrderTotal: string;
  LookingFor: string;
  RejectionReason: string | null;
  AdditionalInformation: string;
  /** The id of the provider's account. */
  VendorCustomerId: number;
  CustomerId: number;
  Services: BookingServiceLine[];
}

export interface BookingServiceLine {
  Name: string;
  Quantity: number;
  PriceTotal: string;
}

export interface BookingAttachment {
  ImageUrl: string;
  FileUrl: string;
  IsVideo: boolean;
}

export interface BookingStatusEntry {
  OrderStatus: OrderStatus;
  StatusDateLocalString: string;
}

export interface BookingCancellation {
  OrderNo: number;
  CustomerId: number;
  PartnerId: number;
  CancellationReason: string;
  PenaltyAmount: '0.00';
  CancelledBySelf: true;
}

/** Ratings go from 1 to 5 stars, with halves; 0 means no rating. */
interface ServiceRatings {
  QualityRating: number;
  DeliveryTimeFrameRating: number;
  PriceRating: number;
  CommunicationRating: number;
  ReviewText: string;
}

export interface ProviderReview extends ServiceRatings {
  ByCustomerName: string;
}

export interface ServiceReviewModel extends ServiceRatings {
  isServiceReviewSubmitted: boolean;
}

export interface ServiceReview extends ServiceRatings {
  orderNo: number;
  VendorCustomerId: number;
}
