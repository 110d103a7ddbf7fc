import { Service } from '@angular/core';
import type { ApiReply, Encrypted, ReplyWith } from '../records/envelope.ts';
import type { VendorPhoto, VendorProductMenuCategory, VendorReview, VendorViewDetails } from '../records/storefront.ts';
import { Action, ApiService, Controller } from './api-service.ts';

/** One vendor of food. */
@Service()
export class VendorService extends ApiService {
  getFoodDeliveryVendorDetails(vendorId: number) {
    return this.post<ReplyWith<VendorViewDetails>>(Controller.FoodDeliveryDetails, Action.GetVendorViewDetails, {
      a: this.json(vendorId),
      c: this.json(this.values.customerId),
      l: this.languageId,
      b: this.json(this.getSelectedAddressId()),
    });
  }

  getFoodDeliveryVendorPhotos(vendorId: number) {
    return this.post<ReplyWith<VendorPhoto[]>>(Controller.FoodDeliveryDetails, Action.GetVendorPhotoes, {
      a: this.json(vendorId),
    });
  }

  /** The average rating stands in `r`, the reviews in `l`. */
  getFoodDeliveryVendorDetailsReviews(vendorId: number) {
    return this.post<ReplyWith<number> & { l?: Encrypted<VendorReview[]> }>(
      Controller.FoodDeliveryDetails,
      Action.GetVendorReviewsDetails,
      { a: this.json(vendorId), l: this.languageId },
    );
  }

  getFoodDeliveryVendorMenuCategoriesAndProductsOptimized(vendorId: number, pageIndex: number, rowCount: number) {
    return this.post<ApiReply & { l?: Encrypted<VendorProductMenuCategory> }>(
      Controller.FoodDeliveryDetails,
      Action.GetMenuCategoriesAndProductsSP,
      {
        a: this.json(vendorId),
        s: this.json(this.values.customerId),
        l: this.languageId,
        pi: pageIndex,
        rc: rowCount,
      },
    );
  }
}
