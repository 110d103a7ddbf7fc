import { Service } from '@angular/core';
import type { ReplyWith } from '../../records/envelope.ts';
import type { CategoryListReply, ListedProducts, PriceFilter } from '../../records/shop.ts';
import { categoryNestedFields } from '../../records/storefront.ts';
import { ApiService } from './api-service.ts';

@Service()
export class ProductApiService extends ApiService {
  /** If `inGeneralShop` is true, 0 is sent as shop type, because the general shop has none. */
  getAllProductCategories(
    paging: { PageIndex: number; PageNumber: number; PageSize: number },
    { inGeneralShop = false } = {},
  ) {
    return this.post<ReplyWith<CategoryListReply>>('Category', 'GetAllCategory', {
      s: this.encryptJson(paging),
      l: this.languageId,
      d: this.encryptText(inGeneralShop ? 0 : this.shopTypeId),
    }).fillMissing({ r: { CategoryModel: [categoryNestedFields] } });
  }

  getProductByCategories(categoryId: number, page: number, filter: PriceFilter) {
    return this.post<ListedProducts>('Product', 'GetProductsByCategories', {
      o: this.encryptText(this.values.customerId),
      s: this.encryptJson(filter),
      a: categoryId,
      c: page,
    }).fillMissing({
      Products: [{ ProductAttributes: [{ Values: [] }] }],
      SubCategories: [categoryNestedFields],
    });
  }
}
