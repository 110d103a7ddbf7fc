/*
 * Lists favourite products and keeps the list in step with changes made elsewhere in the app.
 * Construction loads the first part; later parts are requested by offset through a search that is
 * limited to favourites. After that, two event streams maintain the list: one takes out a single
 * product locally, the other loads everything again.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DisplayLayout, ProductLayout } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { favouritesOnly, vendorSearchCreator } from '../vendor-search.ts';

@Component({
  selector: 'app-food-delivery-favourite-items',
  templateUrl: './food-delivery-favourite-items.page.html',
  imports: [IONIC, ProductListItemComponent, SHARED],
})
export class FoodDeliveryFavouriteItemsPage {
  private readonly common = inject(CommonUtility);
  /**
   * Runs once during construction and yields the function that builds the search for each request.
   */
  private readonly createSearch = vendorSearchCreator();
  private readonly serviceBookingService = inject(ServiceBookingService);

  protected readonly productLayout = ProductLayout.Grid;
  protected readonly displayLayout = DisplayLayout.Horizontal;
  /**
   * Requests continue by offset, not by page number: the offset becomes the start index of the
   * search.
   */
  protected readonly products = new PagedList(({ offset }) => this.getNearFavouriteByProducts(offset), {
    read: ({ productOverviewVM }) => productOverviewVM,
    pageSize: inject(AppVariables).recordPerPageCount,
  });

  /**
   * The subscriptions belong in the constructor, because takeUntilDestroyed without an argument
   * needs an injection context. Nothing here reloads when a kept page is entered again, so it
   * relies on these events to stay current.
   */
  constructor() {
    const events = inject(EventsService);
    void this.products.next();
    events
      .removerFromfavouriteObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((removed) => {
        // The stream also carries removals without a ProductId, which don't concern this list.
        if (!('ProductId' in removed)) return;
        // Needs no request: with the Ids 4, 7 and 9 and a removed ProductId of 7, 4 and 9 remain.
        this.products.update((products) => products.filter(({ Id }) => Id !== removed.ProductId));
      });
    events.reloadedhomepageProduct.pipe(takeUntilDestroyed()).subscribe(() => void this.products.refresh());
  }

  private getNearFavouriteByProducts(startIndex: number) {
    const search = this.createSearch(startIndex, favouritesOnly);
    return this.common.ask(this.serviceBookingService.getFoodDeliveryNearByFavouriteProduct(search), 'r');
  }
}
