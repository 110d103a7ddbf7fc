import { createEnvironmentInjector, type EnvironmentInjector } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TakenOrder } from '../services/taken-order.ts';
import { CommonUtility } from '../utility/common-utility.ts';

/** A payment that has not become an order by then won't any more. */
const patience = 3_600_000;

/**
 * The last run has ended while an order was being sent or paid for: a phone ends applications that nobody looks at. Its
 * customer wants to know first of all what has become of it.
 */
export async function tellOfLastOrder(application: EnvironmentInjector): Promise<void> {
  const [common, router] = [application.get(CommonUtility), application.get(Router)];
  const { url: start } = router;
  const taken = createEnvironmentInjector([TakenOrder], application).get(TakenOrder);
  const id = await taken.findLast();
  if (id || (id === 0 && Date.now() - common.stored('orderUnderWay')!.at > patience)) taken.end();
  if (!id) return;
  common.showSuccessToast(common.getLanguageResoureString('order.orderplacedSuccess').replace('{0}', String(id)));
  if (router.url !== start) return; // the customer has gone on meanwhile
  const state = { id, backButtonFromCheckout: false, backButtonFromOrderList: true };
  await application.get(NavController).navigateForward('/food-delivery-order-details', { state });
}
