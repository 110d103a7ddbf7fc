import people from '../../data/life/people.json' with { type: 'json' };

interface Notification {
  id: number;
  /** A moment of the starting data, or a time. */
  at: string | number;
  message: string;
  read?: boolean;
  occasion?: string;
}

/** What the market tells its customers. */
export class Notifications {
  private readonly lists = new Map<number, Notification[]>(
    people.people.map(({ id, notifications }) => [id, structuredClone((notifications ?? []) as Notification[])]),
  );

  /** Tells a customer something, in HTML. What has been told of an occasion is not told again. */
  tellOnce(occasion: string, customerId: number, message: string, at: number): void {
    const list = this.lists.get(customerId) ?? [];
    if (list.some((one) => one.occasion === occasion)) return;
    const id = Math.max(0, ...[...this.lists.values()].flat().map((one) => one.id)) + 1;
    this.lists.set(customerId, [{ id, at, message, occasion }, ...list]);
  }

  unread(customerId: number): number {
    return this.lists.get(customerId)?.filter(({ read }) => !read).length ?? 0;
  }
}
