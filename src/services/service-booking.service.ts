import { Service } from '@angular/core';
import type { ApiReply, Encrypted, ReplyWith } from '../records/envelope.ts';
import type {
  FetchServiceProviderOptionModel,
  NearByVendorSetting,
  PartnerList,
  ProductCategory,
  ProductPage,
  VendorReview,
  VendorViewDetails,
} from '../records/storefront.ts';
import { Action, ApiService, Controller } from './api-service.ts';

/** Searches for vendors of food and providers of services, and the bookings of services. */
@Service()
export class ServiceBookingService extends ApiService {
  // ---- vendors of food

  /** `b` tells whether the home page shows the section. */
  getFoodDeliveryNearByVendor(search: FetchServiceProviderOptionModel) {
    type Reply = ReplyWith<NearByVendorSetting> & { b?: boolean };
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

  getFoodDeliverySubCategory(categoryId: number) {
    return this.post<ReplyWith<ProductCategory[]>>(Controller.FoodDeliveryHome, Action.GetSubCategoriesById, {
      r: this.json(categoryId),
    });
  }

  // ---- providers of services

  fetchServiceProviders(search: FetchServiceProviderOptionModel) {
    return this.post<ReplyWith<PartnerList>>(Controller.ServiceBooking, Action.GetVendor, this.search(search));
  }

  getNearByVendor(search: FetchServiceProviderOptionModel) {
    const body = this.search(search);
    return this.post<ReplyWith<PartnerList>>(Controller.ServiceBookingHome, Action.GetServiceBookingNearByVendor, body);
  }

  private search(search: FetchServiceProviderOptionModel) {
    return { a: this.json(search), cid: this.getCustomerId() };
  }

  fetchVendorDetails(providerId: number) {
    return this.post<ReplyWith<VendorViewDetails>>(Controller.ServiceBooking, Action.GetVendorViewDetails, {
      a: this.text(providerId),
      cid: this.getCustomerId(),
    });
  }

  getServiceVendorServiceReviews(query: { PartnerId: number }) {
    return this.post<ApiReply & { l?: Encrypted<VendorReview[]> }>(
      Controller.ServiceBooking,
      Action.GetVendorServiceReviwsDetails,
      { a: this.json(query) },
    );
  }
}
