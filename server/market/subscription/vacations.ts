import { msPerDay } from '../../../src/common/durations.ts';
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { pastSubscriptions, vacations } from '../../data/subscriptions.ts';
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';
import type { Subscription } from './subscriptions.ts';
import { cookingStart } from './timetable.ts';

/** Days without deliveries, both ends included. */
export interface Vacation {
  id: number;
  customerId: number;
  /** 0 stands for all of the customer's. */
  subscriptionId: number;
  from: CalendarDay;
  to: CalendarDay;
  /** It counts for those days that are settled while it is in force: when the kitchen begins, or later for a late order. */
  createdAt: number;
  endedAt: number;
}

export type DayRange = Pick<Vacation, 'from' | 'to'>;

/** Days on which nothing comes; `isOfAll` when a break of all subscriptions has a part in it. */
export type Pause = DayRange & { isForAll: boolean };

const wrongOrder = [
  'The first day has to come before the last one.',
  'El primer día tiene que ser anterior al último.',
  'يجب أن يسبق اليوم الأول اليوم الأخير.',
] as const;
const daysPassed = ['Those days are over.', 'Esos días ya han pasado.', 'انقضت تلك الأيام.'] as const;
const tooLong = [
  'A break can last up to a year.',
  'Una pausa puede durar un año como máximo.',
  'يمكن أن تدوم الاستراحة سنة على الأكثر.',
] as const;
const noVacation = [
  'There is no break to cancel.',
  'No hay ninguna pausa que cancelar.',
  'لا توجد استراحة لإلغائها.',
] as const;

const mostDays = 366;

export const daysOf = ({ from, to }: DayRange): CalendarDay[] =>
  Array.from({ length: (+to - +from) / msPerDay + 1 }, (_, index) => from.plus(index));

/**
 * When customers want no deliveries. One that is changed or cancelled stays here with the moment of its end, for what
 * it has already moved stays moved.
 */
export class Vacations {
  private readonly clock: Clock;
  private readonly all: Vacation[] = [];

  constructor(clock: Clock) {
    this.clock = clock;
    const addStarting = (customerId: number, subscriptionId: number, { from, to }: { from: string; to: string }) =>
      this.add({ customerId, subscriptionId, from: clock.parseDay(from), to: clock.parseDay(to), createdAt: 0 });
    for (const one of vacations) addStarting(one.customer, 0, one);
    for (const { customer, id, pause } of pastSubscriptions) if (pause) addStarting(customer, id, pause);
  }

  /** The one that is in force or still to come. */
  current(customerId: number, subscriptionId = 0): Vacation | undefined {
    const now = this.clock.now();
    const today = this.clock.today();
    return this.all.find(
      (one) =>
        one.customerId === customerId && one.subscriptionId === subscriptionId && one.endedAt > now && one.to >= today,
    );
  }

  /** The next days on which nothing comes of a subscription. A break of its own and one of all that meet count as one. */
  currentPause(customerId: number, subscriptionId: number): Pause | undefined {
    const [own, ofAll] = [this.current(customerId, subscriptionId), this.current(customerId)];
    if (!own || !ofAll) return (own ?? ofAll) && { ...(own ?? ofAll)!, isForAll: !own };
    const [first, second] = own.from <= ofAll.from ? [own, ofAll] : [ofAll, own];
    if (second.from > first.to.plus(1)) return { ...first, isForAll: first === ofAll };
    return { from: first.from, to: second.to > first.to ? second.to : first.to, isForAll: true };
  }

  /** Takes the place of one that stands already. */
  replace(customerId: number, subscriptionId: number, { from, to }: DayRange): Vacation {
    if (from > to) throw new Refusal(wrongOrder);
    if (to < this.clock.today().plus(-1)) throw new Refusal(daysPassed); // where the customer is, it may still be yesterday
    if (to > from.plus(mostDays)) throw new Refusal(tooLong);
    const old = this.current(customerId, subscriptionId);
    const createdAt = this.clock.now();
    if (old) old.endedAt = createdAt;
    return this.add({ customerId, subscriptionId, from, to, createdAt }, old?.id);
  }

  cancel(customerId: number, subscriptionId: number): void {
    const found = this.current(customerId, subscriptionId);
    if (!found) throw new Refusal(noVacation);
    found.endedAt = this.clock.now();
  }

  /** The days on which a subscription rests. Nothing changes them any more once it has ended. */
  daysOff(subscription: Subscription): CalendarDay[] {
    const { customerId, end, id } = subscription;
    const subscriptionEnd = end?.at ?? Infinity;
    const applicable = this.all.filter(
      (one) =>
        one.customerId === customerId && [0, id].includes(one.subscriptionId) && one.createdAt <= subscriptionEnd,
    );
    return applicable.flatMap((one) => {
      const validUntil = one.endedAt <= subscriptionEnd ? one.endedAt : Infinity;
      return daysOf(one).filter((day) => {
        const fixedAt = Math.max(cookingStart(subscription, day), subscription.placedAt);
        return fixedAt >= one.createdAt && fixedAt < validUntil;
      });
    });
  }

  private add(vacation: Omit<Vacation, 'endedAt' | 'id'>, id = this.all.length + 1): Vacation {
    const added = { ...vacation, id, endedAt: Infinity };
    this.all.push(added);
    return added;
  }
}
