import { Location } from '@angular/common';
import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { onDevice } from '../platform/device.ts';
import { AppVariables } from './app-variables.ts';

/** The pages that lie on top of each other. */
@Service()
export class Stack {
  private readonly location = inject(Location);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly values = inject(AppVariables);

  /** The outlet of the root view, once it exists. */
  outlet?: IonRouterOutlet;

  /**
   * Hides what lies below a page without an address of its own. The kit takes the page that the address names for one
   * that is on its way in, and leaves it to the keyboard and to screen readers.
   */
  hideCovered({ element, url }: { element: HTMLElement; url: string }): void {
    if (url === this.location.path().split('?')[0]) return;
    for (const page of element.parentElement?.children ?? []) {
      if (page === element) continue;
      page.classList.add('ion-page-hidden');
      page.setAttribute('aria-hidden', 'true');
    }
  }

  /** One page back; a page that has none below it gives way to another one, else to the first page. */
  async goBack(instead = this.values.CustomerAppOnAppInitFirstPagePath): Promise<void> {
    if (!this.outlet?.canGoBack()) {
      await this.navigation.navigateRoot(instead);
    } else if (this.router.url !== this.location.path(true)) {
      await this.outlet.pop(); // opened without an address of its own: the browser's history knows nothing of it
    } else {
      this.navigation.back();
    }
  }

  /** Several pages back at once, to one that a customer comes by; where it is missing, it opens as the first one. */
  async goBackTo(path: string, steps: number): Promise<void> {
    if (this.outlet?.canGoBack(steps)) this.location.historyGo(-steps);
    else await this.navigation.navigateRoot(path, { replaceUrl: true });
  }

  /**
   * The customer's food orders as the first page: a tab on the phone, a page of its own in a browser. They are those of
   * a day, such as "2027-01-31", or of today; null shows all.
   */
  async openFoodOrders(day?: string | null): Promise<void> {
    const path = onDevice() ? '/app/tabs/food-delivery-order-list' : '/food-delivery-order-list';
    await this.navigation.navigateRoot(path, { state: { day } });
  }
}
