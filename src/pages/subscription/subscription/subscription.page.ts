import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PrioritySubscriptionInfo, PrioritySubscriptionPackage } from '../../../records/subscription.ts';
import { AppApiService } from '../../../services/app-api.service.ts';
import { AppLanguageValues } from '../../../utility/app-language-values.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';

/** A package on its card, with the state of its button. */
interface Offer extends PrioritySubscriptionPackage {
  buying: Busy;
}

/** The priority packages that can be bought. While the last one runs, a tap says from when on it can be renewed. */
@Component({
  selector: 'app-subscription',
  templateUrl: './subscription.page.html',
  imports: [KIT, SHARED],
})
export class SubscriptionPage {
  private readonly common = inject(CommonUtility);
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly popups = inject(Popups);
  private readonly service = inject(AppApiService);
  protected readonly values = inject(AppVariables);

  protected readonly isDataLoaded = signal(false);
  protected readonly failure = signal<{ reason: unknown } | undefined>(undefined);
  protected readonly subscriptionList = signal<readonly Offer[]>([]);
  private info?: PrioritySubscriptionInfo;

  constructor() {
    void this.getSubscriptionPackages();
  }

  /** A reply without packages leaves those that show. */
  protected async getSubscriptionPackages(): Promise<void> {
    try {
      this.info = await this.common.ask(this.service.getAvailableSubscriptions(), 'r');
      const offers = this.info.SubscriptionList.map((offer) => ({ ...offer, buying: new Busy() }));
      if (offers.length) this.subscriptionList.set(offers);
      this.failure.set(undefined);
    } catch (reason) {
      if (this.subscriptionList().length) this.common.alertFailure(reason);
      else this.failure.set({ reason });
    }
    this.isDataLoaded.set(true);
  }

  protected initPurchaseSubscription({ buying, Id }: Offer): void {
    void buying.run(async () => {
      if (this.info?.BuySubscription) await this.popups.showMessage(this.renewal(this.info));
      else if (!(await this.buy(Id))) return;
      await this.getSubscriptionPackages();
    });
  }

  private async buy(packageId: number): Promise<boolean> {
    try {
      const request = this.service.upgradeSubscriptionPackageTransaction(packageId);
      const { ErrorMesage, ResponseStatus } = await this.common.ask(request, 'a');
      if (!ResponseStatus) this.common.showErrorToast(ErrorMesage);
      return ResponseStatus;
    } catch (failure) {
      this.common.showFailure(failure);
      return false;
    }
  }

  private renewal({ PurchaseDateUtc, ValidTillUtc }: PrioritySubscriptionInfo): string {
    const [ends, renewable] = [ValidTillUtc, PurchaseDateUtc].map((date) => this.written(date));
    return this.common.getLanguageResoureString('package.renewal').replace('{0}', ends).replace('{1}', renewable);
  }

  /** "/Date(1735689600000)/" as the customer writes a day. */
  private written(date: string): string {
    const [, moment] = /\/Date\((-?\d+)/.exec(date) ?? [];
    return new Date(Number(moment)).toLocaleDateString(this.labels.tag, { numberingSystem: 'latn' });
  }

  protected validity({ DaysOfValidity }: Offer): string {
    return this.common.getLanguageResoureString('package.valid').replace('{0}', String(DaysOfValidity));
  }

  protected detail(): void {
    void this.navigation.navigateForward('/subscription-history');
  }
}
