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

/** Requests that search for food vendors. */
@Service()
export class VendorSearchApi extends ApiService {
  /** `b` says whether the home page shows this section. */
  getFoodDeliveryNearByVendor(search: FetchServiceProviderOptionModel) {
    type Reply = ReplyWith<NearByVendorSetting> & { b?: boolean };
    return this.post<Reply>('FoodDeliveryHome', 'GetFoodDeliveryNearByVendor', {
      ...this.search(search),
      l: this.languageId,
      d: this.shopTypeId,
    }).fillMissing({ r: vendorsParts });
  }

  getFoodDeliveryNearByFavouriteVendor(search: FetchServiceProviderOptionModel) {
    const body = this.search(search);
    return this.post<ReplyWith<PartnerList>>('FoodDeliveryHome', 'GetFoodDeliveryPreferredVendors', body).fillMissing({
      r: vendorsParts,
    });
  }

  getFoodDeliveryNearByFavouriteProduct(search: FetchServiceProviderOptionModel) {
    return this.post<ReplyWith<ProductPage>>(
      'FoodDeliveryHome',
      'GetFoodDeliveryPreferredProducts',
      this.search(search),
    ).fillMissing({ r: { productOverviewVM: [productParts] } });
  }

  getFoodDeliverySubCategory(categoryId: number) {
    return this.post<ReplyWith<ProductCategory[]>>('FoodDeliveryHome', 'GetSubCategoriesById', {
      r: this.json(categoryId),
    }).fillMissing({ r: [categoryParts] });
  }

  protected search(search: Partial<FetchServiceProviderOptionModel>) {
    return { a: this.json(search), cid: this.getCustomerId() };
  }
}
