import { msPerDay } from '../../../src/common/durations.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { packages } from '../../data/subscriptions.ts';
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';

export type Package = (typeof packages)[number];

export interface BoughtPackage {
  package: Package;
  boughtAt: number;
  validTill: number;
}

interface DemoPackage {
  package: number;
  bought: string;
}

const unknownPackage = [
  'That package is no longer offered.',
  'Ese paquete ya no se ofrece.',
  'هذه الباقة لم تعد متاحة.',
] as const;
const stillActive = [
  'Your package still runs. You can renew it shortly before it ends.',
  'Tu paquete sigue activo. Podrás renovarlo poco antes de que termine.',
  'باقتك ما زالت سارية. يمكنك تجديدها قبل انتهائها بقليل.',
] as const;

const renewableBeforeEndMs = 7 * msPerDay;

export class Packages {
  private readonly bought = new Map<number, BoughtPackage>();
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
    for (const person of people.people) {
      const { package: start } = person as { package?: DemoPackage };
      const found = packages.find(({ id }) => id === start?.package);
      if (start && found) this.save(person.id, found, clock.parseMoment(start.bought));
    }
  }

  /** The customer's last package, even if it has ended. */
  ofCustomer(customerId: number): BoughtPackage | undefined {
    return this.bought.get(customerId);
  }

  /** Whether the customer has an active package, which puts a provider first in search results. */
  isActive(customerId: number): boolean {
    const last = this.ofCustomer(customerId);
    return !!last && last.validTill > this.clock.now();
  }

  renewableFrom({ validTill }: BoughtPackage): number {
    return validTill - renewableBeforeEndMs;
  }

  canBuy(customerId: number): boolean {
    const last = this.ofCustomer(customerId);
    return !last || this.clock.now() >= this.renewableFrom(last);
  }

  /** Buys a package. If the last one is still active, the new one starts when that ends. */
  buy(customerId: number, packageId: number): void {
    const chosen = packages.find(({ id }) => id === packageId);
    if (!chosen) throw new Refusal(unknownPackage);
    if (!this.canBuy(customerId)) throw new Refusal(stillActive);
    this.save(customerId, chosen, Math.max(this.clock.now(), this.ofCustomer(customerId)?.validTill ?? 0));
  }

  private save(customerId: number, chosen: Package, boughtAt: number): void {
    const end = new Date(boughtAt);
    end.setDate(end.getDate() + chosen.days);
    this.bought.set(customerId, { package: chosen, boughtAt, validTill: end.getTime() });
  }
}
