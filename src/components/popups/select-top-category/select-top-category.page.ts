import { Component, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward } from 'ionicons/icons';
import type { ShopType } from '../../../records/shell.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

addIcons({ arrowForward });

/**
 * Lets the customer choose a shop type, such as restaurants or groceries. As a modal it returns true if one was chosen.
 */
@Component({
  selector: 'app-select-top-category',
  templateUrl: './select-top-category.page.html',
  styleUrl: './select-top-category.page.css',
  imports: [IONIC, SHARED],
})
export class SelectTopCategoryPage {
  /** With "home-page", the shop types are in a single column, even on wide screens. */
  readonly PageName = input('');

  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  protected readonly values = inject(AppVariables);
  protected readonly isModal = !!inject(IonModalToken, { optional: true });
  protected readonly close = pageCloser<true>();

  protected readonly state = navigationState<{ backButton?: boolean }>();
  protected readonly shopTypes = new PagedList(() => this.common.ask(this.orderService.getAllShopType(), 'r'), {
    read: (found) => found.map((item) => ({ ...item, FileUrl: this.values.BaseURL + item.FileUrl })),
    onFailure: (failure) => this.common.showRefusal(failure),
  });

  constructor() {
    void this.shopTypes.next();
  }

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
  }

  protected async choose(shopType: ShopType): Promise<void> {
    if (!shopType.Published) {
      const component = loadNow(async () => (await import('../comming-soon/comming-soon.page.ts')).CommingSoonPage);
      await this.dialogs.open(component, {}, { cssClass: 'top-category-modal', backdropDismiss: false });
      return;
    }
    this.common.keepShopType(shopType);
    if (this.isModal) await this.close(true);
    else await this.navigation.navigateRoot(this.values.CustomerAppOnAppInitFirstPagePath);
  }
}
