/*
 * Shows one subscription that arrives in the navigation state, with its price rows and its
 * delivery dates in a sheet. The signals all derive from that state, so another subscription in it
 * updates the whole page. If there is none, the constructor sends the customer to the subscription
 * history.
 */
import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { informationCircleOutline, locationOutline } from 'ionicons/icons';
import { OrderStatus, SubscriptionScheduleType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import type { MealSubscription } from '../../../records/subscription.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { DeliveryDatesComponent } from '../delivery-dates.component.ts';
import { costsMoney, subscriptionSummary } from './subscription-summary.ts';

addIcons({ informationCircleOutline, locationOutline });

/** Shows the details of a subscription. They come from the list of subscriptions, so nothing is loaded here. */
@Component({
  selector: 'app-subscription-report-details',
  templateUrl: './subscription-report-details.page.html',
  imports: [IONIC, SHARED, OrderSummaryComponent],
})
export class SubscriptionReportDetailsPage {
  private readonly dialogs = inject(Dialogs);

  private readonly state = navigationState<{ subscription: MealSubscription }>();
  protected readonly subscription = computed(() => this.state()?.subscription);
  /**
   * The `!` holds only if there is a subscription. A computed signal runs when it is first read,
   * so the template has to check `subscription` before it reads this.
   */
  protected readonly summary = computed(() => subscriptionSummary(this.subscription()!));
  /**
   * A template reaches only members of its class, so imported functions such as this one and
   * `costsMoney` need a field.
   */
  protected readonly tagLabel = (tag: string) => toTagLabel(tag);
  protected readonly costsMoney = costsMoney;

  constructor() {
    // Gets the signal itself and not its value, so the helper can decide when to read it.
    redirectIfMissing(this.subscription, '/subscription-history');
  }

  protected isCancelledOrRejected({ StatusId }: MealSubscription): boolean {
    return StatusId === OrderStatus.Cancelled || StatusId === OrderStatus.Rejected;
  }

  protected isMonthly({ SubscriptionScheduleTypeId }: MealSubscription): boolean {
    return SubscriptionScheduleTypeId === SubscriptionScheduleType.Monthly;
  }

  protected showDeliveryDates(dates: string[]): void {
    // The sheet opens at full height. Breakpoint 0 lets the customer close it by swiping it down.
    void this.dialogs.open(DeliveryDatesComponent, { dates }, { breakpoints: [0, 1], initialBreakpoint: 1 });
  }
}
