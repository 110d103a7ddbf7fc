import { msPerDay } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { pastSubscriptions, vacations } from '../../data/subscriptions.ts';
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';
import type { Subscription } from './subscriptions.ts';
import { cookingStart } from './timetable.ts';

/** A period without deliveries. The first and the last day belong to it. */
export interface Vacation {
  id: number;
  customerId: number;
  /** Id of the paused subscription, or 0 for all subscriptions of the customer. */
  subscriptionId: number;
  from: CalendarDay;
  to: CalendarDay;
  /** When the vacation was saved. Deliveries that the kitchen had already started to cook by then still come. */
  createdAt: number;
  /** When the vacation was cancelled or replaced by a changed one; Infinity if neither has happened. */
  endedAt: number;
}

export type DayRange = Pick<Vacation, 'from' | 'to'>;

/**
 * A period in which a subscription is paused. `isForAll` is true if a pause of all the customer's subscriptions is part
 * of it.
 */
export type Pause = DayRange & { isForAll: boolean };

const wrongDayOrderText = [
  'The first day has to come before the last one.',
  'El primer día tiene que ser anterior al último.',
  'يجب أن يسبق اليوم الأول اليوم الأخير.',
] as const;
const daysPassedText = ['Those days are over.', 'Esos días ya han pasado.', 'انقضت تلك الأيام.'] as const;
const tooLongText = [
  'A break can last up to a year.',
  'Una pausa puede durar un año como máximo.',
  'يمكن أن تدوم الاستراحة سنة على الأكثر.',
] as const;
const noVacationText = [
  'There is no break to cancel.',
  'No hay ninguna pausa que cancelar.',
  'لا توجد استراحة لإلغائها.',
] as const;

const maxVacationDays = 366;

export const daysOf = ({ from, to }: DayRange): CalendarDay[] =>
  Array.from({ length: (+to - +from) / msPerDay + 1 }, (_, index) => from.plus(index));

/**
 * The periods in which customers want no deliveries. Changed and cancelled periods stay in the list, because deliveries
 * that were already left out don't come back.
 */
export class Vacations {
  private readonly clock: Clock;
  private readonly all: Vacation[] = [];

  constructor(clock: Clock) {
    this.clock = clock;
    const addDemoVacation = (customerId: number, subscriptionId: number, { from, to }: { from: string; to: string }) =>
      this.add({ customerId, subscriptionId, from: clock.parseDay(from), to: clock.parseDay(to), createdAt: 0 });
    for (const one of vacations) addDemoVacation(one.customer, 0, one);
    for (const { customer, id, pause } of pastSubscriptions) if (pause) addDemoVacation(customer, id, pause);
  }

  /**
   * The vacation that is active or will start later. A subscription id of 0 means the vacation from all subscriptions.
   */
  current(customerId: number, subscriptionId = 0): Vacation | undefined {
    const now = this.clock.now();
    const today = this.clock.today();
    return this.all.find(
      (one) =>
        one.customerId === customerId && one.subscriptionId === subscriptionId && one.endedAt > now && one.to >= today,
    );
  }

  /**
   * The current or next period without deliveries of a subscription. Its own pause and a vacation from all
   * subscriptions count as one period if they overlap, or if one starts on the day after the other ends.
   */
  currentPause(customerId: number, subscriptionId: number): Pause | undefined {
    const [own, ofAll] = [this.current(customerId, subscriptionId), this.current(customerId)];
    if (!own || !ofAll) return (own ?? ofAll) && { ...(own ?? ofAll)!, isForAll: !own };
    const [first, second] = own.from <= ofAll.from ? [own, ofAll] : [ofAll, own];
    if (second.from > first.to.plus(1)) return { ...first, isForAll: first === ofAll };
    return { from: first.from, to: second.to > first.to ? second.to : first.to, isForAll: true };
  }

  /** Sets a vacation. It replaces the current or next one, if there is one. */
  replace(customerId: number, subscriptionId: number, { from, to }: DayRange): Vacation {
    if (from > to) throw new Refusal(wrongDayOrderText);
    if (to < this.clock.today().plus(-1)) throw new Refusal(daysPassedText); // accepts yesterday, for other time zones
    if (to > from.plus(maxVacationDays)) throw new Refusal(tooLongText);
    const current = this.current(customerId, subscriptionId);
    const createdAt = this.clock.now();
    if (current) current.endedAt = createdAt;
    return this.add({ customerId, subscriptionId, from, to, createdAt }, current?.id);
  }

  cancel(customerId: number, subscriptionId: number): void {
    const found = this.current(customerId, subscriptionId);
    if (!found) throw new Refusal(noVacationText);
    found.endedAt = this.clock.now();
  }

  /** The days without deliveries because of vacations. After the subscription has ended, they don't change any more. */
  daysOff(subscription: Subscription): CalendarDay[] {
    const { customerId, end, id } = subscription;
    const subscriptionEnd = end?.at ?? Infinity;
    const applicableVacations = this.all.filter(
      (one) =>
        one.customerId === customerId && [0, id].includes(one.subscriptionId) && one.createdAt <= subscriptionEnd,
    );
    return applicableVacations.flatMap((one) => {
      const validUntil = one.endedAt <= subscriptionEnd ? one.endedAt : Infinity;
      return daysOf(one).filter((day) => {
        const changeableUntil = Math.max(cookingStart(subscription, day), subscription.placedAt);
        return changeableUntil >= one.createdAt && changeableUntil < validUntil;
      });
    });
  }

  private add(vacation: Omit<Vacation, 'endedAt' | 'id'>, id = this.all.length + 1): Vacation {
    const newVacation = { ...vacation, id, endedAt: Infinity };
    this.all.push(newVacation);
    return newVacation;
  }
}
