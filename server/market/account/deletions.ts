/*
 * Keeps at most one pending deletion for each customer and marks the account as deleted once the
 * time to reconsider has passed. Requests from the people data and new ones both go through the
 * same method, which stores the request and schedules the deletion. Withdrawing only removes the
 * stored request. The scheduled call still runs later and finds out for itself that there is
 * nothing left to do.
 */
import { msPerMinute } from '../../../src/common/durations.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import support from '../../data/life/support.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';
import type { Customers } from './customers.ts';

export const deletionReasons = support.deleteAccount;
/** For this many days, a customer can withdraw the request to delete the account. Then the account is deleted. */
export const daysToReconsider = 30;
const minutesPerDay = 24 * 60;

interface Deletion {
  id: number;
  requestedAt: number;
  reason: (typeof deletionReasons)[number];
}

const unknownReasonText = ['Choose one of the reasons.', 'Elige uno de los motivos.', 'اختر أحد الأسباب.'] as const;
const unknownRequestText = [
  'That request has already been withdrawn.',
  'Esa solicitud ya se ha retirado.',
  'تم سحب هذا الطلب من قبل.',
] as const;

export class AccountDeletions {
  private readonly pending = new Map<number, Deletion>();
  private readonly clock: Clock;
  private readonly customers: Customers;
  private lastId = 0;

  constructor(clock: Clock, customers: Customers) {
    this.clock = clock;
    this.customers = customers;
    // The clock and the customers have to be assigned before this loop, because request uses the
    // clock at once.
    for (const person of people.people) {
      const { deletion } = person as { deletion?: { at: string; reason: string } };
      if (deletion) this.request(person.id, deletion.reason, clock.parseMoment(deletion.at));
    }
  }

  ofCustomer(customerId: number): Deletion | undefined {
    return this.pending.get(customerId);
  }

  /** Requests the deletion of an account. A second request changes nothing. */
  request(customerId: number, reasonKey: string, requestedAt = this.clock.now()): void {
    const reason = deletionReasons.find(({ key }) => key === reasonKey);
    if (!reason) throw new Refusal(unknownReasonText);
    // The first request keeps its id, reason and time, so asking again doesn't prolong the wait.
    if (this.pending.has(customerId)) return;
    const deletion = { id: ++this.lastId, requestedAt, reason };
    this.pending.set(customerId, deletion);
    // Counts from the moment of the request, not from now. A request made 10 days ago has 43200 -
    // 14400 = 28800 minutes left.
    const minutesLeft = daysToReconsider * minutesPerDay - (this.clock.now() - requestedAt) / msPerMinute;
    this.clock.schedule(minutesLeft, () => this.deleteAccount(customerId, deletion));
  }

  withdraw(customerId: number, requestId: number): void {
    // Without a pending request the id is undefined, so this refuses too. The id of an earlier,
    // withdrawn request doesn't match a newer one.
    if (this.ofCustomer(customerId)?.id !== requestId) throw new Refusal(unknownRequestText);
    this.pending.delete(customerId);
  }

  private deleteAccount(customerId: number, deletion: Deletion): void {
    // Compares the objects, not just whether a request exists. If the customer withdraws and asks
    // again, the first scheduled call finds another object and leaves the new request its full
    // time.
    if (this.ofCustomer(customerId) !== deletion) return; // the customer has withdrawn the request
    this.pending.delete(customerId);
    this.customers.byId(customerId)!.status = 'deleted';
  }
}
