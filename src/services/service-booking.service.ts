/*
 * Builds the bodies of the requests and hands them to the inherited `post` or `get`, with
 * controllers and actions taken from shared constants. Searches get their body from `search`, and
 * the requests that send a whole booking request or cancellation go through `ofBooking`. The
 * payload of a reply is in `r`, `l` or `a`, depending on the action, and the second type argument
 * of `ReplyWith` says which. No method here fills in missing fields.
 */
import { Service } from '@angular/core';
import type {
  BookingAttachment,
  BookingCancellation,
  BookingRequest,
  BookingServiceLine,
  BookingStatusEntry,
  Outcome,
  ServiceBookingOrder,
  ServiceBookingSettings,
  ServiceCartRequest,
  ServiceReview,
  ServiceReviewModel,
} from '../records/booking.ts';
import type { ReplyWith, TextReply } from '../records/envelope.ts';
import type { CustomerAddress } from '../records/location.ts';
import type {
  FetchServiceProviderOptionModel,
  NearByVendorSetting,
  PartnerList,
  ProductCategory,
  ProductPage,
} from '../records/storefront.ts';
import type { ProviderReview, ProviderViewDetails } from '../records/vendor.ts';
import { Action, ApiService, Controller, type ActionName } from './api-service.ts';

/** Searches for vendors of food and providers of services, and the bookings of services. */
@Service()
export class ServiceBookingService extends ApiService {
  // ---- vendors of food

  /** `b` tells whether the home page shows the section. */
  getFoodDeliveryNearByVendor(search: FetchServiceProviderOptionModel) {
    type Reply = ReplyWith<NearByVendorSetting> & { b?: boolean };
    // This is the only search that sends the language and the shop type besides the shared fields.
    return this.post<Reply>(Controller.FoodDeliveryHome, Action.GetFoodDeliveryNearByVendor, {
      ...this.search(search),
      l: this.languageId,
      d: this.shopTypeId,
    });
  }

  getFoodDeliveryNearByFavouriteVendor(search: FetchServiceProviderOptionModel) {
    const body = this.search(search);
    return this.post<ReplyWith<PartnerList>>(Controller.FoodDeliveryHome, Action.GetFoodDeliveryPreferredVendors, body);
  }

  getFoodDeliveryNearByFavouriteProduct(search: FetchServiceProviderOptionModel) {
    const action = Action.GetFoodDeliveryPreferredProducts;
    return this.post<ReplyWith<ProductPage>>(Controller.FoodDeliveryHome, action, this.search(search));
  }

  /**
   * Sends the category alone, without the customer's id. Here `r` is a field of the request as
   * well as the payload of the reply.
   */
  getFoodDeliverySubCategory(categoryId: number) {
    return this.post<ReplyWith<ProductCategory[]>>(Controller.FoodDeliveryHome, Action.GetSubCategoriesById, {
      r: this.json(categoryId),
    });
  }

  // ---- providers of services

  fetchServiceProviders(search: FetchServiceProviderOptionModel) {
    return this.post<ReplyWith<PartnerList>>(Controller.ServiceBooking, Action.GetVendor, this.search(search));
  }

  /**
   * Takes the same body as `fetchServiceProviders`, but asks the controller of the home page.
   */
  getNearByVendor(search: FetchServiceProviderOptionModel) {
    const body = this.search(search);
    return this.post<ReplyWith<PartnerList>>(Controller.ServiceBookingHome, Action.GetServiceBookingNearByVendor, body);
  }

  /**
   * The common body of the five searches: the criteria as one field, and the customer's id beside
   * it. A field added here reaches all of them.
   */
  private search(search: FetchServiceProviderOptionModel) {
    return { a: this.json(search), cid: this.getCustomerId() };
  }

  fetchVendorDetails(providerId: number) {
    return this.post<ReplyWith<ProviderViewDetails>>(Controller.ServiceBooking, Action.GetVendorViewDetails, {
      a: this.text(providerId),
      cid: this.getCustomerId(),
    });
  }

  /**
   * The whole query object is encoded, not just the id in it, so the server receives a `PartnerId`
   * field. `fetchVendorDetails` sends the bare id as text instead.
   */
  getServiceVendorServiceReviews(query: { PartnerId: number }) {
    const action = Action.GetVendorServiceReviwsDetails;
    return this.post<ReplyWith<ProviderReview[], 'l'>>(Controller.ServiceBooking, action, { a: this.json(query) });
  }

