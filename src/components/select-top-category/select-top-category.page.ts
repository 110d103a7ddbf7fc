/*
 * Loads the shop types when the page is created, lists them, and keeps the one that the customer
 * chooses. The same class serves as a routed page and as a modal, and differs only in how it
 * leaves after the choice. `getAllShopTypes` fills the list, and `choose` stores an entry of it in
 * memory and in the local storage before it closes or navigates.
 */
import { Component, inject, input, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import type { ShopType } from '../../records/shell.ts';
import { OrderService } from '../../services/order.service.ts';
import * as AppConstant from '../../utility/app-constant.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { closer } from '../../utility/closer.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { Dialogs } from '../../utility/dialogs.ts';
import { navigationState } from '../../utility/navigation-state.ts';
import { Newest } from '../../utility/newest.ts';
import { KIT } from '../kit.ts';
import { SHARED } from '../shared.ts';

addIcons({ arrowForward });

const keys = AppConstant.localstorageKeys;

/** The choice among restaurants, groceries and the other shop types. As a modal it answers true once one is chosen. */
@Component({
  selector: 'app-select-top-category',
  templateUrl: './select-top-category.page.html',
  styleUrl: './select-top-category.page.css',
  imports: [KIT, SHARED],
})
export class SelectTopCategoryPage {
  /** Who opened the modal; empty for the page. */
  readonly PageName = input('');

  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  protected readonly values = inject(AppVariables);
  /**
   * The token is optional: without a modal around the page, `inject` returns null and this is
   * false.
   */
  protected readonly isModal = !!inject(IonModalToken, { optional: true });
  protected readonly close = closer<true>();

  protected readonly state = navigationState<{ backButton?: boolean }>();
  protected readonly shopTypes = signal<ShopType[]>([]);
  protected readonly isLoading = signal(true);
  private readonly newest = new Newest();

  /**
   * Asks once per instance. Entering the page again only runs `ionViewWillEnter`, which doesn't
   * reload the list.
   */
  constructor() {
    void this.getAllShopTypes();
  }

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
  }

  protected async getAllShopTypes(): Promise<void> {
    const { common, values } = this;
    this.isLoading.set(true);
    try {
      const { e, r } = await this.newest.ask(this.orderService.getAllShopType());
      if (e) common.showErrorToast(e);
      const found = e ? [] : (common.open(r) ?? []);
      // Copies each record and puts BaseURL directly in front of its path, without adding a slash:
      // 'a/' and 'b.png' become 'a/b.png'. `choose` stores these copies, so whoever reads them
      // must not add BaseURL again.
      this.shopTypes.set(found.map((shopType) => ({ ...shopType, FileUrl: values.BaseURL + shopType.FileUrl })));
    } catch {
      this.shopTypes.set([]); // the page itself offers another try
    }
    // Reached after a failure too, because the catch block swallows it; otherwise the page would
    // stay in its loading state.
    this.isLoading.set(false);
  }

  protected async choose(shopType: ShopType): Promise<void> {
    // An unpublished type only opens a notice. The early return leaves the previous choice
    // untouched.
    if (!shopType.Published) {
      const { CommingSoonPage } = await import('../comming-soon/comming-soon.page.ts');
      await this.dialogs.open(CommingSoonPage, {}, { cssClass: 'top-category-modal', backdropDismiss: false });
      return;
    }
    // Stored before leaving, so that the opener or the next page already finds the new choice.
    this.values.shopType = shopType;
    this.common.setLocalstorage(keys.selectedTopCategoryName, shopType.Name);
    this.common.setLocalstorage(keys.selectedTopCategory, JSON.stringify(shopType));
    if (this.isModal) await this.close(true);
    else await this.navigation.navigateRoot(this.values.CustomerAppOnAppInitFirstPagePath);
  }
}
