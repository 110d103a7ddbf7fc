/*
 * Loads the customer's subscriptions in pages and leads on to other pages for details, pausing and
 * cancelling; only resuming is done here. The chosen tab and the list work together: the loader
 * reads the tab when the list asks for records, so the tab has to be set before the list restarts.
 * After a resume the list is refreshed, and if the request failed, the fresh list decides whether
 * success or failure is reported.
 */
import { Component, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { pauseCircle } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { SubscriptionCardComponent } from '../../../components/widgets/subscription-card/subscription-card.component.ts';
import type { MealSubscription } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isHandled } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { mealPlansOpener } from '../../../utility/pages/meal-plans.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { resumeConfirmer } from '../resume-question.ts';

addIcons({ pauseCircle });

/** Lists the customer's active or ended subscriptions. The active ones can be paused, resumed or cancelled here. */
@Component({
  selector: 'app-subscription-history',
  templateUrl: './subscription-history.page.html',
  styleUrl: './subscription-history.page.css',
  imports: [IONIC, SHARED, SubscriptionCardComponent],
})
export class SubscriptionHistoryPage {
  /**
   * `resumeConfirmer` calls `inject`, which needs an injection context such as a field
   * initializer, so it can't be called later from a tap handler.
   */
  private readonly confirmResume = resumeConfirmer();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly service = inject(OrderService);
  private readonly values = inject(AppVariables);

  /** "1" for active subscriptions, "0" for ended ones. */
  protected readonly chosenTab = signal('1');
  protected readonly totalCount = signal(0);
  protected readonly resuming = new Busy();
  protected readonly subscriptions = new PagedList((position) => this.getSubscriptionHistory(position), {
    read: ({ CustomerSubscriptions, TotalCount }) => {
      this.totalCount.set(TotalCount);
      return CustomerSubscriptions;
    },
    pageSize: this.values.recordPerPageCount,
  });

  readonly ionViewWillEnter = reloadOnReturn(() => this.subscriptions.refresh());

  protected readonly openMealPlans = mealPlansOpener();

  constructor() {
    void this.subscriptions.restart();
  }

  protected changeActiveInactiveType(type: unknown): void {
    // The tab must change before the restart, or the list would load the records of the old tab.
    // The text conversion matters because the loader compares with "1".
    this.chosenTab.set(String(type));
    void this.subscriptions.restart({ clear: true });
  }

  /**
   * One request can cover several pages: with 10 records per page and a `pageCount` of 3, it asks
   * for 30 rows.
   */
  private getSubscriptionHistory({ page, pageCount }: Position) {
    // In spite of its name, `startRowIndex` contains the number of the page.
    const paging = { startRowIndex: page, maximumRows: pageCount * this.values.recordPerPageCount };
    return this.common.ask(this.service.getSubscriptionHistory(paging, this.chosenTab() === '1'), 'r');
  }

  protected viewDetails(subscription: MealSubscription): void {
    void this.navigation.navigateForward('/subscription-report-details', { state: { subscription } });
  }

  /**
   * The state key has a capital S here but a small one in `viewDetails`; state is read by key, so
   * the two can't be exchanged.
   */
  protected PauseSubscription(Subscription: MealSubscription): void {
    void this.navigation.navigateForward('/vacation-page', { state: { Subscription, CancelSubscription: false } });
  }

  protected async ResumeSubscription({ Id }: MealSubscription): Promise<void> {
    const isSure = await this.confirmResume('subtitle.individual');
    // Checked after the dialog, since time has passed: if the page is no longer in front, even a
    // yes sends nothing.
    if (isSure && this.isInFront()) await this.resuming.run(() => this.CancelVacation(Id));
  }

  /**
   * Ends the break of one subscription and reads the list again, so that its card shows the new
   * state.
   */
  private async CancelVacation(subscriptionId: number): Promise<void> {
    const { common, subscriptions } = this;
    const resumedLabel = 'subscription.vacation.cancelled.successfully';
    try {
      const { r } = await common.ask(this.service.cancelVacation(subscriptionId));
      common.showSuccessToast(r || resumedLabel);
      await subscriptions.refresh();
    } catch (failure) {
      if (isHandled(failure)) return;
      await subscriptions.refresh();
      // The break can have ended nevertheless: on another device, or if only the answer was lost.
      const subscription = subscriptions.items().find(({ Id }) => Id === subscriptionId);
      // Success needs proof from the fresh list. If the reload failed, or the subscription is
      // missing or still paused, the first failure is shown.
      if (subscriptions.hasFailed() || !subscription || subscription.IsPaused) return common.showFailure(failure);
      common.showSuccessToast(subscription.PausedMessage || resumedLabel);
    }
  }

  protected deleteSubscription(orderDetails: MealSubscription): void {
    const state = { orderDetails, IsSubscription: true, PageName: 'subscription-history' };
    void this.navigation.navigateForward('/food-delivery-order-cancellation-modal', { state });
  }
}
