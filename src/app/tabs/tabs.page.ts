/*
 * Shows the tab bar of the current template around the page of the chosen tab. Ionic tells only
 * this page when the customer leaves or re-enters the tabs, so it remembers the page that the
 * inner outlet closed last and passes the calls on to it. The subscription in the constructor has
 * to run before the customer leaves, because that closing event fills `lastLeftPage`. On a device
 * it can also offer a button to the food cart.
 */
import { Component, computed, effect, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  apps,
  appsOutline,
  calendar,
  cartOutline,
  fastFood,
  home,
  homeOutline,
  listOutline,
  menu,
  personOutline,
  search,
} from 'ionicons/icons';
import { TabsTemplate } from '../../common/enums.ts';
import { LabelnamePipe } from '../../components/pipes/labelname.pipe.ts';
import { isOnDevice } from '../../platform/device.ts';
import { Carts, type Cart } from '../../services/cart/carts.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { HAS_TAB_BAR } from '../../utility/pages/tab-bar.ts';
import { tabBars } from './tab-bars.ts';

// Ionicons also registers a camel case name in kebab case, so `fastFood` serves the `fast-food` of
// `tabBars`. An icon missing here can't be found by its name.
addIcons({
  apps,
  appsOutline,
  calendar,
  cartOutline,
  fastFood,
  home,
  homeOutline,
  listOutline,
  menu,
  personOutline,
  search,
});

/**
 * Both methods are optional because a page may have neither; the calls below use `?.()` for that
 * reason.
 */
interface IonicPage {
  ionViewWillEnter?(): void;
  ionViewWillLeave?(): void;
}

/**
 * `HAS_TAB_BAR` is provided on the component, so the pages that the tabs show inside it can inject
 * the value, while pages outside don't get it from here.
 */
@Component({
  selector: 'app-tabs',
  templateUrl: './tabs.page.html',
  imports: [IonIcon, IonTabBar, IonTabButton, IonTabs, LabelnamePipe],
  providers: [{ provide: HAS_TAB_BAR, useFactory: isOnDevice }],
})
export class TabsPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  protected readonly values = inject(AppVariables);

  /**
   * Has to stay above `carts`, whose initializer reads it: fields are initialized from top to
   * bottom.
   */
  protected readonly isOnDevice = isOnDevice();
  protected readonly isLanguageLoaded = signal(false);
  /**
   * The cast hides that `tabTemplate` may be no member of the enum. If the lookup finds nothing,
   * as for `undefined`, the bar of template 1 appears.
   */
  protected readonly bar = computed(() => tabBars[this.values.tabTemplate as TabsTemplate] ?? tabBars[1]);
  protected readonly hasCartButton = computed(
    () => this.isOnDevice && this.values.tabTemplate === TabsTemplate.TabsTemplate2Component,
  );
  /**
   * Outside a device this page doesn't request `Carts`, and `cart` is then `undefined`.
   */
  private readonly carts = this.isOnDevice ? inject(Carts) : undefined;
  protected readonly cart = computed(() => this.carts?.cartToOpen('food'));

  private readonly tabs = viewChild(IonTabs);
  /** The page of a tab that was closed last: by another tab, or because the customer has left the tabs. */
  private lastLeftPage?: IonicPage;

  constructor() {
    // Falsy values are ignored. `takeUntilDestroyed` needs no argument here because the
    // constructor is an injection context.
    this.common.FavouriteRefresh.pipe(takeUntilDestroyed()).subscribe(
      (changed) => changed && this.getTabsLanguageLabels(),
    );
    // If `tabs` has no value yet, the effect subscribes to nothing and runs again once the view
    // has its `IonTabs`. The cleanup ends the old subscription before another run and when the
    // page is destroyed, so no event is handled twice.
    effect((done) => {
      const subscription = this.tabs()?.outlet.deactivateEvents.subscribe(
        (page) => (this.lastLeftPage = page as IonicPage),
      );
      done(() => subscription?.unsubscribe());
    });
  }

  /** The page in the current tab. */
  get shownPage(): IonicPage | undefined {
    // Reading `component` of an outlet without a page throws an error, hence the check of
    // `isActivated`.
    const outlet = this.tabs()?.outlet;
    return outlet?.isActivated ? (outlet.component as IonicPage) : undefined;
  }

  /**
   * When the customer leaves the tabs or comes back to them, Ionic calls `ionViewWillLeave` and `ionViewWillEnter` only
   * on `TabsPage`. So `TabsPage` calls them on the page that the current tab shows.
   */
  ionViewWillEnter(): void {
    this.getTabsLanguageLabels();
    // The two are equal when the customer returns to the tab they left. If another tab is shown
    // now, the page left before must not be told that it enters. On the first visit both can be
    // `undefined`, and `?.` then skips the call.
    if (this.shownPage === this.lastLeftPage) this.lastLeftPage?.ionViewWillEnter?.();
  }

  ionViewWillLeave(): void {
    // Uses `lastLeftPage` because the inner outlet has already closed its page when the customer
    // leaves the tabs, which makes `shownPage` `undefined`.
    this.lastLeftPage?.ionViewWillLeave?.();
  }

  /** Shows the tabs in the writing direction of the current language. */
  private getTabsLanguageLabels(): void {
    this.common.getDirectionToChangeClass();
    this.isLanguageLoaded.set(true);
  }

  protected goToCart({ path }: Cart): void {
    // The state travels with the navigation and doesn't appear in the URL. `FromPage` is the same
    // whichever tab is open.
    void this.navigation.navigateForward(path, { state: { showBack: true, FromPage: 'VendorDetails' } });
  }
}
