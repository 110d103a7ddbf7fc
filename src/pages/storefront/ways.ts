import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { HomepageBrand, ProductCategory } from '../../records/storefront.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Stack } from '../../utility/pages/stack.ts';

/** Where vendors, brands and categories lead, whichever page shows them. */
@Service()
export class Ways {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);

  /** True while no kind of shop is chosen: that choice then takes the place of the page, which asks for nothing. */
  lackShopType(): boolean {
    if (this.common.stored('selectedTopCategory')) return false;
    void this.stack.replacePage('/select-top-category', { backButton: false });
    return true;
  }

  vendor(Id: number): void {
    this.open('/food-delivery-vendor-details', { Id: JSON.stringify(Id), fromFavouritePage: true });
  }

  brandVendors({ Id, Name }: HomepageBrand): void {
    const state = { showBack: true, searchFrom: 'homeBrands', brandId: JSON.stringify(Id), brandName: Name };
    this.open('food-delivery-near-by-vendor', state);
  }

  categoryVendors({ Id, Name }: ProductCategory): void {
    const state = { showBack: true, searchFrom: 'homeCategory', categoryId: JSON.stringify(Id), categoryName: Name };
    this.open('food-delivery-near-by-vendor', state);
  }

  /** `among` are the categories that the product list offers beside this one. */
  categoryProducts(category: ProductCategory, among?: readonly ProductCategory[]): void {
    this.open('/product-listing', {
      ...(among && { categories: JSON.stringify(among) }),
      selectedCategory: JSON.stringify(category),
      manufacturer: null,
      isManufacturer: false,
      isVendor: false,
      isCategories: true,
      opensOptions: true,
    });
  }

  open(path: string, state: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
