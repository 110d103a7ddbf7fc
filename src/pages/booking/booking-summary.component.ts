import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, homeOutline, storefrontOutline } from 'ionicons/icons';
import { addressLine } from '../../common/address-line.ts';
import { daySpans } from '../../common/day-spans.ts';
import { DayPipe } from '../../components/pipes/day.pipe.ts';
import type { ServiceCartOverview } from '../../records/booking.ts';
import { Today } from '../../utility/texts/today.ts';

addIcons({ calendarOutline, homeOutline, storefrontOutline });

/** Returns the customer's address from the service cart, in one line; empty if the cart has none. */
export const serviceAddress = (cart: ServiceCartOverview): string =>
  addressLine({
    Address1: cart.CustomerAddress1,
    Address2: cart.CustomerAddress2,
    City: cart.CustomerCity,
    StateProvinceName: cart.CustomerStateProvince,
    CountryName: cart.CustomerCountry,
    ZipPostalCode: cart.CustomerZipPostalCode,
  });

export type BookingSummary = Pick<ServiceCartOverview, 'CompanyName' | 'PartnerAddress' | 'Shifts'>;

@Component({
  selector: 'app-booking-summary',
  template: `
    @let booking = cart();
    <div class="row top">
      <ion-icon name="storefront-outline" aria-hidden="true" />
      <div>
        <h2 dir="auto">{{ booking.CompanyName }}</h2>
        <small dir="auto">{{ providerAddress() }}</small>
      </div>
    </div>
    @if (dayRanges().length) {
      <div class="row" [class.top]="dayRanges().length > 1">
        <ion-icon name="calendar-outline" aria-hidden="true" />
        <div>
          @for (range of dayRanges(); track range[0]) {
            <div>
              <bdi>{{ range[0] | day }}</bdi>
              @if (range[1] !== range[0]) {
                –
                <bdi>{{ range[1] | day }}</bdi>
              }
            </div>
          }
        </div>
      </div>
    }
    @if (customerAddress(); as address) {
      <div class="row top">
        <ion-icon name="home-outline" aria-hidden="true" />
        <span dir="auto">{{ address }}</span>
      </div>
    }
  `,
  imports: [DayPipe, IonIcon],
  host: { class: 'panel' },
})
export class BookingSummaryComponent {
  private readonly today = inject(Today);

  readonly cart = input.required<BookingSummary>();
  readonly customerAddress = input<string>();

  /** The booked days as pairs of a first and a last day. Consecutive days are joined into one pair. */
  protected readonly dayRanges = computed(() => {
    const days = this.cart().Shifts.map(({ Date }) => this.today.dayOf(Date));
    return daySpans(days.filter((day) => day !== undefined)).map((range) => range.map(String));
  });
  protected readonly providerAddress = computed(() => {
    const { Country, StateProvince, ...address } = this.cart().PartnerAddress ?? {};
    return addressLine({ ...address, StateProvinceName: StateProvince, CountryName: Country });
  });
}
