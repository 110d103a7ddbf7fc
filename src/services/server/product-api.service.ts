import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import type { CategoryPage, ListedProducts, PriceFilter } from '../../records/shop.ts';
import { categoryParts } from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

@Service()
export class ProductApiService extends ApiService {
  /** For the general shop the shop type 0 is sent. */
  getAllProductCategories(
    paging: { PageIndex: number; PageNumber: number; PageSize: number },
    { inGeneralShop = false } = {},
  ) {
    return this.post<ReplyWith<CategoryPage>>('Category', 'GetAllCategory', {
      s: this.encryptJson(paging),
      l: this.languageId,
      d: this.encryptText(inGeneralShop ? 0 : this.shopTypeId),
    }).fillMissing({ r: { CategoryModel: [categoryParts] } });
  }

  getProductByCategories(categoryId: number, page: number, filter: PriceFilter) {
    return this.post<ListedProducts>('Product', 'GetProductsByCategories', {
      o: this.encryptText(this.values.customerId),
      s: this.encryptJson(filter),
      a: categoryId,
      c: page,
    }).fillMissing({
      Products: [{ ProductAttributes: [{ Values: [] }] }],
      SubCategories: [categoryParts],
    });
  }
}
