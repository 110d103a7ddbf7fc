import { Component, inject } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { DayOfWeekSlot } from '../../../records/food-order.ts';
import { Checkout } from './checkout.ts';
import { firstFree } from './delivery-days.ts';

/** When the order is to come: a strip of days, and the times of the chosen one. */
@Component({
  selector: 'app-delivery-time',
  templateUrl: './delivery-time.component.html',
  styleUrl: './delivery-time.component.css',
  imports: [KIT, SHARED, ShelfHeadComponent],
  host: { class: 'panel' },
})
export class DeliveryTimeComponent {
  protected readonly checkout = inject(Checkout);

  /** A day brings its first free time along. */
  protected onDateSelct(day: DayOfWeekSlot): void {
    const time = firstFree([day]);
    if (time) this.checkout.deliveryTime.set(time);
  }

  protected changeTimeSlot(name: string): void {
    const { deliveryTime } = this.checkout;
    const slot = deliveryTime()?.day.DeliveryTimeSlots.find(({ TimeSlot }) => TimeSlot === name);
    if (slot) deliveryTime.update((time) => time && { ...time, slot });
  }
}
