/*
 * Lists the customer's bookings in pages and opens the details of the one that is tapped.
 * `PagedList` holds the bookings and calls the loader given to it with an offset and a number of
 * pages. Entering the page and the news of a changed booking both lead to the same refresh.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { filter } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ServiceBookingOrder } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { statusClasses } from '../booking-rules.ts';

@Component({
  selector: 'app-service-booking-history',
  templateUrl: './service-booking-history.page.html',
  imports: [IONIC, SHARED],
})
export class ServiceBookingHistoryPage {
  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  protected readonly statusClasses = statusClasses;
  /**
   * One request can cover several pages: 3 pages of 10 bookings ask for 30 records. The page size
   * given to the list must be the same number that the loader multiplies by.
   */
  protected readonly bookings = new PagedList(
    ({ offset: startIndex, pageCount }) => {
      // Read inside the loader, so each request uses the customer id of that moment.
      const { customerId, recordPerPageCount } = this.values;
      return this.common.ask(
        this.api.fetchBookingHistory({
          startIndex,
          recordCount: pageCount * recordPerPageCount,
          customerId,
          vendorCustomerId: 0, // bookings with any provider
          DateAsc: true,
          StatusId: 0,
        }),
        'a',
      );
    },
    { pageSize: this.values.recordPerPageCount },
  );

  /**
   * Unlike the details page, the list does not check whether it is in front, so it also reloads
   * while another page covers it.
   */
  constructor() {
    inject(EventsService)
      .getcancelBookingServicEventObservable()
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.ionViewWillEnter());
  }

  ionViewWillEnter(): void {
    void this.bookings.refresh();
  }

  protected openServicesHome(): void {
    void this.navigation.navigateRoot('/app/tabs/servicehome');
  }

  protected openDetails(booking: ServiceBookingOrder): void {
    // The details page parses `bookingServiceDetails` to get the order number, so the key and the
    // JSON format must match there.
    const state = { bookingServiceDetails: JSON.stringify(booking), isNewBookingPage: false };
    void this.navigation.navigateForward('/service-booking-history-details', { state });
  }
}
