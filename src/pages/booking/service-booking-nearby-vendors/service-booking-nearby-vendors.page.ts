/*
 * Connects the shared provider list to the search for nearby providers. The list component asks
 * for results through `search`, which adds the place to the paging it is given, and a tapped
 * provider is opened through `pages`.
 */
import { Component, inject, viewChild } from '@angular/core';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { nearbySearch, type ProviderPaging } from '../provider-search.ts';
import { ProvidersComponent } from '../providers.component.ts';
import { ServicePages } from '../service-pages.ts';
import { servicePlaceReader } from '../service-place.ts';

/** Lists the providers near the customer, whatever service they offer. Only those who visit customers are listed. */
@Component({
  selector: 'app-service-booking-nearby-vendors',
  template: `<app-providers [search]="search" (chosen)="pages.openProvider($event)" />`,
  imports: [ProvidersComponent],
})
export class ServiceBookingNearbyVendorsPage {
  protected readonly pages = inject(ServicePages);
  private readonly list = viewChild(ProvidersComponent);
  private readonly place = servicePlaceReader();
  private readonly serviceBookingService = inject(ServiceBookingService);

  /**
   * An arrow function, so `this` survives the call from the list. The place is read again for each
   * request.
   */
  protected readonly search = (paging: ProviderPaging) =>
    this.serviceBookingService.getNearByVendor(nearbySearch(this.place(), paging));

  ionViewWillEnter(): void {
    // The list is undefined until the view has been created, and then there is nothing to notify.
    this.list()?.enter();
  }
}
