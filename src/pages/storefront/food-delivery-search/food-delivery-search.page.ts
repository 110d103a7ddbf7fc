import { Component, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { search, timeOutline } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { onDevice } from '../../../platform/device.ts';
import type { FoundVendor, HomepageBrand, ProductCategory, ProductOverview } from '../../../records/storefront.ts';
import { OrderService } from '../../../services/order.service.ts';
import * as AppConstant from '../../../utility/app-constant.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { ShopTypeEnum } from '../../../utility/enums.ts';
import { Newest } from '../../../utility/newest.ts';
import { shopTypeNames } from '../../../utility/shop-type-names.ts';
import { categoryProducts } from '../category-products.ts';
import { withSearch } from './recent-searches.ts';

addIcons({ search, timeOutline });

const key = AppConstant.localstorageKeys.foodDeliveryRecentSearch;
const shortestText = 2;

/** Finds vendors, brands, categories and products of the chosen shop type near the delivery place. */
@Component({
  selector: 'app-food-delivery-search',
  templateUrl: './food-delivery-search.page.html',
  styleUrl: './food-delivery-search.page.css',
  imports: [KIT, SHARED],
})
export class FoodDeliverySearchPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);
  private readonly newest = new Newest();

  protected readonly device = onDevice();
  protected readonly searchInput = signal('');
  private previousSearch = '';
  protected readonly recentSearchNewData = signal<readonly string[]>([]);

  protected readonly vendorListSearch = signal<readonly FoundVendor[]>([]);
  protected readonly BrandListSearch = signal<readonly HomepageBrand[]>([]);
  protected readonly categoryListSearch = signal<readonly ProductCategory[]>([]);
  protected readonly productListSearch = signal<readonly ProductOverview[]>([]);
  protected readonly hasResults = computed(() =>
    [this.vendorListSearch(), this.BrandListSearch(), this.categoryListSearch(), this.productListSearch()].some(
      ({ length }) => length,
    ),
  );

  protected readonly isDataLoaded = signal(false);
  protected readonly isApiInProgress = signal(false);
  protected readonly isSearchProduct = signal(false);
  /** The text of the last search, if that has failed. */
  protected readonly failedSearch = signal('');

  protected readonly vendorType = computed(() => shopTypeNames[this.values.shopType.Id ?? 0]);
  protected readonly productType = computed(() =>
    this.values.shopType.Id === ShopTypeEnum.Restaurant ? 'food.delivery.dish' : 'food.delivery.product',
  );

  ionViewWillEnter(): void {
    this.searchInput.set('');
  }

  protected getRecentData(): void {
    this.recentSearchNewData.set(this.recent());
  }

  private recent(): string[] {
    return this.common.stored<string[]>(key) ?? [];
  }

  // ---- searching

  protected onEnter(event: Event): void {
    this.getSearchResult(this.searchInput());
    (event.target as HTMLElement).blur(); // the keyboard goes, the results show
  }

  protected getSearchResult(text: string): void {
    if (!text) return this.clear();
    if (text.trim().length < shortestText) return;
    this.isDataLoaded.set(false);
    this.common.setLocalstorage(key, JSON.stringify(withSearch(this.recent(), text, this.previousSearch)));
    this.previousSearch = text;
    this.isSearchProduct.set(true);
    void this.find(text);
  }

  protected getSearchResultFromRecentSearch(text: string): void {
    this.searchInput.set(text);
    this.isSearchProduct.set(false);
    void this.find(text);
  }

  private clear(): void {
    this.newest.drop();
    for (const flag of [this.isDataLoaded, this.isApiInProgress, this.isSearchProduct]) flag.set(false);
  }

  /** What was found before stays when this search fails. */
  protected async find(text: string): Promise<void> {
    const { common } = this;
    this.isApiInProgress.set(true);
    this.failedSearch.set('');
    try {
      const request = this.orderService.getCategoriesVendorSearchResult(text.toLowerCase());
      const { e, g, h, l, r } = await this.newest.ask(request);
      if (e) throw e;
      this.vendorListSearch.set(common.open(h) ?? []);
      this.BrandListSearch.set(common.open(r) ?? []);
      this.categoryListSearch.set(common.open(g) ?? []);
      this.productListSearch.set(common.open(l) ?? []);
    } catch (failure) {
      common.showFailure(failure);
      this.failedSearch.set(text);
    }
    this.isDataLoaded.set(true);
    this.isApiInProgress.set(false);
    this.isSearchProduct.set(false);
  }

  // ---- where a result leads

  protected vendorDetails(Id: number): void {
    this.open('food-delivery-vendor-details', { searchFrom: 'vendor', vendorId: JSON.stringify(Id) });
  }

  protected brandDetails({ Id, Name }: HomepageBrand): void {
    const state = { searchFrom: 'homeBrands', brandId: JSON.stringify(Id), brandName: Name };
    this.open('food-delivery-near-by-vendor', state);
  }

  protected getHomepageProductCategoryListItem(category: ProductCategory): void {
    this.open('/product-listing', categoryProducts(category));
  }

  protected productDetails(product: ProductOverview): void {
    void this.popups.showProduct(product, product.VendorClosedMessage);
  }

  private open(path: string, state: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
