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
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { Today } from '../../../utility/texts/today.ts';
import { withoutPastDays } from '../booking-choice.ts';
import { readServiceCart } from '../booking-replies.ts';
import { ProviderReviewComponent } from '../provider-review.component.ts';
import { cartFilledSetter } from '../service-cart-flag.ts';
import { servicePlaceReader } from '../service-place.ts';

addIcons({ arrowBack, arrowForward, cartOutline, chevronDown, locationOutline, navigate, star });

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
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly setCartFilled = cartFilledSetter();
  private readonly readServicePlace = servicePlaceReader();
  private readonly handleFailure = failureHandler();
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly stack = inject(Stack);
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  private readonly state = navigationState<{ Id?: string }>();
  /**
   * The booking that the customer is preparing. Undefined if the page was opened with a provider's id, only to show the
   * provider.
   */
  protected readonly booking = computed(() => (this.state() ? undefined : this.values.bookingDataModel));
  private readonly serviceProviderId = computed(
    () => Number(this.state()?.Id) || this.booking()?.ServiceProviderId || undefined,
  );
  private readonly createCriteria = (PartnerId: number) => ({
    PartnerId,
    IsInCall: 0 as const,
    BookingType: this.booking()?.BookingTypeEnum ?? BookingType.OnDemand,
  });

  protected readonly details = resource({
    params: this.serviceProviderId,
    loader: ({ params }) => this.common.ask(this.serviceBookingService.fetchVendorDetails(params), 'r'),
  });
  protected readonly serviceProviderDetails = computed(() => {
    const details = this.details.hasValue() ? this.details.value() : undefined;
    return details?.ResponseStatus ? details : undefined;
  });
  protected readonly failure = computed(() => {
    const error = this.details.error();
    return error ? error.cause : this.details.value()?.ErrorMessage;
  });
  protected readonly PictureUrl = computed(() => uncachedPictureUrl(this.serviceProviderDetails()?.ProfilePictureUrl));
  protected readonly services = resource({
    params: this.serviceProviderId,
    loader: async ({ params }) => {
      const request = this.vendorService.partnerServicesForSelectedCriteria(this.createCriteria(params));
      return (await this.common.ask(request, 'l'))?.Services ?? [];
    },
  });
  protected readonly reviews = resource({
    params: () => this.serviceProviderDetails()?.customerVendorId,
    loader: ({ params }) =>
      this.common.ask(this.serviceBookingService.getServiceVendorServiceReviews(this.createCriteria(params)), 'l'),
  });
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
    const customerPlace = this.readServicePlace();
    const from = { at: { latitude: customerPlace.Latitude, longitude: customerPlace.Longitude } };
    showDirections({ from, to: { latitude: Latitude, longitude: Longitude } }).catch((failure: unknown) =>
      this.common.showFailure(failure),
    );
  }

  protected reviewPage({ PartnerName }: ProviderDetails): void {
    const state = { reviewList: JSON.stringify(this.reviews.value()), productName: JSON.stringify(PartnerName) };
    void this.navigation.navigateForward('service-booking-vendor-service-reviews', { state });
  }

  protected addToCart(booking: BookingDataModel): void {
    void this.addingToCart.run(() => this.sendCartData(booking).catch((failure) => this.showRefusal(failure)));
  }

  /**
   * Shows why the service was not added. If the cart contains another provider's services, the message has a button
   * that opens the cart.
   */
  private async showRefusal(failure: unknown): Promise<void> {
    const { common } = this;
    const request = this.vendorService.getCustomerCartOverView();
    const cart = isRefusal(failure) ? await readServiceCart(common, request).catch(() => undefined) : undefined;
    if (!cart || cart.PartnerId === this.serviceProviderId() || !this.isInFront()) return common.showFailure(failure);
    const text = (key: string) => common.getLanguageResoureString(key);
    const buttons = [
      { text: text('Common.Cancel'), role: 'cancel' },
      { text: text('appmenu.servicebooking.cart'), role: 'cart' },
    ];
    const answer = await this.dialogs.ask({ message: common.failureText(failure), buttons });
    if (answer === 'cart') await this.navigation.navigateForward('service-booking-cart');
  }

  /**
   * Puts the service into the cart for all chosen days that haven't passed. If the customer's place isn't a saved
   * address, the address form opens next.
   */
  private async sendCartData(booking: BookingDataModel): Promise<void> {
    const { BookingTypeEnum, Dates, LookingForEnum, ServiceId } = withoutPastDays(booking, this.today());
    if (!Dates.length) throw this.common.getLanguageResoureString('Please Select Date');
    const { AddressId = 0, Latitude, Longitude } = this.readServicePlace();
    const request = {
      PartnerId: this.serviceProviderId()!,
      SelectedDatewiseSlot: Dates.map((Date) => ({ Date })),
      BookingType: BookingTypeEnum,
      ServiceType: LookingForEnum,
      ServiceId,
      AddressId,
      Latitude,
      Longitude,
    };
    const result = await this.common.ask(this.serviceBookingService.addServiceToCart(request), 'l');
    this.common.showSuccessToast(result?.SuccessMessage ?? '');
    if (AddressId) this.setCartFilled(true);
    if (!this.isInFront()) return;
    if (AddressId)
      await this.navigation.navigateForward('service-booking-cart', { state: { fromVendorDetail: false } });
    else await this.navigation.navigateForward('service-booking-cart-add-address');
  }
}
