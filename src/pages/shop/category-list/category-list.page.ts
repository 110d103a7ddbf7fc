/*
 * Shows the product categories as a grid that loads page by page. The list calls getCategories for
 * a page and takes the items from the answer's CategoryModel. Opening a tile hands the category
 * over to ShopPages.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { TileGridComponent } from '../../../components/widgets/tiles/tile-grid.component.ts';
import type { ProductCategory } from '../../../records/storefront.ts';
import { ProductApiService } from '../../../services/server/product-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { ShopPages } from '../shop-pages.ts';

@Component({
  selector: 'app-category-list',
  templateUrl: './category-list.page.html',
  imports: [IONIC, TileGridComponent, SHARED],
})
export class CategoryListPage {
  private readonly common = inject(CommonUtility);
  private readonly pages = inject(ShopPages);
  private readonly productApi = inject(ProductApiService);
  /**
   * Must stand above the list, which reads the page size from it during initialisation.
   */
  protected readonly values = inject(AppVariables);

  protected readonly categories = new PagedList(({ page }) => this.getCategories(page), {
    pageSize: this.values.recordPerPageCount,
    read: ({ CategoryModel }) => CategoryModel,
  });
  /**
   * An arrow function in a field, so it can be passed on as a value. It gives undefined for a
   * category without a picture.
   */
  protected readonly getPictureUrl = ({ PictureModel }: ProductCategory) => PictureModel?.ImageUrl;

  constructor() {
    void this.categories.restart();
  }

  private getCategories(page: number) {
    // Only PageNumber moves through the pages. With a page size of 10, page 3 is asked for as
    // PageIndex 0, PageNumber 3, PageSize 10.
    const paging = { PageIndex: 0, PageNumber: page, PageSize: this.values.recordPerPageCount };
    return this.common.ask(this.productApi.getAllProductCategories(paging, { withoutShopType: true }), 'r');
  }

  protected open(category: ProductCategory): void {
    // Passes on the categories loaded so far, which may be fewer than the shop has.
    this.pages.openCategory(category, this.categories.items());
  }
}
