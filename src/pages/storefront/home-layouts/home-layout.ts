import { Directive, forwardRef, inject, input, type OnInit, type Type } from '@angular/core';
import type { HomepageBanner, HomepageBrand, Partner, ProductCategory } from '../../../records/storefront.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { FoodDeliveryHomePage } from '../food-delivery-home/food-delivery-home.page.ts';
import { HomeSections } from '../food-delivery-home/home-sections.ts';
import { NearByVendors } from '../food-delivery-home/near-by-vendors.ts';
import { Ways } from '../ways.ts';
import type { HomeLayoutData } from './home-layout-data.ts';

/** Lets the parts of a layout's template find the layout. */
export const asHomeLayout = (layout: () => Type<HomeLayout>) => ({
  provide: HomeLayout,
  useExisting: forwardRef(layout),
});

/**
 * Another arrangement of the home page. It stands in that page's view, shows what the page had loaded when it was
 * created, and leaves everything that a tap starts to the page.
 */
@Directive()
export abstract class HomeLayout implements OnInit {
  /** Read once: what the home page loads later does not change a layout. */
  readonly data = input.required<HomeLayoutData>();

  protected readonly FoodDeliveryHomePage = inject(FoodDeliveryHomePage);
  protected readonly common = inject(CommonUtility);
  protected readonly sections = inject(HomeSections);
  protected readonly vendors = inject(NearByVendors);
  protected readonly ways = inject(Ways);
  readonly values = inject(AppVariables);

  readonly ShopByCategoryTitle = this.common.getLanguageResoureString('Home.Categories.ColumnTitle');
  readonly ShopByProductCategoryTitle = this.common.getLanguageResoureString('homepage.product.category.title');
  readonly ShopByBrandsTitle = this.common.getLanguageResoureString('FoodDelivery.Brands');
  readonly ShopByVendorTitle = this.common.getLanguageResoureString('servicebookinghome.header.nearbyvendor');
  readonly noRestaurantsDeliveryAvailable = this.common
    .getLanguageResoureString('no.restaurants.delivery.available')
    .replace('{0}', () => this.values.shopType.Name ?? '');

  /** `data` as it was at the beginning. */
  shown!: HomeLayoutData;
  readonly nearByVendorList = new PagedList<Partner>((position) => this.vendorPage(position));

  ngOnInit(): void {
    this.shown = this.data();
    void this.nearByVendorList.restart();
  }

  /** All vendors stand on the first page. */
  protected async vendorPage({ page }: Position): Promise<readonly Partner[]> {
    return page ? [] : this.shown.nearByVendorList;
  }

  // ---- the home page's part

  locatePlace(): void {
    void this.FoodDeliveryHomePage.locatePlace();
  }

  goToSelectAddress(): void {
    this.locatePlace();
  }

  fetchLocation(): void {
    void this.FoodDeliveryHomePage.fetchLocation();
  }

  selectTopCategory(): void {
    void this.FoodDeliveryHomePage.selectTopCategory();
  }

  onSelectBanner(banner: HomepageBanner): void {
    this.sections.onSelectBanner(banner);
  }

  categoryList(): void {
    this.sections.categoryList();
  }

  getCategoryItem(category: ProductCategory): void {
    this.ways.categoryVendors(category);
  }

  getHomepageProductCategoryList(): void {
    this.sections.getHomepageProductCategoryList();
  }

  getHomepageProductCategoryListItem(category: ProductCategory): void {
    this.ways.categoryProducts(category);
  }

  brandList(): void {
    this.sections.brandList();
  }

  getBrandsItem(brand: HomepageBrand): void {
    this.ways.brandVendors(brand);
  }

  VendorList(): void {
    this.vendors.VendorList();
  }

  getVendorDetails(vendor: Partner): void {
    this.vendors.getVendorDetails(vendor);
  }
}
