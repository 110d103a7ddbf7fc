/*
 * Shows one booking in sections, each loaded by its own resource. The order number comes from the
 * JSON text in the navigation state and starts the details, attachments and review; services and
 * tracking wait until the details have arrived. `createSection` builds all of these resources, so
 * they handle failures alike. A refresh reloads them together, both when the customer returns and
 * when a change to the booking is announced while the page is in front.
 */
import { Component, computed, inject, resource, signal, untracked, type Signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chatbubbleEllipses, checkmark, personOutline } from 'ionicons/icons';
import { filter } from 'rxjs';
import { OrderStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { BookingRequest, ServiceBookingOrder } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { Attempt } from '../../../utility/messages/messages.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { bookingHistoryPath } from '../booking-history-path.ts';
import { bookingRequest } from '../booking-request.ts';
import { statusClasses, statusSteps, possibleActions } from '../booking-rules.ts';
import { BookingReviewComponent } from './booking-review.component.ts';
import {
  ServiceBookingHistoryPopoverComponent,
  type BookingAction,
} from './service-booking-history-popover.component.ts';

// Ionicons also registers these names in kebab case, so a template can use 'chatbubble-ellipses'.
addIcons({ chatbubbleEllipses, checkmark, personOutline });

@Component({
  selector: 'app-service-booking-history-details',
  templateUrl: './service-booking-history-details.page.html',
  styleUrl: './service-booking-history-details.page.css',
  imports: [BookingReviewComponent, IONIC, SHARED],
})
export class ServiceBookingHistoryDetailsPage {
  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  protected readonly popups = inject(Popups);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ bookingServiceDetails?: string }>();
  /**
   * Missing details are read as an empty object, so the order number becomes undefined, just as it
   * does for 0. Sections then load nothing.
   */
  protected readonly orderNo = computed(() => {
    const { OrderNo } = JSON.parse(this.state()?.bookingServiceDetails ?? '{}') as Partial<ServiceBookingOrder>;
    return Number(OrderNo) || undefined;
  });

  /**
   * The first entry must not refresh, because the resources start loading by themselves as soon as
   * there is an order number.
   */
  private hasBeenOpened = false;
  /**
   * The latest failure of any section, set together with the message about it.
   */
  protected readonly failure = signal<unknown>(undefined);
  protected readonly details = this.createSection(this.orderNo, (request) =>
    this.common.ask(this.api.fetchBookingDetails(request), 'a'),
  );
  protected readonly attachments = this.createSection(this.orderNo, (request) =>
    this.common.ask(this.api.fetchServiceBookingAttachment(request), 'a'),
  );
  /**
   * Shared by the review section and `isReviewed`, so both ask the server in the same way.
   */
  private readonly loadReview = (request: BookingRequest) =>
    this.common.ask(this.api.fetchServiceBookingReviews(request), 'a');
  protected readonly review = this.createSection(this.orderNo, this.loadReview);
  /**
   * Asks the server afresh instead of reading the `review` section, which may still hold an old
   * answer. It needs an order number. As an arrow function it keeps `this` when it is handed to
   * another component.
   */
  protected readonly isReviewed = async () =>
    !!(await this.loadReview(bookingRequest(this.values, this.orderNo()!)))?.isServiceReviewSubmitted;

  /**
   * Undefined until the details are loaded. When a reload brings the same number, this signal does
   * not change, so it does not restart services and tracking; `refresh` has to reload them itself.
   */
  private readonly loadedOrderNo = computed(() => this.details.value()?.OrderNo);
  protected readonly services = this.createSection(this.loadedOrderNo, (request) =>
    this.common.ask(this.api.fetchBookingService(request), 'a'),
  );
  /**
   * The number is certain to exist here, because a resource does not run its loader while its
   * params are undefined.
   */
  protected readonly tracking = this.createSection(this.loadedOrderNo, ({ orderNo }) =>
    this.common.ask(this.api.getBookingStatusTracking(orderNo!), 'a'),
  );

  /** False until all sections have their first answer. What stands below them is shown only then, so it never moves. */
  protected readonly isLoaded = computed(() =>
    [this.review, this.services, this.tracking].every((section) => section.status() !== 'loading'),
  );

  /** The steps of the booking. If it was cancelled or rejected, only the steps that were done. */
  protected readonly steps = computed(() => {
    // Until the details are loaded, the booking is treated as placed.
    const isCancelledOrRejected = statusClasses[this.details.value()?.OrderStatusId ?? OrderStatus.Placed] === 'bad';
    return statusSteps(this.tracking.value()?.OrderTrackingStatusList ?? []).filter(
      ({ isDone }) => isDone || !isCancelledOrRejected,
    );
  });
  /**
   * Searches from the end: if the first two of four steps are done, this is the second. It is
   * undefined if none is done.
   */
  protected readonly latestStep = computed(() => this.steps().findLast(({ isDone }) => isDone));
  protected readonly photos = computed(() => this.attachments.value()?.filter(({ IsVideo }) => !IsVideo) ?? []);
  protected readonly videos = computed(() => this.attachments.value()?.filter(({ IsVideo }) => IsVideo) ?? []);
  /**
   * An entry in `possibleActions` is enough for a menu, even an empty list. Until the details are
   * loaded, the entry for completed bookings decides.
   */
  protected readonly hasMenu = computed(
    () => !!possibleActions[this.details.value()?.OrderStatusId ?? OrderStatus.Complete],
  );
  protected readonly statusClasses = statusClasses;
  protected readonly Complete = OrderStatus.Complete;
  protected readonly Rejected = OrderStatus.Rejected;

  /**
   * Changes announced while another page is in front can be skipped here, because
   * `ionViewWillEnter` refreshes everything when the customer returns.
   */
  constructor() {
    redirectIfMissing(this.orderNo, bookingHistoryPath);
    // The customer can come back here while another page is still sending a change to the booking. This page loads
    // again when the change has succeeded.
    inject(EventsService)
      .getcancelBookingServicEventObservable()
      .pipe(
        filter(() => this.isInFront()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.refresh());
  }

  /**
   * Creates the resource that loads one section of the page. If loading fails, a message says so and the old content
   * stays.
   */
  private createSection<T>(orderNo: Signal<number | undefined>, ask: (request: BookingRequest) => Promise<T>) {
    const attempt = new Attempt();
    const sectionData = resource({
      params: orderNo,
      // The return type is written out because the loader reads `sectionData`, whose own type
      // depends on the loader.
      loader: ({ abortSignal, params }) =>
        attempt.run(async (): Promise<T | undefined> => {
          try {
            return await ask(bookingRequest(this.values, params));
          } catch (failure) {
            // A load that was replaced by a newer one, or whose page is gone, fails without a
            // message.
            if (!abortSignal.aborted) this.showSectionFailure(failure);
            // Returning the current value instead of throwing keeps the resource out of its error
            // state, in which its value cannot be read. After a failed reload this is the earlier
            // content, after a failed first load it is undefined.
            return untracked(sectionData.value);
          }
        }),
    });
    return sectionData;
  }

  private showSectionFailure(failure: unknown): void {
    this.failure.set(failure);
    this.common.showFailure(failure);
  }

  /** Loads everything again when the customer comes back, because other pages can change the booking. */
  ionViewWillEnter(): void {
    if (this.hasBeenOpened) this.refresh();
    this.hasBeenOpened = true;
  }

  /**
   * Reloading has no effect on a resource that is idle or still loading. Services and tracking are
   * therefore not requested before the details have supplied an order number.
   */
  protected refresh(): void {
    for (const sectionData of [this.details, this.attachments, this.review, this.services, this.tracking])
      sectionData.reload();
  }

  protected goBack(): void {
    void this.stack.goBack(bookingHistoryPath);
  }

  protected async openMenu(event: Event, booking: ServiceBookingOrder): Promise<void> {
    const { OrderNo: orderNo, OrderStatusId: orderStatusId, VendorCustomerId: vendorCustomerId } = booking;
    // The keys must match the input names of the menu component.
    const menuInputs = { orderNo, orderStatusId, vendorCustomerId, bookingData: booking };
    const action = await this.dialogs.openMenu<BookingAction>(ServiceBookingHistoryPopoverComponent, menuInputs, event);
    // There is no action if the menu was closed without a choice. The second check is needed
    // because the customer may have left the page while the menu was open.
    if (action && this.isInFront()) await this.navigation.navigateForward(action.path, { state: action.state });
  }

  protected openChat({ VendorCustomerId: PartnerId }: ServiceBookingOrder): void {
    // The chat page receives the provider's customer id under the name `PartnerId`.
    void this.navigation.navigateForward('/realtime-chat-topics', { queryParams: { PartnerId } });
  }
}
