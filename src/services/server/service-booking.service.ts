import { Service } from '@angular/core';
import type { ActionName } from '../../common/app-constant.ts';
import {
  providersFieldsToFill,
  type BookingAttachment,
  type BookingCancellation,
  type BookingRequest,
  type BookingServiceLine,
  type BookingStatusEntry,
  type RequestOutcome,
  type ProviderDetails,
  type FoundProviders,
  type ProviderReview,
  type ProviderSearch,
  type ServiceBookingOrder,
  type ServiceBookingSettings,
  type ServiceCartRequest,
  type ServiceCriteria,
  type ServiceReview,
  type ServiceReviewModel,
} from '../../records/booking.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import { addressFieldsToFill, type CustomerAddress } from '../../records/location.ts';
import { VendorSearchApi } from './vendor-search-api.ts';

@Service()
export class ServiceBookingService extends VendorSearchApi {
  // ---- providers of services

  fetchServiceProviders(search: ProviderSearch) {
    return this.post<ReplyWith<FoundProviders>>('ServiceBooking', 'GetVendor', this.searchFields(search)).fillMissing({
      r: providersFieldsToFill,
    });
  }

  getNearByVendor(search: ProviderSearch) {
    const body = this.searchFields(search);
    return this.post<ReplyWith<FoundProviders>>(
      'ServiceBookingHome',
      'GetServiceBookingNearByVendor',
      body,
    ).fillMissing({
      r: providersFieldsToFill,
    });
  }

  fetchVendorDetails(providerId: number) {
    return this.post<ReplyWith<ProviderDetails>>('ServiceBooking', 'GetVendorViewDetails', {
      a: this.encryptText(providerId),
      cid: this.getCustomerId(),
    });
  }

  getServiceVendorServiceReviews(query: ServiceCriteria) {
    return this.post<ReplyWith<ProviderReview[], 'l'>>('ServiceBooking', 'GetVendorServiceReviwsDetails', {
      a: this.encryptJson(query),
    }).fillMissing({ l: [] });
  }

  // ---- settings and service cart

  GetServiceBookingSettings() {
    return this.get<ReplyWith<ServiceBookingSettings>>('ServiceBooking', 'GetServiceBookingSettings');
  }

  addServiceToCart(request: ServiceCartRequest) {
    return this.post<ReplyWith<{ SuccessMessage: string }, 'l'>>('ServiceBooking', 'addDataToCart', {
      a: this.encryptJson(request),
      cid: this.getCustomerId(),
    });
  }

  ServiceBookingCardAddAddress(address: { Address: CustomerAddress }) {
    return this.post<ReplyWith<CustomerAddress, 'l'>>('ServiceBooking', 'PostServiceBookingCardAddAddress', {
      s: this.encryptJson(address),
      cid: this.values.customerId,
    }).fillMissing({ l: addressFieldsToFill });
  }

  // ---- bookings

  fetchBookingHistory(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<ServiceBookingOrder[], 'a'>>('GetNewBookingHistory', request).fillMissing({
      a: [{ Services: [] }],
    });
  }

  fetchBookingDetails(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<ServiceBookingOrder, 'a'>>('GetBookingDetails', request).fillMissing({
      a: { Services: [] },
    });
  }

  fetchBookingService(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<BookingServiceLine[], 'a'>>(
      'GetBookingServiceDetails',
      request,
    ).fillMissing({
      a: [],
    });
  }

  fetchServiceBookingAttachment(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<BookingAttachment[], 'a'>>(
      'GetOrderServiceBookingAttachment',
      request,
    ).fillMissing({
      a: [],
    });
  }

  fetchServiceBookingReviews(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<ServiceReviewModel, 'a'>>('GetServiceBookingReviews', request);
  }

  fetchVendorHoliday(request: BookingRequest) {
    return this.postBookingRequest<ReplyWith<{ Date: string }[]>>('GetVendorOrderServiceHoliday', request).fillMissing({
      r: [],
    });
  }

  rescheduleBooking(request: BookingRequest) {
    return this.postBookingRequest<TextReply<'a'>>('RescheduleBooking', request);
  }

  cancelServiceBooking(cancellation: BookingCancellation) {
    return this.postBookingRequest<ReplyWith<RequestOutcome, 'a'>>('CancelServiceBooking', cancellation);
  }

  private postBookingRequest<Reply>(action: ActionName, request: BookingRequest | BookingCancellation) {
    return this.post<Reply>('VendorOrderService', action, { a: this.encryptJson(request) });
  }

  getBookingStatusTracking(orderNumber: number) {
    type Reply = ReplyWith<{ OrderTrackingStatusList: BookingStatusEntry[] }, 'a'>;
    return this.post<Reply>('VendorOrderService', 'GetBookingStatusTracking', {
      a: this.encryptText(orderNumber),
    }).fillMissing({ a: { OrderTrackingStatusList: [] } });
  }

  postOrderReview(review: ServiceReview) {
    return this.post('VendorOrderService', 'SubmitServiceReview', {
      s: this.encryptJson(review),
      cid: this.getCustomerId(),
    });
  }
}
