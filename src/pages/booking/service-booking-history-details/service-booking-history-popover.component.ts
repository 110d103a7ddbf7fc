/*
 * Shows the actions that the status of a booking allows, one button for each. The status selects
 * action names from the booking rules, and each name selects an icon, a label and a path. A tap
 * packs the path and the booking's data into one object and closes the popover with it; the
 * details page then navigates there.
 */
import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, closeCircleOutline } from 'ionicons/icons';
import type { OrderStatus } from '../../../common/enums.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { ServiceBookingOrder } from '../../../records/booking.ts';
import { possibleActions } from '../booking-rules.ts';

// The icons are used below by their kebab-case names, which Ionicons derives from these.
addIcons({ calendarOutline, closeCircleOutline });

/**
 * Each action name in `possibleActions` needs an entry here. The paths must differ, because the
 * template tracks the buttons by path.
 */
const actionPages = {
  reschedule: {
    icon: 'calendar-outline',
    label: 'ServiceBooking.RescheduleBooking',
    path: '/service-booking-history-calendar',
  },
  cancel: {
    icon: 'close-circle-outline',
    label: 'ServiceBooking.CancelBooking',
    path: '/cancel-service-booking',
  },
};

/** The page that carries out the action, and its navigation state. */
export interface BookingAction {
  path: string;
  /**
   * The calendar page reads `orderNo` and `vendorCustomerId` from this, so these keys must stay
   * the same there.
   */
  state: object;
}

/** The menu of actions for a booking. Returns the tapped action when it closes. */
@Component({
  selector: 'app-service-booking-history-popover',
  template: `
    @for (action of actions(); track action.path) {
      <button class="row choice" (click)="choose(action.path)">
        <ion-icon [name]="action.icon" aria-hidden="true" />
        {{ action.label | labelname }}
      </button>
    }
  `,
  imports: [IonIcon, LabelnamePipe],
})
export class ServiceBookingHistoryPopoverComponent {
  readonly orderNo = input.required<number>();
  readonly orderStatusId = input.required<OrderStatus>();
  readonly vendorCustomerId = input.required<number>();
  readonly bookingData = input.required<ServiceBookingOrder>();

  /** Set by Ionic when the menu opens. */
  popover?: HTMLIonPopoverElement;
  /**
   * A status without an entry gives an empty list, and so a menu without buttons.
   */
  protected readonly actions = computed(() =>
    (possibleActions[this.orderStatusId()] ?? []).map((name) => actionPages[name]),
  );

  protected choose(path: string): void {
    const [orderNo, orderStatusId, vendorCustomerId] = [this.orderNo(), this.orderStatusId(), this.vendorCustomerId()];
    const BookingInfo = JSON.stringify(this.bookingData());
    const action: BookingAction = { path, state: { orderNo, orderStatusId, vendorCustomerId, BookingInfo } };
    // The object passed here is what `openMenu` on the details page receives as the chosen action.
    void this.popover?.dismiss(action);
  }
}
