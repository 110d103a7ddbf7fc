import { Service, inject } from '@angular/core';
import type { ChosenTimeSlot, DayOfWeekSlot } from '../records/food-order.ts';
import { Dialogs } from '../utility/dialogs.ts';

/** The questions and messages that several pages open. Each is loaded when it is first needed. */
@Service()
export class Popups {
  private readonly dialogs = inject(Dialogs);

  /** The tapped day and time; undefined when the customer leaves things as they are. */
  async chooseDeliverySlot(TimeSlots: DayOfWeekSlot[]): Promise<ChosenTimeSlot | undefined> {
    const { DeliveryTimeSlotPage } = await import('./delivery-time-slot/delivery-time-slot.page.ts');
    const answer = await this.dialogs.open<{ selctedTimeSlot: ChosenTimeSlot }>(
      DeliveryTimeSlotPage,
      { TimeSlots },
      { cssClass: ['tree-view-member-detail', 'sheet'] },
    );
    return answer?.selctedTimeSlot;
  }
}
