/*
 * Gathers the navigation to booking pages in one service, which passes records as JSON text in the
 * navigation state.
 */
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { ServiceOverview, ServiceProvider } from '../../records/booking.ts';

/** Opens the pages on which customers find and book services. */
@Service()
export class ServicePages {
  private readonly navigation = inject(NavController);

  startBooking(service: ServiceOverview): void {
    this.open('/service-booking-options', { serviceDetails: JSON.stringify(service) });
  }

  openProvider({ Id }: ServiceProvider): void {
    // The id 12 is passed as "12". Having a state at all makes the details page show the provider
    // without a booking.
    this.open('/service-booking-vendor-details', { Id: JSON.stringify(Id) });
  }

  open(path: string, state?: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
