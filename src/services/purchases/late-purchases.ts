import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, fromEvent, race, timer } from 'rxjs';
import { isRunning } from '../../platform/running-elsewhere.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import type { SentPurchase } from '../../utility/store/stored.ts';
import { SentPurchases } from './sent-purchases.ts';

const firstPauseMs = 2000;
const maxPauseMs = 60_000;

/** Opens the result of a purchase on the page that has sent it. Returns false if that page shows something else now. */
export type ShowResult = (id: number) => Promise<boolean>;

export const runningName = ({ at, kind }: SentPurchase) => `purchase ${kind} ${at}`;

/** The page with the details of each kind of purchase, and the navigation state that it needs. */
const detailPages: Record<SentPurchase['kind'], (id: number) => [path: string, state: object]> = {
  booking: (OrderNo) => [
    '/service-booking-history-details',
    { bookingServiceDetails: JSON.stringify({ OrderNo }), isNewBookingPage: false, showback: false },
  ],
  food: (id) => ['/food-delivery-order-details', { id, backButtonFromCheckout: false, backButtonFromOrderList: true }],
  goods: (id) => ['/food-delivery-order-details', { id, backButtonFromCheckout: false, backButtonFromOrderList: true }],
  plan: () => ['/subscription-history', {}],
};

/** Tells customers about purchases that were made, although their answer was lost. */
@Service()
export class LatePurchases {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly sent = inject(SentPurchases);
  private readonly beingTold = new Set<number>();
  private readonly watched = new Map<number, ShowResult | undefined>();

  /** Call this when the application starts: it can have been closed before an answer came. */
  watchAll(): void {
    for (const purchase of this.sent.all) void this.watch(purchase);
  }

  /**
   * Looks for a purchase until it is found, again and again, and at once when the connection is back. `showResult` is
   * asked first to show it; otherwise the customer reads its name and price.
   */
  async watch(purchase: SentPurchase, showResult?: ShowResult): Promise<void> {
    const isWatched = this.watched.has(purchase.at);
    this.watched.set(purchase.at, showResult);
    if (isWatched) return;
    const isUnknown = () => this.sent.all.some(({ at }) => at === purchase.at);
    for (let pauseMs = firstPauseMs; isUnknown(); pauseMs = Math.min(1.3 * pauseMs, maxPauseMs)) {
      const id = (await isRunning(runningName(purchase))) ? 0 : await this.sent.find(purchase);
      if (id && isUnknown()) await this.tell(purchase, id);
      else await firstValueFrom(race(timer(pauseMs), fromEvent(window, 'online')));
    }
    this.watched.delete(purchase.at);
  }

  /** Tells the customer that a purchase was made, and forgets it when they have read that. */
  async tell(purchase: SentPurchase, id: number): Promise<void> {
    if (this.beingTold.has(purchase.at)) return;
    this.beingTold.add(purchase.at);
    const isShown = await this.watched.get(purchase.at)?.(id);
    const isWanted = !isShown && (await this.askWhetherToShow(purchase));
    this.sent.forget(purchase, id);
    this.beingTold.delete(purchase.at);
    if (!isWanted) return;
    const [path, state] = detailPages[purchase.kind](id);
    await this.navigation.navigateForward(path, { state });
  }

  private async askWhetherToShow({ name, price }: SentPurchase): Promise<boolean> {
    const { common } = this;
    const text = (key: string) => common.getLanguageResoureString(key);
    const answer = await this.dialogs.ask(
      {
        message: text('purchase.made')
          .replace('{0}', () => name)
          .replace('{1}', () => price),
        backdropDismiss: false,
        buttons: [
          { text: text('Common.OK'), role: 'cancel' },
          { text: text('purchase.view'), role: 'view' },
        ],
      },
      true,
    );
    return answer === 'view';
  }
}
