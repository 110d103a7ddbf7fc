import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Market } from '../market.ts';

interface Notification {
  id: number;
  at: number;
  /** Contains HTML. */
  message: Texts;
  read?: boolean;
}

type DemoNotification = Omit<Notification, 'at' | 'message'> & Record<'at' | 'message', string>;

const unknownNotification = [
  'That notification is already gone.',
  'Esa notificación ya no está.',
  'لم يعد هذا الإشعار موجودًا.',
] as const;

export class Notifications {
  /** By customer, newest first. */
  private readonly lists: Map<number, Notification[]>;
  private readonly reportedEvents = new Set<string>();
  private readonly market: Market;

  constructor(market: Market) {
    const { clock } = market;
    this.market = market;
    this.lists = new Map(
      people.people.map((person) => {
        const { notifications = [] } = person as { notifications?: DemoNotification[] };
        return [
          person.id,
          notifications
            .map((one) => ({ ...one, at: clock.parseMoment(one.at), message: sameInAllLanguages(one.message) }))
            .sort((one, other) => other.at - one.at),
        ];
      }),
    );
  }

  /** The message is HTML. */
  notify(customerId: number, message: Texts, at = this.market.clock.now()): void {
    const id = Math.max(0, ...[...this.lists.values()].flat().map((one) => one.id)) + 1;
    const list = [{ id, at, message }, ...(this.lists.get(customerId) ?? [])];
    this.lists.set(
      customerId,
      list.sort((one, other) => other.at - one.at),
    );
  }

  notifyOnce(eventId: string, customerId: number, message: Texts, at?: number): void {
    if (this.reportedEvents.has(eventId)) return;
    this.reportedEvents.add(eventId);
    this.notify(customerId, message, at);
  }

  countUnread(customerId: number): number {
    return this.ofCustomer(customerId).filter(({ read }) => !read).length;
  }

  markAllRead(customerId: number): readonly Notification[] {
    const list = this.ofCustomer(customerId);
    for (const notification of list) notification.read = true;
    return list;
  }

  remove(customerId: number, id: number): void {
    const list = this.ofCustomer(customerId);
    const remaining = list.filter((one) => one.id !== id);
    if (remaining.length === list.length) throw new Refusal(unknownNotification);
    this.lists.set(customerId, remaining);
  }

  private ofCustomer(customerId: number): Notification[] {
    // The answers of providers depend only on the time, so their notifications are added when the customer looks.
    for (const { at, message, eventId } of this.market.bookings.providerAnswers(customerId)) {
      this.notifyOnce(eventId, customerId, message, at);
    }
    return this.lists.get(customerId) ?? [];
  }
}
