import { msPerMinute } from '../../../src/common/durations.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import support from '../../data/life/support.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';
import type { Customers } from './customers.ts';

export const reasons = support.deleteAccount;
/** So many days a customer can still think better of it. */
export const daysToReconsider = 30;
const minutesPerDay = 24 * 60;

interface Deletion {
  id: number;
  at: number;
  reason: (typeof reasons)[number];
}

const unknownReason = ['Choose one of the reasons.', 'Elige uno de los motivos.', 'اختر أحد الأسباب.'] as const;
const unknownRequest = [
  'That request has already been withdrawn.',
  'Esa solicitud ya se ha retirado.',
  'تم سحب هذا الطلب من قبل.',
] as const;

/** Who wants to leave for good. */
export class Deletions {
  private readonly pending = new Map<number, Deletion>();
  private readonly clock: Clock;
  private readonly customers: Customers;
  private lastId = 0;

  constructor(clock: Clock, customers: Customers) {
    this.clock = clock;
    this.customers = customers;
    for (const person of people.people) {
      const { deletion } = person as { deletion?: { at: string; reason: string } };
      if (deletion) this.request(person.id, deletion.reason, clock.parseMoment(deletion.at));
    }
  }

  of(customerId: number): Deletion | undefined {
    return this.pending.get(customerId);
  }

  /** Asking again changes nothing. */
  request(customerId: number, reasonKey: string, at = this.clock.now()): void {
    const reason = reasons.find(({ key }) => key === reasonKey);
    if (!reason) throw new Refusal(unknownReason);
    if (this.pending.has(customerId)) return;
    const deletion = { id: ++this.lastId, at, reason };
    this.pending.set(customerId, deletion);
    const minutesLeft = daysToReconsider * minutesPerDay - (this.clock.now() - at) / msPerMinute;
    this.clock.schedule(minutesLeft, () => this.carryOut(customerId, deletion));
  }

  withdraw(customerId: number, id: number): void {
    if (this.of(customerId)?.id !== id) throw new Refusal(unknownRequest);
    this.pending.delete(customerId);
  }

  private carryOut(customerId: number, deletion: Deletion): void {
    if (this.of(customerId) !== deletion) return; // thought better of it
    this.pending.delete(customerId);
    this.customers.byId(customerId)!.status = 'deleted';
  }
}
