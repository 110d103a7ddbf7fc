/*
 * Gathers the navigation to the general shop's pages, so that callers don't need to know the paths
 * or the shape of the state. Records are passed as JSON text, which the opened page has to parse.
 * The specific methods all end in open(), which starts the navigation without waiting for it.
 */
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Manufacturer, Seller } from '../../records/shop.ts';
import type { ProductCategory } from '../../records/storefront.ts';
import { CommonUtility } from '../../utility/common-utility.ts';

/** Opens the pages of the general shop. */
@Service()
export class ShopPages {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);

  /** False if the customer uses a browser, and the operator accepts orders only from the phone application. */
  get canOrder(): boolean {
    return this.common.placeOrderFromWebEnabled();
  }

  openProduct(id: number): void {
    // The id is sent as text: 42 becomes '42'.
    this.open('product-details', { productId: JSON.stringify(id) });
  }

  openCategory(category: ProductCategory, categories: readonly ProductCategory[]): void {
    this.openListing({
      categories: JSON.stringify(categories),
      selectedCategory: JSON.stringify(category),
      isCategories: true,
    });
  }

  openManufacturer(manufacturer: Manufacturer): void {
    this.openListing({ manufacturer: JSON.stringify(manufacturer), isManufacturer: true });
  }

  openSeller(seller: Seller): void {
    this.openListing({ vendor: JSON.stringify(seller), isVendor: true });
  }

  private openListing(state: object): void {
    // The given state is spread last and overrides the defaults. For a seller, isVendor ends up
    // true and the other two flags false.
    this.open('product-listing', { isCategories: false, isManufacturer: false, isVendor: false, ...state });
  }

  openCart(): void {
    this.open('shopping-cart', { showBack: true });
  }

  open(path: string, state?: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
