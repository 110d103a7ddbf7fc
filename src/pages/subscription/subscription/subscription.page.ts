import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { amountText, withAmount } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { NumberPipe } from '../../../components/pipes/number.pipe.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PrioritySubscriptionInfo, PrioritySubscriptionPackage } from '../../../records/subscription.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { withCount } from '../../../utility/texts/with-count.ts';

/** A package, with the state of its "buy" button. */
interface Offer extends PrioritySubscriptionPackage {
  buying: Busy;
}

/**
 * Sells packages to providers. A package puts the provider first in the search. While a package is valid, a tap on
 * "buy" only opens a message that says from which day the next package can be bought.
 */
@Component({
  selector: 'app-subscription',
  templateUrl: './subscription.page.html',
  imports: [IONIC, SHARED],
  providers: [DayPipe, NumberPipe],
})
export class SubscriptionPage {
  private readonly common = inject(CommonUtility);
  private readonly day = inject(DayPipe);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly number = inject(NumberPipe);
  private readonly popups = inject(Popups);
  private readonly service = inject(AppApiService);
  private readonly values = inject(AppVariables);

  protected readonly loading = new Loading();
  protected readonly subscriptionList = signal<readonly Offer[]>([]);
  /** The server's reply: the packages that can be bought, and the dates of the provider's current package. */
  private packageInfo?: PrioritySubscriptionInfo;

  readonly ionViewWillEnter = reloadOnReturn(() => this.getSubscriptionPackages());

  constructor() {
    void this.getSubscriptionPackages();
  }

  /** Loads the packages. If the reply has none, the old ones stay. A "buy" button that is busy stays busy. */
  protected getSubscriptionPackages(): Promise<void> {
    return this.loading.refresh(async () => {
      this.packageInfo = await this.common.ask(this.service.getAvailableSubscriptions(), 'r');
      const offers = (this.packageInfo?.SubscriptionList ?? []).map((offer) => {
        const shownOffer = this.subscriptionList().find(({ Id }) => Id === offer.Id);
        return { ...offer, buying: shownOffer?.buying ?? new Busy() };
      });
      if (offers.length) this.subscriptionList.set(offers);
    });
  }

  protected initPurchaseSubscription(offer: Offer): void {
    void offer.buying.run(async () => {
      if (this.packageInfo?.BuySubscription) {
        await this.popups.showMessage(this.renewalText(this.packageInfo));
        return this.getSubscriptionPackages();
      }
      if (!(await this.confirmPurchase(offer))) return;
      const isBought = await this.buy(offer.Id);
      await this.getSubscriptionPackages(); // loads the dates of the new package
      const end = this.packageInfo?.ValidTillUtc;
      if (isBought && end && this.isInFront()) {
        const text = this.common.getLanguageResoureString('package.bought');
        await this.popups.showMessage(text.replace('{0}', this.day.transform(end)));
      }
    });
  }

  /**
   * Asks whether the customer wants to buy the package for its price. The price isn't part of the order, so the packages
   * are loaded again after the answer: if this one has changed meanwhile, the question is asked again.
   */
  private async confirmPurchase(offer: Offer): Promise<boolean> {
    if (!(await this.askAboutPurchase(offer)) || !this.isInFront()) return false;
    await this.getSubscriptionPackages();
    const current = this.subscriptionList().find(({ Id }) => Id === offer.Id) ?? offer;
    const isUnchanged = current.Amount === offer.Amount && current.DaysOfValidity === offer.DaysOfValidity;
    return this.isInFront() && (isUnchanged || this.confirmPurchase(current));
  }

  private async askAboutPurchase(offer: Offer): Promise<boolean> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const question = text('package.question').replace('{0}', () => offer.Name);
    const answer = await this.dialogs.ask({
      header: withAmount(question, this.price(offer)),
      message: this.validity(offer),
      buttons: [
        { text: text('Cancel'), role: 'cancel', cssClass: 'secondary' },
        { text: text('comman.buynow'), role: 'buy' },
      ],
    });
    return answer === 'buy';
  }

  private async buy(packageId: number): Promise<boolean> {
    try {
      const outcome = await this.common.ask(this.service.upgradeSubscriptionPackageTransaction(packageId), 'a');
      if (outcome && !outcome.ResponseStatus) throw outcome.ErrorMesage;
      return true;
    } catch (failure) {
      this.common.showFailure(failure);
      return false;
    }
  }

  private renewalText({ PurchaseDateUtc, ValidTillUtc }: PrioritySubscriptionInfo): string {
    const [ends, renewable] = [ValidTillUtc, PurchaseDateUtc].map((date) => this.day.transform(date));
    return this.common.getLanguageResoureString('package.renewal').replace('{0}', ends).replace('{1}', renewable);
  }

  protected price({ Amount }: Offer): string {
    return amountText(this.number.transform(Amount, '1.2-2'), this.values.currencySymbol);
  }

  protected validity({ DaysOfValidity }: Offer): string {
    return withCount(this.common.getLanguageResoureString('package.valid'), DaysOfValidity);
  }

  protected detail(): void {
    void this.navigation.navigateForward('/subscription-history');
  }
}
