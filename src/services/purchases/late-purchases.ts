import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Subject, firstValueFrom, fromEvent, race, timer } from 'rxjs';
import { isRunning, runNamed } from '../../platform/running-elsewhere.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import type { SentPurchase } from '../../utility/store/stored.ts';
import { Carts } from '../cart/carts.ts';
import { SentPurchases, runningName } from './sent-purchases.ts';

const firstPauseMs = 2000;
const maxPauseMs = 60_000;
/** If the server's lists don't have a purchase for this long, it wasn't made. */
const missingMs = 15_000;

const tellingName = ({ at }: SentPurchase) => `news of purchase ${at}`;

/** Opens the result of a purchase on the page that has sent it. Returns false if that page shows something else now. */
export type ShowResult = (id: number) => Promise<boolean>;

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
  private readonly carts = inject(Carts);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly sent = inject(SentPurchases);
  /** Emits the kind of a purchase whose answer was lost, as soon as it is known that it was made. */
  readonly made = new Subject<SentPurchase['kind']>();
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
    const find = () => this.sent.all.find(({ at }) => at === purchase.at);
    let missingSince: number | undefined;
    for (let pauseMs = firstPauseMs; find(); pauseMs = Math.min(1.3 * pauseMs, maxPauseMs)) {
      const isBusy = (await isRunning(runningName(purchase))) || (await isRunning(tellingName(purchase)));
      const id = isBusy ? undefined : await this.sent.find(purchase);
      if (id && find()) await this.tell(purchase, id);
      else await firstValueFrom(race(timer(pauseMs), fromEvent(window, 'online')));
      if (id === 0) missingSince ??= Date.now();
      const isMissing = missingSince && Date.now() - missingSince >= missingMs;
      if (!isMissing || (find()?.isMissing ?? true)) continue;
      this.sent.markAsMissing(purchase);
      this.common.showWarningToast(this.text('purchase.missing', purchase));
    }
    this.watched.delete(purchase.at);
  }

  /** Tells the customer that a purchase was made, and forgets it when they have read that. */
  async tell(purchase: SentPurchase, id: number): Promise<void> {
    const name = tellingName(purchase);
    if (await isRunning(name)) return; // in another tab, or on this page
    let isWanted = false;
    await runNamed(name, async () => {
      const isShown = await this.watched.get(purchase.at)?.(id);
      this.made.next(purchase.kind);
      void this.carts.food.refresh();
      void this.carts.goods.refresh();
      isWanted = !isShown && (await this.askWhetherToShow(purchase));
      this.sent.forget(purchase, id);
    });
    if (!isWanted) return;
    const [path, state] = detailPages[purchase.kind](id);
    await this.navigation.navigateForward(path, { state });
  }

  private text(key: string, { name, price }: SentPurchase): string {
    const text = this.common.getLanguageResoureString(key);
    return text.replace('{0}', () => name).replace('{1}', () => price);
  }

  private async askWhetherToShow(purchase: SentPurchase): Promise<boolean> {
    const buttons = [
      { text: this.text('Common.OK', purchase), role: 'cancel' },
      { text: this.text('purchase.view', purchase), role: 'view' },
    ];
    const message = this.text('purchase.made', purchase);
    return (await this.dialogs.ask({ message, backdropDismiss: false, buttons }, true)) === 'view';
  }
}