  // ---- service cart

  GetServiceBookingSettings() {
    return this.get<ReplyWith<ServiceBookingSettings>>(Controller.ServiceBooking, Action.GetServiceBookingSettings);
  }

  /**
   * The payload is in `l`, although the booking requests further down mostly have theirs in `a`.
   */
  addServiceToCart(request: ServiceCartRequest) {
    return this.post<ReplyWith<{ SuccessMessage: string }, 'l'>>(Controller.ServiceBooking, Action.addDataToCart, {
      a: this.json(request),
      cid: this.getCustomerId(),
    });
  }

  /**
   * The address stays wrapped in an object with the field `Address`, and is encoded together with
   * that wrapper. The reply's `l` is a single address, not a list.
   */
  ServiceBookingCardAddAddress(address: { Address: CustomerAddress }) {
    const action = Action.PostServiceBookingCardAddAddress;
    return this.post<ReplyWith<CustomerAddress, 'l'>>(Controller.ServiceBooking, action, {
      s: this.json(address),
      cid: this.values.customerId,
    });
  }

  // ---- bookings

  fetchBookingHistory(request: BookingRequest) {
    // This reply holds a list of bookings, while `fetchBookingDetails` takes the same kind of
    // request and gets a single one.
    return this.ofBooking<ReplyWith<ServiceBookingOrder[], 'a'>>(Action.GetNewBookingHistory, request);
  }

  fetchBookingDetails(request: BookingRequest) {
    return this.ofBooking<ReplyWith<ServiceBookingOrder, 'a'>>(Action.GetBookingDetails, request);
  }

  fetchBookingService(request: BookingRequest) {
    return this.ofBooking<ReplyWith<BookingServiceLine[], 'a'>>(Action.GetBookingServiceDetails, request);
  }

  fetchServiceBookingAttachment(request: BookingRequest) {
    return this.ofBooking<ReplyWith<BookingAttachment[], 'a'>>(Action.GetOrderServiceBookingAttachment, request);
  }

  fetchServiceBookingReviews(request: BookingRequest) {
    return this.ofBooking<ReplyWith<ServiceReviewModel, 'a'>>(Action.GetServiceBookingReviews, request);
  }

  /**
   * The only request through `ofBooking` whose payload is in `r`. Reading `a` here, as for its
   * neighbours, would find nothing by the declared type.
   */
  fetchVendorHoliday(request: BookingRequest) {
    return this.ofBooking<ReplyWith<{ Date: string }[]>>(Action.GetVendorOrderServiceHoliday, request);
  }

  rescheduleBooking(request: BookingRequest) {
    return this.ofBooking<TextReply<'a'>>(Action.RescheduleBooking, request);
  }

  /**
   * Takes a cancellation in place of a booking request, which is why `ofBooking` accepts both
   * types.
   */
  cancelServiceBooking(cancellation: BookingCancellation) {
    return this.ofBooking<ReplyWith<Outcome, 'a'>>(Action.CancelServiceBooking, cancellation);
  }

  /**
   * Sends the request as the single field `a`. No customer's id is added, unlike in `search`, so
   * the request object itself must hold all that the server needs. `Reply` can't be inferred from
   * the arguments, so every caller has to state it, and nothing checks it when the code runs.
   */
  private ofBooking<Reply>(action: ActionName, request: BookingRequest | BookingCancellation) {
    return this.post<Reply>(Controller.VendorOrderService, action, { a: this.json(request) });
  }

  /**
   * Doesn't use `ofBooking`, because the order number goes out as text and not as a JSON object.
   * The payload is an object that holds the list of states, not the list itself.
   */
  getBookingStatusTracking(orderNumber: number) {
    type Reply = ReplyWith<{ OrderTrackingStatusList: BookingStatusEntry[] }, 'a'>;
    return this.post<Reply>(Controller.VendorOrderService, Action.GetBookingStatusTracking, {
      a: this.text(orderNumber),
    });
  }

  /**
   * Sends the review in `s` with the customer's id beside it, so the single field of `ofBooking`
   * doesn't fit. No reply type is stated, so callers get the default type of `post`.
   */
  postOrderReview(review: ServiceReview) {
    return this.post(Controller.VendorOrderService, Action.SubmitServiceReview, {
      s: this.json(review),
      cid: this.getCustomerId(),
    });
  }
}
