import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ServiceProvider } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/service-booking.service.ts';
import { nearbySearch, type ProviderTurn } from '../provider-search.ts';
import { ProvidersComponent } from '../providers.component.ts';
import { servicePlace } from '../service-place.ts';

/** Who works near by, before a service is chosen. */
@Component({
  selector: 'app-service-booking-nearby-vendors',
  template: `<app-providers [search]="search" (chosen)="redirectToServiceBookingVendorDetailsPage($event)" />`,
  imports: [ProvidersComponent],
})
export class ServiceBookingNearbyVendorsPage {
  private readonly navigation = inject(NavController);
  private readonly place = servicePlace();
  private readonly serviceBookingService = inject(ServiceBookingService);

  protected readonly search = (turn: ProviderTurn) =>
    this.serviceBookingService.getNearByVendor(nearbySearch(this.place(), turn));

  protected redirectToServiceBookingVendorDetailsPage({ Id }: ServiceProvider): void {
    void this.navigation.navigateForward('/service-booking-vendor-details', { state: { Id: JSON.stringify(Id) } });
  }
}
