import { msPerDay } from '../../../src/common/durations.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { packages } from '../../data/subscriptions.ts';
import { Refusal } from '../../refusal.ts';
import type { Clock } from '../clock.ts';

export type Package = (typeof packages)[number];

export interface BoughtPackage {
  package: Package;
  startsAt: number;
  validTill: number;
}

interface DemoPackage {
  package: number; // its id
  bought: string; // when: "-41d 09:00" is 09:00, 41 days before the server started
}

const unknownPackageText = [
  'That package is no longer offered.',
  'Ese paquete ya no se ofrece.',
  'هذه الباقة لم تعد متاحة.',
] as const;
const tooEarlyToRenewText = [
  'Your package still runs. You can renew it shortly before it ends.',
  'Tu paquete sigue activo. Podrás renovarlo poco antes de que termine.',
  'باقتك ما زالت سارية. يمكنك تجديدها قبل انتهائها بقليل.',
] as const;

const renewableBeforeEndMs = 7 * msPerDay;

export class PriorityPackages {
  private readonly packagesByCustomer = new Map<number, BoughtPackage>();
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
    for (const person of people.people) {
      const { package: demoPackage } = person as { package?: DemoPackage };
      const found = packages.find(({ id }) => id === demoPackage?.package);
      if (demoPackage && found) this.save(person.id, found, clock.parseMoment(demoPackage.bought));
    }
  }

  /** The customer's last package, even if it has ended. */
  ofCustomer(customerId: number): BoughtPackage | undefined {
    return this.packagesByCustomer.get(customerId);
  }

  /** Whether the provider with this customer account has an active package, and so comes first in search results. */
  isActive(customerId: number): boolean {
    const lastPackage = this.ofCustomer(customerId);
    return !!lastPackage && lastPackage.validTill > this.clock.now();
  }

  renewableFrom({ validTill }: BoughtPackage): number {
    return validTill - renewableBeforeEndMs;
  }

  canBuy(customerId: number): boolean {
    const lastPackage = this.ofCustomer(customerId);
    return !lastPackage || this.clock.now() >= this.renewableFrom(lastPackage);
  }

  /** Buys a package. If the old one ends within a week, the new one starts after it. */
  buy(customerId: number, packageId: number): void {
    const chosen = packages.find(({ id }) => id === packageId);
    if (!chosen) throw new Refusal(unknownPackageText);
    if (!this.canBuy(customerId)) throw new Refusal(tooEarlyToRenewText);
    this.save(customerId, chosen, Math.max(this.clock.now(), this.ofCustomer(customerId)?.validTill ?? 0));
  }

  private save(customerId: number, chosen: Package, startsAt: number): void {
    const date = new Date(startsAt);
    date.setDate(date.getDate() + chosen.days);
    this.packagesByCustomer.set(customerId, { package: chosen, startsAt, validTill: date.getTime() });
  }
}
