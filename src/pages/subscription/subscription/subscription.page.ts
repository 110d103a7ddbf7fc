import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PrioritySubscriptionInfo, PrioritySubscriptionPackage } from '../../../records/subscription.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { whenUncovered } from '../../../utility/pages/when-uncovered.ts';
import { counted } from '../../../utility/texts/counted.ts';

/** A package on its card, with the state of its button. */
interface Offer extends PrioritySubscriptionPackage {
  buying: Busy;
}

/** The priority packages that can be bought. While the last one runs, a tap says from when on it can be renewed. */
@Component({
  selector: 'app-subscription',
  templateUrl: './subscription.page.html',
  imports: [KIT, SHARED],
  providers: [DayPipe],
})
export class SubscriptionPage {
  private readonly common = inject(CommonUtility);
  private readonly day = inject(DayPipe);
  private readonly navigation = inject(NavController);
  private readonly popups = inject(Popups);
  private readonly service = inject(AppApiService);

  protected readonly loading = new Loading();
  protected readonly subscriptionList = signal<readonly Offer[]>([]);
  /** Undefined where the server says nothing of it: then any can be bought. */
  private info?: PrioritySubscriptionInfo;

  readonly ionViewWillEnter = whenUncovered(() => this.getSubscriptionPackages());

  constructor() {
    void this.getSubscriptionPackages();
  }

  /** A reply without packages leaves those that show; one that is being bought stays so. */
  protected getSubscriptionPackages(): Promise<void> {
    return this.loading.refresh(async () => {
      this.info = await this.common.ask(this.service.getAvailableSubscriptions(), 'r');
      const offers = (this.info?.SubscriptionList ?? []).map((offer) => {
        const shown = this.subscriptionList().find(({ Id }) => Id === offer.Id);
        return { ...offer, buying: shown?.buying ?? new Busy() };
      });
      if (offers.length) this.subscriptionList.set(offers);
    });
  }

  protected initPurchaseSubscription({ buying, Id }: Offer): void {
    void buying.run(async () => {
      if (this.info?.BuySubscription) await this.popups.showMessage(this.renewal(this.info));
      else await this.buy(Id);
      await this.getSubscriptionPackages(); // tells what has become of it, also after a lost answer
    });
  }

  private async buy(packageId: number): Promise<void> {
    try {
      const outcome = await this.common.ask(this.service.upgradeSubscriptionPackageTransaction(packageId), 'a');
      if (outcome && !outcome.ResponseStatus) throw outcome.ErrorMesage;
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }

  private renewal({ PurchaseDateUtc, ValidTillUtc }: PrioritySubscriptionInfo): string {
    const [ends, renewable] = [ValidTillUtc, PurchaseDateUtc].map((date) => this.day.transform(date));
    return this.common.getLanguageResoureString('package.renewal').replace('{0}', ends).replace('{1}', renewable);
  }

  protected validity({ DaysOfValidity }: Offer): string {
    return counted(this.common.getLanguageResoureString('package.valid'), DaysOfValidity);
  }

  protected detail(): void {
    void this.navigation.navigateForward('/subscription-history');
  }
}
