import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { calendarOutline, closeCircleOutline } from 'ionicons/icons';
import type { OrderStatus } from '../../../common/enums.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import type { ServiceBookingOrder } from '../../../records/booking.ts';
import { waysOn } from '../booking-rules.ts';

addIcons({ calendarOutline, closeCircleOutline });

const ways = {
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

/** The page that does it, and what that needs. */
export interface WayOn {
  path: string;
  state: object;
}

/** What can still be done about a booking, below the button of its page. It answers with the one tapped. */
@Component({
  selector: 'app-service-booking-history-popover',
  template: `
    @for (way of ways(); track way.path) {
      <button class="row choice" (click)="open(way.path)">
        <ion-icon [name]="way.icon" aria-hidden="true" />
        {{ way.label | labelname }}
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

  /** The kit puts it here. */
  popover?: HTMLIonPopoverElement;
  protected readonly ways = computed(() => (waysOn[this.orderStatusId()] ?? []).map((way) => ways[way]));

  protected open(path: string): void {
    const [orderNo, orderStatusId, vendorCustomerId] = [this.orderNo(), this.orderStatusId(), this.vendorCustomerId()];
    const BookingInfo = JSON.stringify(this.bookingData());
    const way: WayOn = { path, state: { orderNo, orderStatusId, vendorCustomerId, BookingInfo } };
    void this.popover?.dismiss(way);
  }
}
