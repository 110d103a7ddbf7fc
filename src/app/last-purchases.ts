import { msPerHour } from '../common/durations.ts';
import { createEnvironmentInjector, type EnvironmentInjector, type Type } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { planResultFromId } from '../pages/subscription/plan-result.ts';
import { BookingRecovery } from '../services/cart/booking-recovery.ts';
import { OrderRecovery } from '../services/cart/order-recovery.ts';
import { PlanRecovery } from '../services/cart/plan-recovery.ts';
import type { PurchaseRecovery } from '../services/cart/purchase-recovery.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { orderThanks } from '../utility/texts/order-thanks.ts';

/** If the server still has no purchase this long after its request was sent, the application stops looking for it. */
const giveUpAfterMs = msPerHour;

/**
 * Shows the result of purchases that were still being sent or paid for when the application was closed. Phones close
 * applications in the background, for example during a payment.
 */
export async function reportLastPurchases(injector: EnvironmentInjector): Promise<void> {
  const common = injector.get(CommonUtility);
  const navigation = injector.get(NavController);
  const router = injector.get(Router);
  const { url: startUrl } = router;

  const planId = await findLastPurchaseId(injector, PlanRecovery);
  if (planId) await navigation.navigateForward('/subscription-success-page', { state: planResultFromId(planId) });

  const BookingId = await findLastPurchaseId(injector, BookingRecovery);
  const bookingDetails = JSON.stringify({ ResponseStatus: true, BookingId });
  if (BookingId) await navigation.navigateForward('/service-booking-success', { queryParams: { bookingDetails } });

  const id = await findLastPurchaseId(injector, OrderRecovery);
  if (!id) return;
  common.showSuccessToast(orderThanks(common, id));
  if (router.url !== startUrl) return; // the customer or one of the results above has opened another page
  const state = { id, backButtonFromCheckout: false, backButtonFromOrderList: true };
  await navigation.navigateForward('/food-delivery-order-details', { state });
}

async function findLastPurchaseId(
  injector: EnvironmentInjector,
  recoveryClass: Type<PurchaseRecovery>,
): Promise<number | undefined> {
  const recovery = createEnvironmentInjector([recoveryClass], injector).get(recoveryClass);
  const { lastSentAt } = recovery;
  // A purchase sent since the application started is not reported here, because the page that sent it shows the result.
  const startedAt = Date.now() - performance.now();
  if (!lastSentAt || lastSentAt > startedAt) return undefined;
  const id = await recovery.findEarlierPurchaseId(); // 0 if the server has no purchase, undefined if that is unknown
  if (id || (id === 0 && Date.now() - lastSentAt > giveUpAfterMs)) recovery.forget();
  return id;
}
