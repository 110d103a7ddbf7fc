import { Component, effect, inject, signal, untracked } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { FetchServiceProviderOptionModel, ProductCategory } from '../../../records/storefront.ts';
import { newPlaceDetector } from '../../../services/place/delivery-place.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { VendorCardsComponent } from '../vendor-cards.component.ts';
import { vendorList } from '../vendor-list.ts';
import { vendorSearchCreator } from '../vendor-search.ts';
import { StorefrontPages } from '../storefront-pages.ts';

type VendorFilter = Pick<FetchServiceProviderOptionModel, 'BrandId' | 'CategoryId' | 'SecondaryCategoryId'>;

/**
 * Lists the vendors near by: all, or those of a category or brand. In a category, the customer can go on to its
 * subcategories.
 */
@Component({
  selector: 'app-food-delivery-near-by-vendor',
  templateUrl: './food-delivery-near-by-vendor.page.html',
  styles: `
    section {
      margin-bottom: var(--s5);
    }
  `,
  imports: [IONIC, SHARED, ShelfHeadComponent, VendorCardsComponent],
})
export class FoodDeliveryNearByVendorPage {
  private readonly common = inject(CommonUtility);
  private readonly createSearch = vendorSearchCreator();
  private readonly hasNewPlace = newPlaceDetector();
  private readonly serviceBookingService = inject(ServiceBookingService);
  protected readonly values = inject(AppVariables);
  protected readonly pages = inject(StorefrontPages);

  protected readonly isOnDevice = isOnDevice();
  private readonly state = navigationState<{ searchFrom: string; categoryId?: string; brandId?: string }>();
  private readonly vendorFilter = signal<VendorFilter>({});
  private readonly parentCategoryId = signal<number | undefined>(undefined);

  protected readonly vendors = vendorList((startIndex) =>
    this.serviceBookingService.getFoodDeliveryNearByVendor(
      this.createSearch(startIndex, { ...this.vendorFilter(), ViewAll: true }),
    ),
  );
  protected readonly subCategories = new PagedList(
    () => this.common.ask(this.serviceBookingService.getFoodDeliverySubCategory(this.parentCategoryId()!), 'r'),
    { onFailure: (failure) => this.common.showRefusal(failure) },
  );

  constructor() {
    if (this.pages.redirectIfNoShopType()) return;
    effect(() => {
      const { brandId, categoryId, searchFrom } = this.state() ?? {};
      untracked(() => {
        if (searchFrom === 'homeCategory') this.showCategory(Number(categoryId), 'CategoryId');
        else this.showVendors(searchFrom === 'homeBrands' ? { ...noCategory, BrandId: Number(brandId) } : {});
      });
    });
  }

  ionViewWillEnter(): void {
    if (this.hasNewPlace()) void this.vendors.restart({ clear: true });
  }

  /** Shows the vendors of the tapped subcategory, and the subcategories below it. */
  protected getNearByVendorByCategoryItem({ Id }: ProductCategory): void {
    this.showCategory(Id, 'SecondaryCategoryId');
  }

  private showCategory(categoryId: number, filterField: 'CategoryId' | 'SecondaryCategoryId'): void {
    this.parentCategoryId.set(categoryId);
    this.showVendors({ ...noCategory, [filterField]: categoryId });
    void this.subCategories.restart({ clear: true });
  }

  private showVendors(filter: VendorFilter): void {
    this.vendorFilter.set(filter);
    void this.vendors.restart({ clear: true });
  }
}

const noCategory = { CategoryId: null, SecondaryCategoryId: null };
