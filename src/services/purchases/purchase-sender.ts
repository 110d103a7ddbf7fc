import { Injectable, inject } from '@angular/core';
import { isRunning, runNamed } from '../../platform/running-elsewhere.ts';
import { hasReason, isConnectionError, isHandled } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { wait } from '../../utility/pages/load-code.ts';
import { LOAD_PAGE_CODE } from '../../utility/pages/page-code.ts';
import type { SentPurchase } from '../../utility/store/stored.ts';
import { ThemeService } from '../start/theme.service.ts';
import { LatePurchases } from './late-purchases.ts';
import { SentPurchases, runningName, type Purchase } from './sent-purchases.ts';

/** For each kind of purchase, the page with the result, and those that it opens by itself. */
const resultPages: Record<SentPurchase['kind'], string[]> = {
  booking: ['service-booking-success'],
  food: ['food-delivery-order-details', 'food-delivery-order-list'],
  goods: ['order-success', 'app', 'food-delivery-order-list'],
  plan: ['subscription-success-page'],
};

/** After a lost answer, the page looks for the purchase after each of these pauses. */
const lookPausesMs = [0, 2000, 3000];

/**
 * The id of a purchase; 0 if nothing was bought, and undefined if the customer has closed the bank's page, so that this
 * isn't known. "paid" means that the bank has confirmed the payment, but not said the id.
 */
export type PurchaseId = number | 'paid' | undefined;

/** What a checkout page does to buy. */
export interface PurchaseSteps {
  /** Returns what the page shows now. */
  describe: () => Purchase;
  /** False if the customer has left the page, or if it shows something else than at the tap. */
  isWanted: () => boolean;
  /** Sends the request, and lets the customer pay if that is necessary. */
  buy: () => Promise<PurchaseId>;
  /** Opens the page with the result. */
  show: (id: number) => Promise<void>;
}

/**
 * Buys something once, and makes sure that the customer learns what became of it. Each checkout page has its own
 * instance.
 */
@Injectable()
export class PurchaseSender {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly late = inject(LatePurchases);
  private readonly loadPageCode = inject(LOAD_PAGE_CODE);
  private readonly sent = inject(SentPurchases);
  private readonly themes = inject(ThemeService);

  /** Call this when the checkout opens: it loads the code of the pages with the result, for which `send` waits. */
  prepare(kind: SentPurchase['kind']): void {
    new Image().src = this.themes.GetImage('verified-bro') ?? ''; // the picture of `ThanksComponent`
    this.loadResultPages(kind).catch(() => undefined); // `send` tries again
  }

  private async loadResultPages(kind: SentPurchase['kind']): Promise<void> {
    await Promise.all(resultPages[kind].map(this.loadPageCode));
  }

  /** Throws the failure if the server has refused the purchase, or if it wasn't sent. */
  async send(steps: PurchaseSteps): Promise<void> {
    const purchase = steps.describe();
    // Without this code, the customer could not read that the purchase was made.
    await this.loadResultPages(purchase.kind);
    if ((await this.showEarlier(purchase)) || !steps.isWanted()) return;
    const earlier = this.sent.findSame(purchase);
    const sent = earlier ?? (await this.sent.remember(purchase));
    if (!steps.isWanted()) {
      if (!earlier) this.sent.forget(sent); // nothing was sent
      return;
    }
    let outcome: Outcome = {};
    await runNamed(runningName(sent), async () => {
      outcome = await this.buy(steps, sent);
      if (outcome.id) await steps.show(outcome.id);
      if (outcome.isCertain) this.sent.forget(sent, outcome.id);
    });
    const { failure, id, isCertain } = outcome;
    if (isCertain && failure) throw failure.reason;
    if (isCertain) return;
    if (id === undefined) this.showUnknown(sent);
    else this.sent.markAsMissing(sent); // the customer has closed the bank's page, or reads that this has failed
    if (id === 0 && failure) this.common.showFailure(failure.reason);
    // A slow server can still make the purchase, or a bank can still confirm the payment.
    void this.late.watch(sent, (lateId) => this.showHere(lateId, sent, steps));
  }

  private async buy({ buy }: PurchaseSteps, sent: SentPurchase): Promise<Outcome> {
    let failure: Outcome['failure'];
    let isPaid = false;
    try {
      const id = await buy();
      if (typeof id === 'number') return { id, isCertain: true };
      isPaid = id === 'paid';
    } catch (reason) {
      failure = { reason };
      if (isHandled(reason) || hasReason(reason)) return { failure, isCertain: true };
    }
    let id: number | undefined;
    for (const pauseMs of lookPausesMs) {
      await wait(pauseMs);
      id = await this.sent.find(sent);
      if (id || (id === 0 && !isConnectionError(failure?.reason))) break;
    }
    return { id: isPaid ? id || undefined : id, failure: id ? undefined : failure, isCertain: !!id };
  }

  /**
   * Looks for purchases of the same kind whose answer was lost. If one was made, the customer reads that first. Returns
   * true if nothing else may be sent now.
   */
  private async showEarlier({ kind, terms }: Purchase): Promise<boolean> {
    for (const earlier of this.sent.all) {
      if (earlier.kind !== kind) continue;
      const isSame = earlier.terms === terms && !!earlier.before;
      const isBeingSent = await isRunning(runningName(earlier));
      const id = isBeingSent ? undefined : await this.sent.find(earlier);
      if (id) await this.late.tell(earlier, id);
      else if (id === undefined && isSame) this.showUnknown(earlier);
      else continue;
      return true;
    }
    return false;
  }

  /** Opens the result if the page is still in front, and still shows what was sent. */
  private async showHere(id: number, { terms }: SentPurchase, { describe, show }: PurchaseSteps): Promise<boolean> {
    if (!this.isInFront() || describe().terms !== terms) return false;
    await show(id);
    return true;
  }

  private showUnknown(sent: SentPurchase): void {
    const canBeFound = !!sent.before;
    if (!canBeFound) this.sent.forget(sent);
    this.common.showWarningToast(
      this.common.getLanguageResoureString(canBeFound ? 'purchase.unknown' : 'sent.unanswered'),
    );
  }
}

interface Outcome {
  /** The id of the purchase: 0 if none is found, undefined if that is unknown. */
  id?: number;
  failure?: { reason: unknown };
  /** True if it is certain whether something was bought. */
  isCertain?: boolean;
}
