/*
 * Lets the customer choose a delivery day and a time on that day, and writes both into the shared
 * `Checkout`. A choice also sets `isTimeChosen`, so that a later reload doesn't silently swap a
 * time that is no longer free for another one.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { scrollWhenMissing } from '../../../components/widgets/payment/scroll-when-missing.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { DayOfWeekSlot } from '../../../records/food-order.ts';
import { Checkout } from './checkout.ts';
import { firstFreeTime } from './delivery-days.ts';

@Component({
  selector: 'app-delivery-time',
  templateUrl: './delivery-time.component.html',
  styleUrl: './delivery-time.component.css',
  imports: [IONIC, SHARED, ShelfHeadComponent],
  host: { class: 'panel' },
})
export class DeliveryTimeComponent {
  protected readonly checkout = inject(Checkout);

  constructor() {
    scrollWhenMissing('time');
  }

  protected onDateSelct(day: DayOfWeekSlot): void {
    // Picks the first free time of this one day; a fully booked day leaves the earlier choice
    // alone.
    const time = firstFreeTime([day]);
    if (!time) return;
    this.checkout.isTimeChosen.set(true);
    this.checkout.deliveryTime.set(time);
  }

  protected changeTimeSlot(timeSlot: string): void {
    const { deliveryTime } = this.checkout;
    const slot = deliveryTime()?.day.DeliveryTimeSlots.find(({ TimeSlot }) => TimeSlot === timeSlot);
    // Comparing the objects works because the stored slot is an element of this same list.
    if (!slot || slot === deliveryTime()?.slot) return;
    this.checkout.isTimeChosen.set(true);
    deliveryTime.update((time) => time && { ...time, slot });
  }
}
