/*
 * Loads the customer's favourite vendors in pages and keeps the cards up to date. Each load turns
 * a start index into a search request limited to favourites and sends it to the booking service. A
 * removed favourite only filters the cards that are already loaded, while a new delivery place
 * clears them and loads from the start.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { EventsService } from '../../../services/events.service.ts';
import { newPlaceDetector } from '../../../services/place/delivery-place.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { VendorCardsComponent } from '../vendor-cards.component.ts';
import { vendorList } from '../vendor-list.ts';
import { favouritesOnly, vendorSearchCreator } from '../vendor-search.ts';
import { StorefrontPages } from '../storefront-pages.ts';

/** Lists the vendors that the customer has bookmarked. */
@Component({
  selector: 'app-food-delivery-preferred-vendor',
  template: `
    <app-app-header
      titleText="title.foodDeliveryFavouriteRestaurant"
      [toShowTitle]="true"
      [backButton]="true"
      [toShowCartButton]="true"
    />
    <ion-content>
      <main class="page">
        <app-vendor-cards
          [list]="vendors"
          [showDistance]="false"
          hint="none.favouritevendors"
          (chosen)="pages.openVendor($event.Id)"
        />
      </main>
    </ion-content>
  `,
  imports: [IONIC, SHARED, VendorCardsComponent],
})
export class FoodDeliveryPreferredVendorPage {
  private readonly createSearch = vendorSearchCreator();
  private readonly hasNewPlace = newPlaceDetector();
  private readonly serviceBookingService = inject(ServiceBookingService);
  protected readonly pages = inject(StorefrontPages);

  protected readonly vendors = vendorList((startIndex) =>
    this.serviceBookingService.getFoodDeliveryNearByFavouriteVendor(this.createSearch(startIndex, favouritesOnly)),
  );

  constructor() {
    void this.vendors.next();
    // `takeUntilDestroyed()` without an argument needs an injection context, so this subscription
    // has to stay in the constructor.
    inject(EventsService)
      .removerFromfavouriteObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((removedFavourite) => {
        // Events without a `VendorId` leave the list alone. With vendors 4 and 7 loaded, a
        // `VendorId` of 4 leaves 7.
        if (!('VendorId' in removedFavourite)) return;
        this.vendors.update((vendors) => vendors.filter(({ Id }) => Id !== removedFavourite.VendorId));
      });
  }

  /**
   * Ionic can keep a page alive while another covers it, so the constructor doesn't run again on
   * return, but this hook does.
   */
  ionViewWillEnter(): void {
    if (this.hasNewPlace()) void this.vendors.restart({ clear: true });
  }
}
