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
  package: number;
  bought: string; // when, relative to the start of the server: "-41d 09:00"
}

const unknownPackageText = [
  'That package is no longer offered.',
  'Ese paquete ya no se ofrece.',
  'هذه الباقة لم تعد متاحة.',
] as const;
const stillActiveText = [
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

  /** Whether the package is active. Providers with an active package come first in search results. */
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

  /** Buys a package. If the last package is still active, the new one starts when the last one ends. */
  buy(customerId: number, packageId: number): void {
    const chosen = packages.find(({ id }) => id === packageId);
    if (!chosen) throw new Refusal(unknownPackageText);
    if (!this.canBuy(customerId)) throw new Refusal(stillActiveText);
    this.save(customerId, chosen, Math.max(this.clock.now(), this.ofCustomer(customerId)?.validTill ?? 0));
  }

  private save(customerId: number, chosen: Package, startsAt: number): void {
    const date = new Date(startsAt);
    date.setDate(date.getDate() + chosen.days);
    this.packagesByCustomer.set(customerId, { package: chosen, startsAt, validTill: date.getTime() });
  }
}
