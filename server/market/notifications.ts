/*
 * Holds a separate copy of the demo notifications for each customer.
 */
import people from '../data/life/people.json' with { type: 'json' };

interface Notification {
  id: number;
  at: string;
  message: string;
  read?: boolean;
}

/** What the market tells its customers. */
export class Notifications {
  private readonly lists = new Map<number, Notification[]>(
    people.people.map(({ id, notifications }) => [id, structuredClone(notifications as Notification[])]),
  );

  unread(customerId: number): number {
    // An entry without a read flag counts as unread, and an unknown customer has 0.
    return this.lists.get(customerId)?.filter(({ read }) => !read).length ?? 0;
  }
}
