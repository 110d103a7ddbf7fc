/*
 * Shows product categories as a grid of tiles and fetches them page by page. Entering the view
 * refreshes the list, unless the shop type check redirects first. An answer brings the categories
 * together with a server setting; reading it puts the categories in the list and the setting in a
 * signal. A tap on a tile combines that signal with the navigation state to choose the next page.
 */
import { Component, inject, signal } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { TileGridComponent } from '../../../components/widgets/tiles/tile-grid.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { ProductCategory } from '../../../records/storefront.ts';
import { ProductApiService } from '../../../services/server/product-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { HAS_TAB_BAR } from '../../../utility/pages/tab-bar.ts';
import { StorefrontPages } from '../storefront-pages.ts';

/**
 * Lists all categories of the chosen shop type. A tap opens the category's vendors, or its products if the navigation
 * state or the server's settings say so.
 */
@Component({
  selector: 'app-food-delivery-category-list',
  template: `
    <app-app-header
      titleText="title.fooddelivery.foodCategory.something.else"
      [toShowTitle]="true"
      [backButton]="!!state()?.showBack"
      [menuButton]="!hasTabBar && !state()?.showBack"
    />
    <ion-content>
      <main class="page">
        <app-tile-grid capitalizesWords [list]="categories" [picture]="pictureOf" (chosen)="getCategoryItem($event)" />
      </main>
      @if (!isOnDevice) {
        <app-footer />
      }
    </ion-content>
  `,
  imports: [TileGridComponent, IONIC, SHARED],
})
export class FoodDeliveryCategoryListPage {
  private readonly common = inject(CommonUtility);
  private readonly productApiService = inject(ProductApiService);
  private readonly values = inject(AppVariables);
  private readonly pages = inject(StorefrontPages);

  protected readonly isOnDevice = isOnDevice();
  protected readonly hasTabBar = inject(HAS_TAB_BAR);
  protected readonly state = navigationState<{ showBack?: boolean; productListing?: boolean }>();
  /**
   * False until the first answer has been read. An answer without CommonSettings sets it back to
   * false.
   */
  private readonly ShowProductCategoriesWithProductsOnHomepage = signal(false);
  protected readonly categories = new PagedList(({ page }) => this.getAllCategories(page), {
    // Besides picking out the categories, this stores the setting, so tiles and setting come from
    // the same answer.
    read: ({ CategoryModel, CommonSettings }) => {
      this.ShowProductCategoriesWithProductsOnHomepage.set(
        !!CommonSettings?.ShowProductCategoriesWithProductsOnHomepage,
      );
      return CategoryModel;
    },
    pageSize: this.values.recordPerPageCount,
  });
  /**
   * An arrow function, because the template hands it to the grid uncalled. Without a PictureModel
   * it returns undefined instead of throwing.
   */
  protected readonly pictureOf = ({ PictureModel }: ProductCategory) => PictureModel?.ImageUrl;

  ionViewWillEnter(): void {
    // The redirect comes first, so no categories are requested when the page is about to be left.
    if (this.pages.redirectIfNoShopType()) return;
    void this.categories.refresh();
  }

  private getAllCategories(PageNumber: number) {
    // PageNumber alone selects the page; PageIndex stays 0. PageSize uses the same value as the
    // list's pageSize, and the two must stay equal for the paging to add up.
    const paging = { PageIndex: 0, PageNumber, PageSize: this.values.recordPerPageCount };
    return this.common.ask(this.productApiService.getAllProductCategories(paging), 'r');
  }

  protected getCategoryItem(category: ProductCategory): void {
    // Either source is enough: with no navigation state and the setting true, the tap leads to
    // products; with both missing or false, to vendors.
    const leadsToProducts = this.state()?.productListing || this.ShowProductCategoriesWithProductsOnHomepage();
    // The products page also receives the categories loaded so far, not just the tapped one.
    if (leadsToProducts) this.pages.openCategoryProducts(category, this.categories.items());
    else this.pages.openCategoryVendors(category);
  }
}
