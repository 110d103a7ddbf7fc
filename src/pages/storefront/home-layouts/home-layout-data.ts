/*
 * Gathers what the home page has loaded into one plain object for a layout. `homeLayoutData` reads
 * the lists and names from the page's objects at the moment of the call, so the result is a
 * snapshot: whatever should appear in it has to be loaded first. The shop types come from storage
 * instead.
 */
import type { Injector } from '@angular/core';
import type { ShopType } from '../../../records/shell.ts';
import type {
  HomepageBanner,
  HomepageBrand,
  NearByVendorSetting,
  Partner,
  ProductCategory,
  ProductOverview,
} from '../../../records/storefront.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { FoodDeliveryHomePage } from '../food-delivery-home/food-delivery-home.page.ts';
import { HomeSections } from '../food-delivery-home/home-sections.ts';
import { NearByVendors } from '../food-delivery-home/near-by-vendors.ts';

export interface HomeLayoutData {
  /**
   * Both null and an empty `slidesItems` mean that there are no banners; `BannersComponent` treats
   * them alike.
   */
  BannerData: { slidesItems: readonly HomepageBanner[] } | null;
  categoriesData: readonly ProductCategory[];
  homepageProductCategoryList: readonly ProductCategory[];
  brands: readonly HomepageBrand[];
  categoriesWithProductList: readonly ProductCategory[];
  homePageProductList: readonly ProductOverview[];
  nearByVendorList: readonly Partner[];
  nearByVendorSetting?: NearByVendorSetting;
  isLocationEnabled: boolean;
  isLocationFetched: boolean;
  userCurrentLocationName: string;
  userAddressName: string;
  /**
   * Null if no shop types have been stored.
   */
  topCategoryDetail: readonly ShopType[] | null;
}

/** Collects the data for a layout. `injector` belongs to an element inside the home page. */
export function homeLayoutData(injector: Injector): HomeLayoutData {
  // A component instance can be injected only from its own element or from elements inside it.
  // With an injector from outside the home page, this lookup would throw.
  const home = injector.get(FoodDeliveryHomePage);
  const sections = injector.get(HomeSections);
  const vendors = injector.get(NearByVendors);
  const place = injector.get(DeliveryPlace);
  // Answers both location flags below, so they can't differ: without a current place, both are
  // false.
  const isPlaceKnown = !!place.current();
  return {
    BannerData: { slidesItems: sections.banners.items() },
    categoriesData: sections.categories.items(),
    homepageProductCategoryList: sections.HomepageProductCategoryList.items(),
    brands: sections.brands.items(),
    categoriesWithProductList: sections.categoriesWithProductList.items(),
    homePageProductList: sections.homePageProductList.items(),
    nearByVendorList: vendors.nearByVendorList.items(),
    nearByVendorSetting: vendors.nearByVendorSetting(),
    isLocationEnabled: isPlaceKnown,
    isLocationFetched: isPlaceKnown,
    userCurrentLocationName: home.userCurrentLocationName(),
    userAddressName: home.userAddressName(),
    topCategoryDetail: injector.get(CommonUtility).stored('ShopTypeList') ?? null,
  };
}
