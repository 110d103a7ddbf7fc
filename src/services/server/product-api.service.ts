import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import type { CategoryListReply, ListedProducts, PriceFilter } from '../../records/shop.ts';
import { categoryFieldsToFill } from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

@Service()
export class ProductApiService extends ApiService {
  /** The general shop passes `withoutShopType`, because it has no shop type. The server then expects 0. */
  getAllProductCategories(
    paging: { PageIndex: number; PageNumber: number; PageSize: number },
    { withoutShopType = false } = {},
  ) {
    return this.post<ReplyWith<CategoryListReply>>('Category', 'GetAllCategory', {
      s: this.encryptJson(paging),
      l: this.languageId,
      d: this.encryptText(withoutShopType ? 0 : this.shopTypeId),
    }).fillMissing({ r: { CategoryModel: [categoryFieldsToFill] } });
  }

  getProductByCategories(categoryId: number, page: number, filter: PriceFilter) {
    return this.post<ListedProducts>('Product', 'GetProductsByCategories', {
      o: this.encryptText(this.values.customerId),
      s: this.encryptJson(filter),
      a: categoryId,
      c: page,
    }).fillMissing({
      Products: [{ ProductAttributes: [{ Values: [] }] }],
      SubCategories: [categoryFieldsToFill],
    });
  }
}
