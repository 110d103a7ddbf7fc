import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { providers, type Provider } from '../../data/services.ts';
import { weekdays } from '../../data/vendors.ts';
import type { Clock } from '../clock.ts';

export class Providers {
  readonly all: readonly Provider[] = providers;
  private readonly holidays: Map<number, CalendarDay[]>;
  /** Ids of the providers who take no new bookings at the moment. */
  private readonly unavailableIds = new Set<number>();

  constructor(clock: Clock) {
    const toDays = (moments: readonly string[] = []) =>
      moments.map((one) => CalendarDay.fromDate(new Date(clock.parseMoment(one))));
    this.holidays = new Map(providers.map(({ holidays, id }) => [id, toDays(holidays)]));
  }

  find(id: unknown): Provider | undefined {
    return providers.find((provider) => provider.id === Number(id));
  }

  /** Finds a provider by the id of the provider's customer account. Chats and reviews use this id. */
  byAccount(accountId: number): Provider | undefined {
    return providers.find(({ account }) => account === accountId);
  }

  holidaysOf(id: number): readonly CalendarDay[] {
    return this.holidays.get(id) ?? [];
  }

  setHolidays(id: number, days: CalendarDay[]): void {
    this.holidays.set(id, days);
  }

  isAvailable(id: number): boolean {
    return !this.unavailableIds.has(id);
  }

  setAvailable(id: number, isAvailable: boolean): void {
    if (isAvailable) this.unavailableIds.delete(id);
    else this.unavailableIds.add(id);
  }

  /** Whether the provider works on that day, regardless of bookings. */
  worksOn({ days, id }: Provider, day: CalendarDay): boolean {
    return days.includes(weekdays[day.weekday]) && !this.holidaysOf(id).some((holiday) => +holiday === +day);
  }
}
