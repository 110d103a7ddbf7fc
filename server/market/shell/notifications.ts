/*
 * Keeps the customers' notifications in memory, starting with those from the demo data. Counting,
 * listing and removing all get their list from `ofCustomer`, which first turns the provider
 * answers that are due into notifications. The ids of reported events are remembered, so reading
 * repeatedly doesn't add the same answer again.
 */
import people from '../../data/life/people.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { sameInAllLanguages, type Texts } from '../../texts.ts';
import type { Market } from '../market.ts';

interface Notification {
  id: number;
  sentAt: number;
  /** Contains HTML. */
  message: Texts;
  read?: boolean;
}

type DemoNotification = Pick<Notification, 'id' | 'read'> & Record<'at' | 'message', string>;

const unknownNotificationText = [
  'That notification is already gone.',
  'Esa notificación ya no está.',
  'لم يعد هذا الإشعار موجودًا.',
] as const;

export class Notifications {
  /** The notifications of each customer, newest first. */
  private readonly listsByCustomer: Map<number, Notification[]>;
  /**
   * An id stays here even if the customer removes its notification; otherwise the next read would
   * bring the notification back.
   */
  private readonly reportedEventIds = new Set<string>();
  private readonly market: Market;

  constructor(market: Market) {
    const { clock } = market;
    this.market = market;
    this.listsByCustomer = new Map(
      people.people.map((person) => {
        const { notifications = [] } = person as { notifications?: DemoNotification[] };
        return [
          person.id,
          notifications
            .map(({ at, message, ...rest }) => ({
              ...rest,
              sentAt: clock.parseMoment(at),
              message: sameInAllLanguages(message),
            }))
            .sort((one, other) => other.sentAt - one.sentAt),
        ];
      }),
    );
  }

  /** `message` contains HTML. */
  notify(customerId: number, message: Texts, sentAt = this.market.clock.now()): void {
    // Ids are unique across customers, not just within one list: ids 3 and 7 give 8, and the 0
    // makes the first id 1 if there are none.
    const id = Math.max(0, ...[...this.listsByCustomer.values()].flat().map((one) => one.id)) + 1;
    const list = [{ id, sentAt, message }, ...(this.listsByCustomer.get(customerId) ?? [])];
    // `sentAt` can lie in the past, so putting the new entry first isn't enough. With equal times
    // it stays in front, as the sort is stable.
    this.listsByCustomer.set(
      customerId,
      list.sort((one, other) => other.sentAt - one.sentAt),
    );
  }

  notifyOnce(eventId: string, customerId: number, message: Texts, sentAt?: number): void {
    if (this.reportedEventIds.has(eventId)) return;
    this.reportedEventIds.add(eventId);
    this.notify(customerId, message, sentAt);
  }

  countUnread(customerId: number): number {
    return this.ofCustomer(customerId).filter(({ read }) => !read).length;
  }

  /**
   * Changes the stored entries themselves, so the returned ones are already marked as read too.
   */
  listAndMarkRead(customerId: number): readonly Notification[] {
    const list = this.ofCustomer(customerId);
    for (const notification of list) notification.read = true;
    return list;
  }

  remove(customerId: number, id: number): void {
    const list = this.ofCustomer(customerId);
    const remaining = list.filter((one) => one.id !== id);
    // Nothing was filtered out, so the id isn't in this customer's list. Another customer's id
    // ends here as well.
    if (remaining.length === list.length) throw new Refusal(unknownNotificationText);
    this.listsByCustomer.set(customerId, remaining);
  }

  private ofCustomer(customerId: number): Notification[] {
    // The providers' answers are planned in advance: no code runs when one comes, so they are looked up here.
    for (const { at, message, eventId } of this.market.bookings.providerAnswers(customerId)) {
      this.notifyOnce(eventId, customerId, message, at);
    }
    return this.listsByCustomer.get(customerId) ?? [];
  }
}
