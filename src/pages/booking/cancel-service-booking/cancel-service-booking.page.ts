/*
 * Cancels one booking once the customer has given a reason and confirmed. The booking comes as
 * JSON text in the navigation state, and without it the page redirects to the booking history.
 * Submitting the form runs `cancel`, which asks for confirmation, loads the booking again, and
 * sends the cancellation only if the agreement to the shown date and amount still stands.
 * Afterwards it publishes an event and goes back to the history. As each wait gives the customer
 * time to leave, the page checks repeatedly that it is still in front.
 */
import { Component, inject, linkedSignal, signal } from '@angular/core';
import { form, maxLength, required } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { alertCircleOutline } from 'ionicons/icons';
import { ExternalLinkType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { MoneyPipe } from '../../../components/pipes/money.pipe.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { ServiceBookingOrder } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { WebViewService } from '../../../services/web-view.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { bookingHistoryPath } from '../booking-history-path.ts';
import { bookingRequest } from '../booking-request.ts';
import { readOutcome } from '../booking-replies.ts';

addIcons({ alertCircleOutline });

const maxReasonLetters = 500;

@Component({
  selector: 'app-cancel-service-booking',
  templateUrl: './cancel-service-booking.page.html',
  styles: `
    .row > h2 {
      margin: 0;
    }
  `,
  imports: [ChangedTermsComponent, IONIC, SHARED],
})
export class CancelServiceBookingPage {
  private readonly api = inject(ServiceBookingService);
  private readonly common = inject(CommonUtility);
  /**
   * The pipes are used as plain objects because the agreement needs the formatted texts in code,
   * not in the template.
   */
  private readonly day = new DayPipe();
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly money = new MoneyPipe();
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  private readonly webView = inject(WebViewService);

  private readonly state = navigationState<{ BookingInfo?: string }>();
  /**
   * A linked signal rather than a computed one, because `cancel` replaces the booking with the
   * reloaded one. New navigation state sets it again from `BookingInfo`; without that text it is
   * undefined.
   */
  protected readonly booking = linkedSignal(() => {
    const { BookingInfo } = this.state() ?? {};
    return BookingInfo ? (JSON.parse(BookingInfo) as ServiceBookingOrder) : undefined;
  });
  /** The booking can be moved on another device while this page is open. */
  protected readonly agreement = new Agreement(() => ({
    'serviceBoookingHisory.label.ScheduleDate': this.day.transform(this.booking()?.BookingDateUTC),
    'serviceBoookingHisory.label.OrderAmount': this.money.transform(this.booking()?.OrderTotal),
  }));

  protected readonly areTermsAccepted = signal(false);
  private readonly reason = signal('');
  /**
   * The action runs only if the form is valid, so `cancel` starts with a reason of 1 to 500
   * characters. The `!` relies on the constructor, which sends the customer away if there is no
   * booking.
   */
  protected readonly form = form(
    this.reason,
    (path) => {
      required(path, { message: ' Enter Cancellation reason' });
      maxLength(path, maxReasonLetters);
    },
    { submission: { action: () => this.cancel(this.booking()!) } },
  );

  constructor() {
    redirectIfMissing(this.booking, bookingHistoryPath);
  }

  protected openTerms(): void {
    this.webView.externalLinks(ExternalLinkType.BookingCancellationTerms);
  }

  private async cancel({ CustomerId, OrderNo, VendorCustomerId: PartnerId }: ServiceBookingOrder): Promise<void> {
    // This has to come before the first `await`, so that it records consent to the terms shown at
    // the moment of submitting. The returned function is called later, after the reload.
    const isStillShown = this.agreement.accept();
    if (!(await this.confirmCancellation()) || !this.isInFront()) return;
    const details = this.api.fetchBookingDetails(bookingRequest(this.values, OrderNo));
    const currentBooking = await this.common.ask(details, 'a');
    // The new booking is set inside `update`, so that the agreement can take note of changed
    // terms. If the reply is empty, the booking on the page stays.
    if (currentBooking) this.agreement.update(() => this.booking.set(currentBooking));
    // Checked only now, so that the answer takes the reloaded booking into account. If the consent
    // no longer holds, nothing is sent and the customer stays on the page.
    if (!isStillShown() || !this.isInFront()) return;
    // The reason is read here, after the dialog and the reload, so the text sent is the one in the
    // form at this moment.
    const booking = { OrderNo, CustomerId, PartnerId, CancellationReason: this.reason() };
    const request = this.api.cancelServiceBooking({ ...booking, PenaltyAmount: '0.00', CancelledBySelf: true });
    await readOutcome(this.common, request);
    // Published only after the outcome has been read, and even if the customer has left the page
    // meanwhile, since listeners elsewhere need to know of it. A failure thrown above skips both
    // this and the way back.
    this.events.publishCancelBookingServiceEventData(true);
    // Without the check, a customer who has already moved on would be taken away from another
    // page.
    if (this.isInFront()) await this.stack.goBackTo(bookingHistoryPath, 2);
  }

  private async confirmCancellation(): Promise<boolean> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const buttons = [
      { text: text('common.no'), role: 'cancel' },
      { text: text('common.yes'), role: 'yes' },
    ];
    const message = text('serviceBoookingHisory.label.cancelconfirm');
    // Only an explicit yes counts; closing the dialog in another way is taken as no.
    return (await this.dialogs.ask({ message, buttons })) === 'yes';
  }
}
