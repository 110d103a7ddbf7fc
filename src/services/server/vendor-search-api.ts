/*
 * Posts searches for vendors, products and subcategories to the 'FoodDeliveryHome' controller. The
 * three searches share the body from `searchFields`, and every reply passes through `fillMissing`,
 * so its template must follow the shape of that reply.
 */
import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import {
  partnerListFieldsToFill,
  productFieldsToFill,
  categoryFieldsToFill,
  type FetchServiceProviderOptionModel,
  type NearByVendorSetting,
  type PartnerList,
  type ProductCategory,
  type PagedProducts,
} from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

@Service()
export class VendorSearchApi extends ApiService {
  /** The reply's `b` says whether the home page shows the nearby vendors. */
  getFoodDeliveryNearByVendor(search: FetchServiceProviderOptionModel) {
    type Reply = ReplyWith<NearByVendorSetting> & { b?: boolean };
    return this.post<Reply>('FoodDeliveryHome', 'GetFoodDeliveryNearByVendor', {
      ...this.searchFields(search),
      l: this.languageId,
      d: this.shopTypeId,
    }).fillMissing({ r: partnerListFieldsToFill });
  }

  getFoodDeliveryNearByFavouriteVendor(search: FetchServiceProviderOptionModel) {
    const body = this.searchFields(search);
    return this.post<ReplyWith<PartnerList>>('FoodDeliveryHome', 'GetFoodDeliveryPreferredVendors', body).fillMissing({
      r: partnerListFieldsToFill,
    });
  }

  /**
   * The array in the template holds one entry, which describes the fields of each product. It
   * isn't a default product: a missing list becomes an empty one.
   */
  getFoodDeliveryNearByFavouriteProduct(search: FetchServiceProviderOptionModel) {
    return this.post<ReplyWith<PagedProducts>>(
      'FoodDeliveryHome',
      'GetFoodDeliveryPreferredProducts',
      this.searchFields(search),
    ).fillMissing({ r: { productOverviewVM: [productFieldsToFill] } });
  }

  getFoodDeliverySubCategory(categoryId: number) {
    return this.post<ReplyWith<ProductCategory[]>>('FoodDeliveryHome', 'GetSubCategoriesById', {
      r: this.encryptJson(categoryId),
    }).fillMissing({ r: [categoryFieldsToFill] });
  }

  /**
   * Puts the criteria into one encrypted field and the customer's id beside it. `Partial` lets a
   * subclass search with only some of the criteria.
   */
  protected searchFields(search: Partial<FetchServiceProviderOptionModel>) {
    return { a: this.encryptJson(search), cid: this.getCustomerId() };
  }
}
