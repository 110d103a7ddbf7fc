import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Market } from '../market.ts';

interface Notification {
  id: number;
  at: number;
  /** HTML. */
  message: Texts;
  read?: boolean;
}

type Start = Omit<Notification, 'at' | 'message'> & Record<'at' | 'message', string>;

const unknownNotification = [
  'That notification is already gone.',
  'Esa notificación ya no está.',
  'لم يعد هذا الإشعار موجودًا.',
] as const;

/** What the market tells its customers. */
export class Notifications {
  /** By customer, newest first. */
  private readonly lists: Map<number, Notification[]>;
  private readonly occasions = new Set<string>();
  private readonly market: Market;

  constructor(market: Market) {
    const { clock } = market;
    this.market = market;
    this.lists = new Map(
      people.people.map((person) => {
        const { notifications = [] } = person as { notifications?: Start[] };
        return [
          person.id,
          notifications
            .map((one) => ({ ...one, at: clock.parseMoment(one.at), message: sameInAllLanguages(one.message) }))
            .sort((one, other) => other.at - one.at),
        ];
      }),
    );
  }

  /** Tells a customer something, in HTML. */
  tell(customerId: number, message: Texts, at = this.market.clock.now()): void {
    const id = Math.max(0, ...[...this.lists.values()].flat().map((one) => one.id)) + 1;
    const list = [{ id, at, message }, ...(this.lists.get(customerId) ?? [])];
    this.lists.set(
      customerId,
      list.sort((one, other) => other.at - one.at),
    );
  }

  /** What has been told of an occasion is not told again. */
  tellOnce(occasion: string, customerId: number, message: Texts, at?: number): void {
    if (this.occasions.has(occasion)) return;
    this.occasions.add(occasion);
    this.tell(customerId, message, at);
  }

  unread(customerId: number): number {
    return this.of(customerId).filter(({ read }) => !read).length;
  }

  /** Whoever opens the list has been told everything, also what stands further down. */
  read(customerId: number): readonly Notification[] {
    const list = this.of(customerId);
    for (const one of list) one.read = true;
    return list;
  }

  remove(customerId: number, id: number): void {
    const list = this.of(customerId);
    const rest = list.filter((one) => one.id !== id);
    if (rest.length === list.length) throw new Refusal(unknownNotification);
    this.lists.set(customerId, rest);
  }

  private of(customerId: number): Notification[] {
    // Providers answer as time passes: nothing happens at that moment.
    for (const { at, message, occasion } of this.market.bookings.answers(customerId)) {
      this.tellOnce(occasion, customerId, message, at);
    }
    return this.lists.get(customerId) ?? [];
  }
}
