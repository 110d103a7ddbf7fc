import { Component, inject } from '@angular/core';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { DayOfWeekSlot } from '../../../records/food-order.ts';
import { AppLanguageValues } from '../../../utility/app-language-values.ts';
import { CalendarDay } from '../../../utility/calendar-day.ts';
import { Checkout } from './checkout.ts';
import { firstFree } from './delivery-days.ts';

/** When the order is to come: a strip of days, and the times of the chosen one. */
@Component({
  selector: 'app-delivery-time',
  templateUrl: './delivery-time.component.html',
  styleUrl: './delivery-time.component.css',
  imports: [KIT, SHARED],
  host: { class: 'panel' },
})
export class DeliveryTimeComponent {
  protected readonly checkout = inject(Checkout);
  private readonly labels = inject(AppLanguageValues);

  /** The parts of a day as its card shows them: the day that the server names, in every time zone. */
  protected parts({ Date, DayString }: DayOfWeekSlot) {
    const day = CalendarDay.parse(Date);
    const month = day?.toDate().toLocaleDateString(this.labels.tag, { month: 'short' }) ?? '';
    return { name: DayString.slice(0, 6), day: day?.day, month };
  }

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
