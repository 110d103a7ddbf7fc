import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { CatalogueService, ServiceProvider } from '../../records/booking.ts';

@Service()
export class ServicePages {
  private readonly navigation = inject(NavController);

  startBooking(service: CatalogueService): void {
    this.open('/service-booking-options', { serviceDetails: JSON.stringify(service) });
  }

  openProvider({ Id }: ServiceProvider): void {
    this.open('/service-booking-vendor-details', { Id: JSON.stringify(Id) });
  }

  open(path: string, state?: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
