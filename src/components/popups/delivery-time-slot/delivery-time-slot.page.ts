/*
 * Lists the time slots of several days and closes with the one chosen. The order of slots is
 * reversed in copies, so the opener's records stay as they were.
 */
import { Component, computed, input } from '@angular/core';
import type { ChosenTimeSlot, DayOfWeekSlot, DeliveryTimeSlot } from '../../../records/food-order.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

@Component({
  selector: 'app-delivery-time-slot',
  templateUrl: './delivery-time-slot.page.html',
  styleUrl: './delivery-time-slot.page.css',
  imports: [IONIC, SHARED],
})
export class DeliveryTimeSlotPage {
  readonly TimeSlots = input<DayOfWeekSlot[]>();

  protected readonly close = pageCloser<{ selctedTimeSlot: ChosenTimeSlot }>();
  /** The days with their time slots, the last slot of each day first. */
  protected readonly deliverySlots = computed(() =>
    this.TimeSlots()?.map((day) => ({ ...day, DeliveryTimeSlots: day.DeliveryTimeSlots.toReversed() })),
  );

  /**
   * The parameter `Date` is the day's field and hides JavaScript's global `Date` inside this
   * method.
   */
  protected choose({ Date }: DayOfWeekSlot, { FromTime, ToTime, TimeSlot }: DeliveryTimeSlot): void {
    // The times "10:00" and "11:30" give "10:00-11:30".
    const itemSlot = `${FromTime}-${ToTime}`;
    void this.close({
      selctedTimeSlot: { selectedDate: Date, itemSlot, fromTime: FromTime, toTime: ToTime, TimeSlot },
    });
  }
}
