import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import {
  vendorsParts,
  productParts,
  categoryParts,
  type FetchServiceProviderOptionModel,
  type NearByVendorSetting,
  type PartnerList,
  type ProductCategory,
  type ProductPage,
} from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

/** Searches for vendors of food. */
@Service()
export class VendorSearchApi extends ApiService {
  /** `b` tells whether the home page shows the section. */
  getFoodDeliveryNearByVendor(search: FetchServiceProviderOptionModel) {
    type Reply = ReplyWith<NearByVendorSetting> & { b?: boolean };
    return this.post<Reply>('FoodDeliveryHome', 'GetFoodDeliveryNearByVendor', {
      ...this.search(search),
      l: this.languageId,
      d: this.shopTypeId,
    }).holding({ r: vendorsParts });
  }

  getFoodDeliveryNearByFavouriteVendor(search: FetchServiceProviderOptionModel) {
    const body = this.search(search);
    return this.post<ReplyWith<PartnerList>>('FoodDeliveryHome', 'GetFoodDeliveryPreferredVendors', body).holding({
      r: vendorsParts,
    });
  }

  getFoodDeliveryNearByFavouriteProduct(search: FetchServiceProviderOptionModel) {
    return this.post<ReplyWith<ProductPage>>(
      'FoodDeliveryHome',
      'GetFoodDeliveryPreferredProducts',
      this.search(search),
    ).holding({ r: { productOverviewVM: [productParts] } });
  }

  getFoodDeliverySubCategory(categoryId: number) {
    return this.post<ReplyWith<ProductCategory[]>>('FoodDeliveryHome', 'GetSubCategoriesById', {
      r: this.json(categoryId),
    }).holding({ r: [categoryParts] });
  }

  protected search(search: Partial<FetchServiceProviderOptionModel>) {
    return { a: this.json(search), cid: this.getCustomerId() };
  }
}
