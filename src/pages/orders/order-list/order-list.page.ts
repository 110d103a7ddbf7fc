import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { documentTextOutline } from 'ionicons/icons';
import { OrderStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { SignInPromptComponent } from '../../../components/widgets/sign-in-prompt/sign-in-prompt.component.ts';
import type { CustomerOrder } from '../../../records/orders.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';

addIcons({ documentTextOutline });

const statusBadges: Partial<Record<OrderStatus, { label: string; cssClass: string }>> = {
  [OrderStatus.Pending]: { label: 'order.label.pending', cssClass: 'pending-color' },
  [OrderStatus.Processing]: { label: 'order.label.processing', cssClass: 'process-color' },
  [OrderStatus.Complete]: { label: 'order.label.successfully', cssClass: 'delivered-color' },
  [OrderStatus.Cancelled]: { label: 'order.label.cancelled', cssClass: 'cancel-color' },
};

/** Lists the customer's orders of the general shop. */
@Component({
  selector: 'app-order-list',
  templateUrl: './order-list.page.html',
  styleUrl: './order-list.page.css',
  imports: [IONIC, SHARED, SignInPromptComponent],
})
export class OrderListPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  protected readonly values = inject(AppVariables);

  protected readonly state = navigationState<{ showBack?: boolean }>();
  protected readonly orders = new PagedList((position) => this.getOrderList(position), {
    read: ({ Orders }) => Orders,
    pageSize: this.values.recordPerPageCount,
  });

  /** Loads the orders at each visit, because their statuses change. */
  ionViewWillEnter(): void {
    if (this.values.isLoggedIn) void this.orders.refresh();
  }

  private getOrderList({ page, pageCount }: Position) {
    const request = this.appApiService.getOrderlist(page + 1, pageCount * this.values.recordPerPageCount);
    return this.common.askWithStatusCheck(request, 'r');
  }

  protected findStatusBadge({ OrderStatusId }: CustomerOrder) {
    return statusBadges[OrderStatusId];
  }

  protected getOrderDetails(id: number): void {
    void this.navigation.navigateForward(['/order-details', { id }]);
  }

  protected openShop(): void {
    void this.navigation.navigateForward('/app');
  }
}
