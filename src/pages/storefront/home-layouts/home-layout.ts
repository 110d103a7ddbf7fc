import { Directive, forwardRef, inject, input, type OnInit, type Type } from '@angular/core';
import type { HomepageBanner, HomepageBrand, Partner, ProductCategory } from '../../../records/storefront.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { FoodDeliveryHomePage } from '../food-delivery-home/food-delivery-home.page.ts';
import { HomeSections } from '../food-delivery-home/home-sections.ts';
import { NearByVendors } from '../food-delivery-home/near-by-vendors.ts';
import { StorefrontPages } from '../storefront-pages.ts';
import type { HomeLayoutData } from './home-layout-data.ts';

/** Lets the components in a layout's template inject the layout as `HomeLayout`. */
export const provideHomeLayout = (layout: () => Type<HomeLayout>) => ({
  provide: HomeLayout,
  useExisting: forwardRef(layout),
});

/**
 * An alternative layout of the home page. It is created inside that page, so that it can use the page's functions and
 * data.
 */
@Directive()
export abstract class HomeLayout implements OnInit {
  /** The data of the home page. The layout reads it once, so later changes don't update the layout. */
  readonly data = input.required<HomeLayoutData>();

  protected readonly FoodDeliveryHomePage = inject(FoodDeliveryHomePage);
  protected readonly common = inject(CommonUtility);
  protected readonly sections = inject(HomeSections);
  protected readonly vendors = inject(NearByVendors);
  protected readonly pages = inject(StorefrontPages);
  readonly values = inject(AppVariables);

  readonly ShopByCategoryTitle = this.common.getLanguageResoureString('Home.Categories.ColumnTitle');
  readonly ShopByProductCategoryTitle = this.common.getLanguageResoureString('homepage.product.category.title');
  readonly ShopByBrandsTitle = this.common.getLanguageResoureString('FoodDelivery.Brands');
  readonly ShopByVendorTitle = this.common.getLanguageResoureString('servicebookinghome.header.nearbyvendor');
  readonly noRestaurantsDeliveryAvailable = this.common
    .getLanguageResoureString('no.restaurants.delivery.available')
    .replace('{0}', () => this.values.shopType.Name ?? '');

  initialData!: HomeLayoutData;
  readonly nearByVendorList = new PagedList<Partner>((position) => this.loadVendors(position));

  ngOnInit(): void {
    this.initialData = this.data();
    void this.nearByVendorList.restart();
  }

  /**
   * Returns the vendors for one page of the list. By default, all vendors are on the first page. A layout can override
   * this method to load more.
   */
  protected async loadVendors({ page }: Position): Promise<readonly Partner[]> {
    return page ? [] : this.initialData.nearByVendorList;
  }

  // ---- actions of the home page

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
    this.pages.openCategoryVendors(category);
  }

  getHomepageProductCategoryList(): void {
    this.sections.getHomepageProductCategoryList();
  }

  getHomepageProductCategoryListItem(category: ProductCategory): void {
    this.pages.openCategoryProducts(category);
  }

  brandList(): void {
    this.sections.brandList();
  }

  getBrandsItem(brand: HomepageBrand): void {
    this.pages.openBrandVendors(brand);
  }

  VendorList(): void {
    this.vendors.VendorList();
  }

  getVendorDetails(vendor: Partner): void {
    this.vendors.getVendorDetails(vendor);
  }
}
