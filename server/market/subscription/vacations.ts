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
  setAt: number;
  endedAt: number;
}

export type Span = Pick<Vacation, 'from' | 'to'>;

/** Days on which nothing comes; `isOfAll` when a break of all subscriptions has a part in it. */
export type Rest = Span & { isOfAll: boolean };

const wrongOrder = [
  'The first day has to come before the last one.',
  'El primer día tiene que ser anterior al último.',
  'يجب أن يسبق اليوم الأول اليوم الأخير.',
] as const;
const alreadyOver = ['Those days are over.', 'Esos días ya han pasado.', 'انقضت تلك الأيام.'] as const;
const tooLong = [
  'A break can last up to a year.',
  'Una pausa puede durar un año como máximo.',
  'يمكن أن تدوم الاستراحة سنة على الأكثر.',
] as const;
const nothingToCancel = [
  'There is no break to cancel.',
  'No hay ninguna pausa que cancelar.',
  'لا توجد استراحة لإلغائها.',
] as const;

const mostDays = 366;

export const daysOf = ({ from, to }: Span): CalendarDay[] =>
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
    const take = (customerId: number, subscriptionId: number, { from, to }: { from: string; to: string }) =>
      this.add({ customerId, subscriptionId, from: clock.parseDay(from), to: clock.parseDay(to), setAt: 0 });
    for (const one of vacations) take(one.customer, 0, one);
    for (const { customer, id, pause } of pastSubscriptions) if (pause) take(customer, id, pause);
  }

  /** The one that is in force or still to come. */
  standing(customerId: number, subscriptionId = 0): Vacation | undefined {
    const now = this.clock.now();
    const today = this.clock.today();
    return this.all.find(
      (one) =>
        one.customerId === customerId && one.subscriptionId === subscriptionId && one.endedAt > now && one.to >= today,
    );
  }

  /** The next days on which nothing comes of a subscription. A break of its own and one of all that meet count as one. */
  rest(customerId: number, subscriptionId: number): Rest | undefined {
    const [own, ofAll] = [this.standing(customerId, subscriptionId), this.standing(customerId)];
    if (!own || !ofAll) return (own ?? ofAll) && { ...(own ?? ofAll)!, isOfAll: !own };
    const [first, second] = own.from <= ofAll.from ? [own, ofAll] : [ofAll, own];
    if (second.from > first.to.plus(1)) return { ...first, isOfAll: first === ofAll };
    return { from: first.from, to: second.to > first.to ? second.to : first.to, isOfAll: true };
  }

  /** Takes the place of one that stands already. */
  set(customerId: number, subscriptionId: number, { from, to }: Span): Vacation {
    if (from > to) throw new Refusal(wrongOrder);
    if (to < this.clock.today().plus(-1)) throw new Refusal(alreadyOver); // where the customer is, it may still be yesterday
    if (to > from.plus(mostDays)) throw new Refusal(tooLong);
    const old = this.standing(customerId, subscriptionId);
    const setAt = this.clock.now();
    if (old) old.endedAt = setAt;
    return this.add({ customerId, subscriptionId, from, to, setAt }, old?.id);
  }

  cancel(customerId: number, subscriptionId: number): void {
    const found = this.standing(customerId, subscriptionId);
    if (!found) throw new Refusal(nothingToCancel);
    found.endedAt = this.clock.now();
  }

  /** The days on which a subscription rests. Nothing changes them any more once it has ended. */
  daysOff(subscription: Subscription): CalendarDay[] {
    const { customerId, end, id } = subscription;
    const last = end?.at ?? Infinity;
    const concerned = this.all.filter(
      (one) => one.customerId === customerId && [0, id].includes(one.subscriptionId) && one.setAt <= last,
    );
    return concerned.flatMap((one) => {
      const until = one.endedAt <= last ? one.endedAt : Infinity;
      return daysOf(one).filter((day) => {
        const settled = Math.max(cookingStart(subscription, day), subscription.placedAt);
        return settled >= one.setAt && settled < until;
      });
    });
  }

  private add(vacation: Omit<Vacation, 'endedAt' | 'id'>, id = this.all.length + 1): Vacation {
    const added = { ...vacation, id, endedAt: Infinity };
    this.all.push(added);
    return added;
  }
}
