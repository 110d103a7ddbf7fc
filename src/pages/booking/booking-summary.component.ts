/*
 * Shows a booking's provider, its days and, if given, the customer's address, and builds the
 * one-line addresses for them. The parent passes in a cart, from which two computed values derive
 * the provider's address line and the joined day ranges, so both follow each new cart. The
 * component changes no booking itself: a click on its button only emits `daysChange`, and the
 * parent then has to pass in a cart with the new days. Whether the days have passed is also for
 * the parent to say.
 */
import { Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, homeOutline, storefrontOutline } from 'ionicons/icons';
import { addressLine } from '../../common/address-line.ts';
import { daySpans } from '../../common/day-spans.ts';
import { DayPipe } from '../../components/pipes/day.pipe.ts';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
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

/**
 * Takes just the one field that it reads, so a whole service cart fits as well as the smaller
 * `BookingSummary`.
 */
export function providerAddress({ PartnerAddress }: Pick<ServiceCartOverview, 'PartnerAddress'>): string {
  // The fallback to an empty object keeps the destructuring from throwing if there is no address.
  // The two fields taken out here are the ones that `addressLine` expects under other names; the
  // rest go on unchanged.
  const { Country, StateProvince, ...address } = PartnerAddress ?? {};
  return addressLine({ ...address, StateProvinceName: StateProvince, CountryName: Country });
}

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
    @if (dayRanges().length || canChangeDays()) {
      <div class="row" [class.top]="dayRanges().length > 1 || hasPassed()">
        <ion-icon name="calendar-outline" aria-hidden="true" />
        <div role="status">
          @for (range of dayRanges(); track range[0]) {
            <div>
              <bdi>{{ range[0] | day }}</bdi>
              @if (range[1] !== range[0]) {
                –
                <bdi>{{ range[1] | day }}</bdi>
              }
            </div>
          }
          @if (hasPassed()) {
            <p class="error">{{ 'booking.passed' | labelname }}</p>
          }
        </div>
        @if (canChangeDays()) {
          <button type="button" class="link end" (click)="daysChange.emit()">
            {{ 'ServiceBooking.RescheduleBooking' | labelname }}
          </button>
        }
      </div>
    }
    @if (customerAddress(); as address) {
      <div class="row top">
        <ion-icon name="home-outline" aria-hidden="true" />
        <span dir="auto">{{ address }}</span>
      </div>
    }
  `,
  styles: `
    .top + .top {
      margin-top: 10px;
    }
  `,
  imports: [DayPipe, IonIcon, LabelnamePipe],
  host: { class: 'panel' },
})
export class BookingSummaryComponent {
  private readonly today = inject(Today);

  readonly cart = input.required<BookingSummary>();
  readonly customerAddress = input<string>();
  /**
   * The transform lets a template write the bare attribute for true. If it is set, the row of days
   * is shown even without days, so that the button can still be reached.
   */
  readonly canChangeDays = input(false, { transform: booleanAttribute });
  /** True if a booked day is over. */
  readonly hasPassed = input(false);
  /** The customer wants to choose other days. */
  readonly daysChange = output();

  /** The booked days as pairs of a first and a last day. Consecutive days are joined into one pair. */
  protected readonly dayRanges = computed(() => {
    // `Date` is the field of a shift here and hides the global class inside this callback. A shift
    // without a usable day gives undefined and is dropped in the next step.
    const days = this.cart().Shifts.map(({ Date }) => this.today.dayOf(Date));
    // For 3, 4, 5 and 9 March this gives the pairs 3–5 and 9–9, and the template shows the second
    // pair as a single day. The days become texts because texts are compared by value, which the
    // template needs for `range[1] !== range[0]` and for tracking by `range[0]`.
    return daySpans(days.filter((day) => day !== undefined)).map((range) => range.map(String));
  });
  /**
   * Inside the class, the bare name `providerAddress` still means the function above; this field
   * is reached only through `this`.
   */
  protected readonly providerAddress = computed(() => providerAddress(this.cart()));
}
