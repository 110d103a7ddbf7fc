/*
 * Translates between the customer's choices and the record that the server understands.
 * `chosenSubscription` starts from the offer and writes the choices over it, while
 * `withCurrentOffer` starts from a finished record and takes the current data from a newer offer.
 * Both find lengths and delivery times by id, and both return new records instead of changing
 * their arguments.
 */
import { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionType } from '../../../common/enums.ts';
import type { DeliveryDestination } from '../../../records/location.ts';
import type { ChosenSubscription, SubscriptionInfo } from '../../../records/subscription.ts';
import type { Today } from '../../../utility/texts/today.ts';
import { createGuid } from '../../../utility/texts/typed-texts.ts';
import { selectedCells, monthGrid } from './month-grid.ts';
import { firstStartDay, withIsoDays } from './offered-days.ts';
import type { PlanChoices } from './plan-choices.ts';

interface AddressAndLanguage {
  address?: DeliveryDestination;
  languageId: number;
}

/**
 * Adds the customer's choices to `info`, the record that the server has sent. The server calculates the price from the
 * result.
 */
export function chosenSubscription(
  info: SubscriptionInfo,
  { monthDays, quantity, schedule, slotId, start, tenureId, type, weekdays }: PlanChoices,
  { address, languageId }: AddressAndLanguage,
): ChosenSubscription {
  // The id must belong to an offered length, otherwise reading `tenure.NoOfDays` below throws.
  // `missingChoices` reports an id that is still 0.
  const tenure = info.ProductSubscriptionTenures.find(({ Id }) => Id === tenureId)!;
  const types = info.SubscriptionTypes.map((item) => ({ ...item, Selected: Number(item.Value) === type }));
  // Keeps the order of the offer, not that of the taps: the choices 4 and 2 become "2,4" in
  // `SelectedDays`.
  const days = info.Weekdays.map((day) => ({ ...day, isChecked: weekdays.includes(day.id) }));
  return {
    ...info,
    Product: { ...info.Product, Guid: createGuid() },
    StartDate: `${start}`,
    SubscriptionTypeId: type,
    SubscriptionTypeName: types.find(({ Selected }) => Selected)?.Text ?? '',
    SubscriptionTypes: types,
    SubscriptionTenureId: tenureId,
    SubscriptionTenure: tenure,
    NoOfDeliveries: tenure.NoOfDays,
    SubscriptionSlotId: slotId,
    SubscriptionSlot: info.ProductSubscriptionTimeSlots.find(({ Id }) => Id === slotId)!,
    Quantity: quantity,
    FreeTrialsEnabled: type === SubscriptionType.FreeTrial,
    SubscriptionScheduleTypeId: schedule,
    SubscriptionScheduleTypes: info.SubscriptionScheduleTypes.map((item) => ({
      ...item,
      Selected: Number(item.Value) === schedule,
    })),
    Weekdays: days,
    SelectedDays: days.flatMap(({ id, isChecked }) => (isChecked ? [id] : [])).join(),
    MonthSelectedDates: selectedCells(monthGrid(start, monthDays, () => true)),
    Address: address ?? null,
    AddressId: address?.Id ?? 0,
    LanguageId: languageId,
  };
}

/**
 * Returns what the customer has chosen as the vendor offers it now: with the current price and delivery time, and with
 * the next possible first day if the chosen one is over.
 */
export function withCurrentOffer(chosen: ChosenSubscription, info: SubscriptionInfo, today: Today): ChosenSubscription {
  const { Product, ProductSubscriptionTenures, ProductSubscriptionTimeSlots } = info;
  // If the length or the delivery time is no longer offered, nothing is found, and the chosen
  // record keeps its own.
  const tenure = ProductSubscriptionTenures.find(({ Id }) => Id === chosen.SubscriptionTenureId);
  const slot = ProductSubscriptionTimeSlots.find(({ Id }) => Id === chosen.SubscriptionSlotId);
  // `firstStartDay` drops closed days that `CalendarDay.parse` can't read, and would then treat
  // them as open. The dates are therefore converted first.
  const infoWithDays = withIsoDays(info, (date) => today.dayOf(date));
  return {
    ...chosen,
    Product: { ...Product, Guid: chosen.Product.Guid },
    StartDate: `${firstStartDay(infoWithDays, today.day(), CalendarDay.parse(chosen.StartDate))}`,
    SubscriptionTenure: tenure ?? chosen.SubscriptionTenure,
    NoOfDeliveries: tenure?.NoOfDays ?? chosen.NoOfDeliveries,
    SubscriptionSlot: slot ?? chosen.SubscriptionSlot,
  };
}
