import { Component, effect, inject, signal, untracked } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { onDevice } from '../../../platform/device.ts';
import type { FetchServiceProviderOptionModel, ProductCategory } from '../../../records/storefront.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { VendorCardsComponent } from '../vendor-cards.component.ts';
import { vendorList } from '../vendor-list.ts';
import { searchHere } from '../vendor-search.ts';
import { Ways } from '../ways.ts';

type Narrowing = Pick<FetchServiceProviderOptionModel, 'BrandId' | 'CategoryId' | 'SecondaryCategoryId'>;

/** All vendors near by, or those of a category or a brand. A category is narrowed further by its sub-categories. */
@Component({
  selector: 'app-food-delivery-near-by-vendor',
  templateUrl: './food-delivery-near-by-vendor.page.html',
  styles: `
    section {
      margin-bottom: var(--s5);
    }
  `,
  imports: [KIT, SHARED, ShelfHeadComponent, VendorCardsComponent],
})
export class FoodDeliveryNearByVendorPage {
  private readonly common = inject(CommonUtility);
  private readonly search = searchHere();
  private readonly serviceBookingService = inject(ServiceBookingService);
  protected readonly values = inject(AppVariables);
  protected readonly ways = inject(Ways);

  protected readonly device = onDevice();
  private readonly state = navigationState<{ searchFrom: string; categoryId?: string; brandId?: string }>();
  private readonly narrowing = signal<Narrowing>({});
  /** The category whose sub-categories the strip offers. */
  private readonly category = signal<number | undefined>(undefined);

  protected readonly vendors = vendorList((startIndex) =>
    this.serviceBookingService.getFoodDeliveryNearByVendor(
      this.search(startIndex, { ...this.narrowing(), ViewAll: true }),
    ),
  );
  protected readonly subCategories = new PagedList(
    () => this.common.ask(this.serviceBookingService.getFoodDeliverySubCategory(this.category()!), 'r'),
    { onFailure: (failure) => this.common.showRefusal(failure) },
  );

  constructor() {
    if (this.ways.lackShopType()) return;
    effect(() => {
      const { brandId, categoryId, searchFrom } = this.state() ?? {};
      untracked(() => {
        if (searchFrom === 'homeCategory') this.narrowTo(Number(categoryId), 'CategoryId');
        else this.show(searchFrom === 'homeBrands' ? { ...noCategory, BrandId: Number(brandId) } : {});
      });
    });
  }

  /** The strip moves one level down with every tap. */
  protected getNearByVendorByCategoryItem({ Id }: ProductCategory): void {
    this.narrowTo(Id, 'SecondaryCategoryId');
  }

  private narrowTo(categoryId: number, level: 'CategoryId' | 'SecondaryCategoryId'): void {
    this.category.set(categoryId);
    this.show({ ...noCategory, [level]: categoryId });
    void this.subCategories.restart({ clear: true });
  }

  private show(narrowing: Narrowing): void {
    this.narrowing.set(narrowing);
    void this.vendors.restart({ clear: true });
  }
}

const noCategory = { CategoryId: null, SecondaryCategoryId: null };
