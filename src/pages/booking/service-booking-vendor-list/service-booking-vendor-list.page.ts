/*
 * Connects the booking in `AppVariables` with the list of providers. `ProvidersComponent` calls
 * `search` for each page of results and reports the provider that was tapped. That provider's id
 * is stored in the booking before the details page opens, which reads it from there.
 */
import { Component, inject, viewChild } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { BookingDataModel, ServiceProvider } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { Today } from '../../../utility/texts/today.ts';
import { withoutPastDays } from '../booking-choice.ts';
import { bookingSearch, type ProviderPaging } from '../provider-search.ts';
import { ProvidersComponent } from '../providers.component.ts';
import { servicePlaceReader } from '../service-place.ts';

/** Lists the providers who offer the chosen service on the chosen days. */
@Component({
  selector: 'app-service-booking-vendor-list',
  template: `
    @if (booking) {
      <app-providers
        [search]="search"
        hint="none.providers"
        hasFreshPictures
        (chosen)="redirectToServiceBookingVendorDetailsPage($event)"
      />
    }
  `,
  imports: [ProvidersComponent],
})
export class ServiceBookingVendorListPage {
  private readonly list = viewChild(ProvidersComponent);
  private readonly navigation = inject(NavController);
  private readonly readServicePlace = servicePlaceReader();
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);

  /**
   * Read once, when the page is created. Later changes of the shared booking don't reach this
   * field.
   */
  protected readonly booking: BookingDataModel | undefined = this.values.bookingDataModel;

  constructor() {
    redirectIfMissing(() => this.booking, '/service-booking-service-list');
  }

  /**
   * An arrow function, so it keeps `this` when the list calls it. Day and place are read at each
   * call, not when the page opens. The `!` holds because the template creates the list only if
   * there is a booking.
   */
  protected readonly search = (paging: ProviderPaging) =>
    this.serviceBookingService.fetchServiceProviders(
      bookingSearch(withoutPastDays(this.booking!, this.today()), this.readServicePlace(), paging),
    );

  protected redirectToServiceBookingVendorDetailsPage({ Id }: ServiceProvider): void {
    // Stores a copy, so this page's own booking stays without the choice and another provider can
    // be chosen later. The navigation passes no state on purpose: the details page ignores the
    // shared booking if it gets one.
    this.values.bookingDataModel = { ...this.booking!, ServiceProviderId: Id };
    void this.navigation.navigateForward('/service-booking-vendor-details');
  }

  ionViewWillEnter(): void {
    // Ionic calls this at each entry, also on the way back from another page. The list can be
    // missing, since it is created only with a booking.
    this.list()?.enter();
  }
}
