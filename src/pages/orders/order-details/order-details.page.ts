/*
 * Loads an order by the id in the route and handles what the customer does with it: cancelling,
 * returning goods, reviewing, and opening shipments or the invoice. Only `load` sets the `order`
 * signal, and the computed values and the returnable items follow from it. Cancelling and
 * reviewing share a pattern: after a failure they load the order again, to find out whether the
 * server did the work although the reply was lost.
 */
import { Component, computed, inject, resource, signal, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { chevronForward, storefrontOutline } from 'ionicons/icons';
import { ApiResultStatus, OrderStatus } from '../../../common/enums.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { DownloadBannerComponent } from '../../../components/widgets/download-banner/download-banner.component.ts';
import { FileDownload } from '../../../components/widgets/download-banner/file-download.ts';
import { OrderSummaryComponent } from '../../../components/widgets/order-summary/order-summary.component.ts';
import type { CustomerOrderDetail } from '../../../records/orders.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { GoodsAddressComponent } from '../goods-address.component.ts';
import { statusTextClass } from '../order-facts/status-text-class.ts';
import { isReviewSaved, orderReviewForm, toReviewRequest } from '../order-review/order-review-form.ts';
import { OrderReviewComponent } from '../order-review/order-review.component.ts';
import { ParcelDatePipe } from '../parcel-date.pipe.ts';
import { orderSummaryRows } from './order-sums.ts';

addIcons({ chevronForward, storefrontOutline });

/** Shows one order of the general shop. */
@Component({
  selector: 'app-order-details',
  templateUrl: './order-details.page.html',
  imports: [
    IONIC,
    SHARED,
    DownloadBannerComponent,
    GoodsAddressComponent,
    OrderReviewComponent,
    OrderSummaryComponent,
    ParcelDatePipe,
  ],
})
export class OrderDetailsPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly popups = inject(Popups);

  /**
   * Read once, when the page is created. It is null if the route has no id; then the constructor's
   * redirect applies and `ionViewWillEnter` doesn't load an order.
   */
  private readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id');
  protected readonly loading = new Loading();
  protected readonly order = signal<CustomerOrderDetail | undefined>(undefined);
  protected readonly summaryRows = computed(() => orderSummaryRows(this.order()!));
  /**
   * `Number` lets a status that arrives as text match the enum too. Before the order is loaded it
   * gives NaN, which equals no status, so the result is false.
   */
  protected readonly isComplete = computed(() => Number(this.order()?.orderStatusId) === OrderStatus.Complete);
  /**
   * Compares texts from the server, so they must match exactly. Without an order the first
   * comparison fails, and cancelling isn't offered.
   */
  protected readonly mayCancel = computed(
    () => this.order()?.ShippingStatus === 'Not yet shipped' && this.order()?.OrderStatus !== 'Cancelled',
  );
  /**
   * As long as the params are undefined, a resource doesn't call its loader. Returnable items are
   * therefore requested only for complete orders.
   */
  private readonly returnableItems = resource({
    params: () => (this.isComplete() ? this.order()!.Id : undefined),
    loader: ({ params }) => this.common.askWithStatusCheck(this.appApiService.getReturnRequestDetail(params), 'r'),
  });
  /**
   * Whether to show the button to return goods. It is also shown if `returnableItems` couldn't be loaded: the return
   * page then explains the failure.
   */
  protected readonly mayReturn = computed(() =>
    this.returnableItems.hasValue()
      ? this.returnableItems.value().Items.some(({ Quantity }) => Quantity > 0)
      : !!this.returnableItems.error(),
  );
  protected readonly statusClass = statusTextClass;

  protected readonly file = new FileDownload();
  protected readonly cancelling = new Busy();
  /**
   * The arrow function delays the access to `submitRating`, which itself reads `review`, until the
   * form is submitted.
   */
  protected readonly review = orderReviewForm(this.order, () => this.submitRating());
  protected readonly reviewFormDirective = viewChild(FormDirective);

  constructor() {
    redirectIfMissing(() => this.id, '/order-list');
  }

  /** Loads the order at each visit, because its status changes, and goods are returned on another page. */
  ionViewWillEnter(): void {
    if (this.id) void this.load();
    // The id stays the same between visits, so the resource wouldn't load again by itself, and the
    // quantities could be outdated after a return. On the first visit this has no effect, because
    // there is no order yet.
    this.returnableItems.reload();
  }

  protected load(): Promise<void> {
    return this.loading.refresh(async () => {
      const order = await this.common.askWithStatusCheck(this.appApiService.getOrderDetail(this.id!), 'r');
      // A reply without an order counts as a failure. An order shown before stays in place,
      // because the signal isn't set.
      if (!order) throw undefined;
      this.order.set(order);
    });
  }

  protected shpmentDetails(id: number): void {
    // The id is passed on as JSON text, 12 as '12', so the receiving page has to parse it.
    void this.navigation.navigateForward('/shipments', { state: { productId: JSON.stringify(id) } });
  }

  protected openReturnPage(id: number): void {
    // The object becomes a matrix parameter of the path: the id 5 gives `/order-return;id=5`.
    void this.navigation.navigateForward(['/order-return', { id }]);
  }

  protected downloadInvoice({ Id }: CustomerOrderDetail): void {
    void this.file.fetchInvoice(this.appApiService.OrderDownloadPFDDocument(Id));
  }

  /**
   * Returns normally if the review was saved, and otherwise throws, which leaves the failure to
   * the form that called it.
   */
  private async submitRating(): Promise<void> {
    const body = { AddOrderReview: toReviewRequest(this.order()!, this.review().value()) };
    try {
      const { r, Status } = await this.common.ask(this.orderService.postOrderReview(body));
      if (!r || !Status) throw undefined;
    } catch (failure) {
      // The fresh order is needed for the next check. If it shows that the review was saved, the
      // code goes on to the success message as if the reply had arrived.
      await this.load();
      if (!isReviewSaved(failure, this.order())) throw failure;
    }
    this.common.showSuccessToast(this.common.getLanguageResoureString('Review.Successfully.Submitted'));
    // Loads the order once more, so that the page shows it with the new review.
    await this.load();
  }

  private lastCancelReason = '';

  protected async addCancelComment({ Id }: CustomerOrderDetail): Promise<void> {
    const reason = await this.popups.askCancelReason(this.lastCancelReason);
    // Nothing is sent without a reason, or if the customer left the page while the popup was open.
    if (!reason || !this.isInFront()) return;
    // Stored before the request, so that after a failed attempt the next popup receives the same
    // reason again.
    this.lastCancelReason = reason;
    await this.cancelling.run(async () => {
      const { common } = this;
      try {
        const request = this.appApiService.cancelOrder(Id, reason);
        await common.askByStatus(request, (status) => status === ApiResultStatus.Success);
      } catch (failure) {
        await this.load(); // if only the reply was lost, the order is cancelled nevertheless
        // Uses the same status text as `mayCancel`. Returning here skips both the success message
        // and the navigation.
        if (this.order()?.OrderStatus !== 'Cancelled') return common.showFailure(failure);
      }
      common.showSuccessToast(common.getLanguageResoureString('order.cancel.message'));
      // Checked again because the request takes time, and a customer who is on another page by now
      // shouldn't be pulled away from it.
      if (this.isInFront()) await this.navigation.navigateForward('/order-list');
    });
  }
}
