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

/** A payment that has not become anything by then won't any more. */
const giveUpAfterMs = msPerHour;

/**
 * The last run has ended while an order, a meal plan or a booking was being sent or paid for: a phone ends applications
 * that nobody looks at. Its customer wants to know first of all what has become of it.
 */
export async function reportLastPurchases(application: EnvironmentInjector): Promise<void> {
  const common = application.get(CommonUtility);
  const navigation = application.get(NavController);
  const router = application.get(Router);
  const { url: start } = router;

  const plan = await findLast(application, PlanRecovery);
  if (plan) await navigation.navigateForward('/subscription-success-page', { state: planResultFromId(plan) });

  const BookingId = await findLast(application, BookingRecovery);
  const bookingDetails = JSON.stringify({ ResponseStatus: true, BookingId });
  if (BookingId) await navigation.navigateForward('/service-booking-success', { queryParams: { bookingDetails } });

  const id = await findLast(application, OrderRecovery);
  if (!id) return;
  common.showSuccessToast(orderThanks(common, id));
  if (router.url !== start) return; // the customer has gone on meanwhile
  const state = { id, backButtonFromCheckout: false, backButtonFromOrderList: true };
  await navigation.navigateForward('/food-delivery-order-details', { state });
}

async function findLast(application: EnvironmentInjector, kind: Type<PurchaseRecovery>): Promise<number | undefined> {
  const recovery = createEnvironmentInjector([kind], application).get(kind);
  const { lastSentAt } = recovery;
  // Whoever is quick has sent one in this run before it gets here: the page that sent it tells.
  const start = Date.now() - performance.now();
  if (!lastSentAt || lastSentAt > start) return undefined;
  const id = await recovery.findLastCreated();
  if (id || (id === 0 && Date.now() - lastSentAt > giveUpAfterMs)) recovery.forget();
  return id;
}
