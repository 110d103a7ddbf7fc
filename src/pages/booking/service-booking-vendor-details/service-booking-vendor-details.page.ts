/*
 * Loads a provider's details, services and reviews, and puts a prepared booking into the cart. The
 * provider's id comes from the navigation state or, without a state, from the booking in
 * `AppVariables`. Details and services are requested as soon as the id is known, while the reviews
 * wait for the details, which contain the id they need. After adding to the cart, the customer
 * continues to the cart or to the address form.
 */
import { Component, computed, effect, inject, resource, untracked } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowBack, arrowForward, cartOutline, chevronDown, locationOutline, navigate, star } from 'ionicons/icons';
import { BookingType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { showDirections } from '../../../platform/directions.ts';
import type { BookingDataModel, ProviderDetails } from '../../../records/booking.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { uncachedPictureUrl } from '../../../utility/uncached-picture.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { CartFiller } from '../cart-filler.ts';
import { ProviderReviewComponent } from '../provider-review.component.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { servicePlaceReader } from '../service-place.ts';

// Ionicons finds an icon by its name only after it has been registered, so an icon added to the
// template must be added here too.
addIcons({ arrowBack, arrowForward, cartOutline, chevronDown, locationOutline, navigate, star });

/**
 * Limits only the reviews on this page. The reviews page gets all that were loaded.
 */
const maxReviews = 5;

/** Shows a provider of services. Customers who came here to book can put the chosen service into the cart. */
@Component({
  selector: 'app-service-booking-vendor-details',
  templateUrl: './service-booking-vendor-details.page.html',
  styleUrl: './service-booking-vendor-details.page.css',
  imports: [IONIC, SHARED, ProviderReviewComponent],
})
export class ServiceBookingVendorDetailsPage {
  private readonly common = inject(CommonUtility);
  private readonly cartFiller = new CartFiller();
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly setCartFilled = cartFilledSetter();
  private readonly readServicePlace = servicePlaceReader();
  private readonly handleFailure = failureHandler();
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  private readonly state = navigationState<{ Id?: string }>();
  /**
   * The booking that the customer is preparing. Undefined if the page was opened with a provider's id, only to show the
   * provider.
   */
  protected readonly booking = computed(() => (this.state() ? undefined : this.values.bookingDataModel));
  /**
   * The state carries the id as text, so "12" becomes 12. A missing or unreadable id gives NaN,
   * and the booking's provider is used instead. Undefined, if both are missing, keeps the
   * resources below idle.
   */
  private readonly serviceProviderId = computed(
    () => Number(this.state()?.Id) || this.booking()?.ServiceProviderId || undefined,
  );
  /**
   * Shared by the requests for services and for reviews, which pass different ids as `PartnerId`.
   * A page opened without a booking asks for on-demand services.
   */
  private readonly createCriteria = (PartnerId: number) => ({
    PartnerId,
    IsInCall: 0 as const,
    BookingType: this.booking()?.BookingTypeEnum ?? BookingType.OnDemand,
  });

  protected readonly details = resource({
    params: this.serviceProviderId,
    loader: ({ params }) => this.common.ask(this.serviceBookingService.fetchVendorDetails(params), 'r'),
  });
  /**
   * `hasValue()` comes first because `value()` throws after a failed request. A reply without a
   * positive `ResponseStatus` counts as no details, and its message is then available through
   * `failure`.
   */
  protected readonly serviceProviderDetails = computed(() => {
    const details = this.details.hasValue() ? this.details.value() : undefined;
    return details?.ResponseStatus ? details : undefined;
  });
  /**
   * The reason why there are no details: the cause of a failed request, or else the message in the
   * server's reply. The error must be checked first, since `value()` throws if there is one. While
   * loading, the result is undefined.
   */
  protected readonly failure = computed(() => {
    const error = this.details.error();
    return error ? error.cause : this.details.value()?.ErrorMessage;
  });
  protected readonly PictureUrl = computed(() => uncachedPictureUrl(this.serviceProviderDetails()?.ProfilePictureUrl));
  protected readonly services = resource({
    params: this.serviceProviderId,
    loader: async ({ params }) => {
      const request = this.vendorService.partnerServicesForSelectedCriteria(this.createCriteria(params));
      // A missing reply or a reply without services becomes an empty list, so readers of the value
      // needn't handle undefined.
      return (await this.common.ask(request, 'l'))?.Services ?? [];
    },
  });
  protected readonly reviews = resource({
    // Undefined until the details have arrived, so the request for reviews waits for them. It uses
    // `customerVendorId` from the details, not the id with which the page was opened.
    params: () => this.serviceProviderDetails()?.customerVendorId,
    loader: ({ params }) =>
      this.common.ask(this.serviceBookingService.getServiceVendorServiceReviews(this.createCriteria(params)), 'l'),
  });
  /**
   * Of 8 loaded reviews, this gives the first 5; of 3, all of them. `slice` copies, so `reviews`
   * keeps the full list for `reviewPage`. While loading or after a failure the list is empty.
   */
  protected readonly firstReviews = computed(() =>
    this.reviews.hasValue() ? this.reviews.value().slice(0, maxReviews) : [],
  );
  protected readonly addingToCart = new Busy();

  constructor() {
    redirectIfMissing(this.serviceProviderId, '/service-booking-service-list');
    effect(() => {
      const reason = this.details.error()?.cause;
      // If the server refuses, for example because the provider no longer exists, show the reason and go back.
      if (isRefusal(reason)) untracked(() => void this.handleFailure(reason, true));
    });
  }

  protected goBack(): void {
    void this.stack.goBack();
  }

  protected openNavigator({ Latitude, Longitude }: ProviderDetails): void {
    // Without a known place of the customer, the route starts at the centre of the operator's
    // city.
    const customerPlace = this.readServicePlace();
    const from = { at: { latitude: customerPlace.Latitude, longitude: customerPlace.Longitude } };
    showDirections({ from, to: { latitude: Latitude, longitude: Longitude } }).catch((failure: unknown) =>
      this.common.showFailure(failure),
    );
  }

  protected reviewPage({ PartnerName }: ProviderDetails): void {
    // Passes all loaded reviews as JSON text, which the reviews page parses under the same two
    // keys. Renaming a key here requires the same change there.
    const state = { reviewList: JSON.stringify(this.reviews.value()), productName: JSON.stringify(PartnerName) };
    void this.navigation.navigateForward('service-booking-vendor-service-reviews', { state });
  }

  /**
   * Puts the service into the cart for the chosen days. If the customer's place isn't a saved address, the address form
   * opens next.
   */
  protected addToCart(booking: BookingDataModel): void {
    void this.addingToCart.run(async () => {
      const result = await this.cartFiller.add(booking);
      // Without a result nothing was added, so there is neither a message nor a change of page.
      if (!result) return;
      this.common.showSuccessToast(result.message ?? '');
      // An `AddressId` of 0 counts as no saved address. The cart's mark then stays as it was, and
      // the address form follows.
      if (result.AddressId) this.setCartFilled(true);
      // The customer may have left the page during the request. The message and the cart's mark
      // are still right then, but opening another page would interrupt them.
      if (!this.isInFront()) return;
      const state = { fromVendorDetail: false };
      if (result.AddressId) await this.navigation.navigateForward('service-booking-cart', { state });
      else await this.navigation.navigateForward('service-booking-cart-add-address');
    });
  }
}
