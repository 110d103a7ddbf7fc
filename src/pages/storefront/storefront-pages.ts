/*
 * Opens the pages to which vendors, brands and categories lead. The methods pack what the target
 * page needs into a state object and pass it to `open`, which navigates forward. Ids and
 * categories travel as JSON text, so the receiving page has to parse them.
 */
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { HomepageBrand, ProductCategory } from '../../records/storefront.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Stack } from '../../utility/pages/stack.ts';

@Service()
export class StorefrontPages {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);

  /** If no shop type is chosen yet, replaces the current page with the page to choose one, and returns true. */
  redirectIfNoShopType(): boolean {
    // A caller that gets true should stop its own loading, because its page is being replaced.
    if (this.common.stored('selectedTopCategory')) return false;
    void this.stack.replacePage('/select-top-category', { backButton: false });
    return true;
  }

  openVendor(Id: number): void {
    this.open('/food-delivery-vendor-details', { Id: JSON.stringify(Id), fromFavouritePage: true });
  }

  /**
   * Brands and categories lead to the same page. It can tell them apart by `searchFrom` and by the
   * names of the id and name fields.
   */
  openBrandVendors({ Id, Name }: HomepageBrand): void {
    const state = { showBack: true, searchFrom: 'homeBrands', brandId: JSON.stringify(Id), brandName: Name };
    this.open('food-delivery-near-by-vendor', state);
  }

  openCategoryVendors({ Id, Name }: ProductCategory): void {
    const state = { showBack: true, searchFrom: 'homeCategory', categoryId: JSON.stringify(Id), categoryName: Name };
    this.open('food-delivery-near-by-vendor', state);
  }

  /**
   * Without `allCategories` the state has no `categories` key at all, since spreading undefined
   * adds nothing. An empty array is truthy and is still sent, as '[]'.
   */
  openCategoryProducts(category: ProductCategory, allCategories?: readonly ProductCategory[]): void {
    this.open('/product-listing', {
      ...(allCategories && { categories: JSON.stringify(allCategories) }),
      selectedCategory: JSON.stringify(category),
      manufacturer: null,
      isManufacturer: false,
      isVendor: false,
      isCategories: true,
      opensOptions: true,
    });
  }

  /**
   * Doesn't wait for the navigation, so callers continue before the new page is shown.
   */
  open(path: string, state: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
