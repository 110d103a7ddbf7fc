import { Component, inject } from '@angular/core';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { nearbySearch, type ProviderTurn } from '../provider-search.ts';
import { ProvidersComponent } from '../providers.component.ts';
import { ServicePages } from '../service-pages.ts';
import { servicePlace } from '../service-place.ts';

/** Who works near by, before a service is chosen. */
@Component({
  selector: 'app-service-booking-nearby-vendors',
  template: `<app-providers [search]="search" (chosen)="pages.provider($event)" />`,
  imports: [ProvidersComponent],
})
export class ServiceBookingNearbyVendorsPage {
  protected readonly pages = inject(ServicePages);
  private readonly place = servicePlace();
  private readonly serviceBookingService = inject(ServiceBookingService);

  protected readonly search = (turn: ProviderTurn) =>
    this.serviceBookingService.getNearByVendor(nearbySearch(this.place(), turn));
}
