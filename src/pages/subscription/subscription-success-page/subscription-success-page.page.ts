import { Component, computed, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ThanksComponent } from '../../../components/widgets/thanks/thanks.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import type { PlanResult } from '../plan-result.ts';

addIcons({ arrowForward });

const notificationDelayMs = 500;
const subscriptionsPath = `/subscription-history;isBackButton=${isOnDevice()}`;

@Component({
  selector: 'app-subscription-success-page',
  templateUrl: './subscription-success-page.page.html',
  imports: [IONIC, SHARED, ThanksComponent],
})
export class SubscriptionSuccessPagePage {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  private readonly stack = inject(Stack);

  protected readonly result = navigationState<PlanResult>();
  protected readonly isOnDevice = isOnDevice();

  /**
   * The success message. If the payment is pending, it says so: "… starts on Jan 4, 2027 (once your payment has gone
   * through)."
   */
  protected readonly successNote = computed(() => {
    const { paymentStatus, successNote = '' } = this.result() ?? {};
    if (!successNote || paymentStatus) return successNote;
    return successNote.replace(/\.?$/, () => `${this.common.getLanguageResoureString('subject.to.payment')}.`);
  });

  constructor() {
    const { id, status } = this.result() ?? {};
    redirectIfMissing(this.result, subscriptionsPath);
    if (status) setTimeout(() => this.NewSubscriptionNotification(Number(id)), notificationDelayMs);
  }

  private NewSubscriptionNotification(id: number): void {
    this.orderService.NewSubscriptionNotification(id).subscribe({ error: () => undefined });
  }

  protected redirectToPage(): void {
    void this.stack.replacePage(subscriptionsPath);
  }
}
