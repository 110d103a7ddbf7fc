import { Directive, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { OrderStatus } from '../../common/enums.ts';
import { FormDirective } from '../../components/form/form.directive.ts';
import { FileDownload } from '../../components/widgets/download-banner/file-download.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { EventsService } from '../../services/events.service.ts';
import { FoodDeliveryOrderService } from '../../services/server/food-delivery-order.service.ts';
import { OrderService } from '../../services/server/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { hasReason } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { LatestRequest } from '../../utility/lists/latest-request.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { navigationState } from '../../utility/pages/navigation-state.ts';
import { Stack } from '../../utility/pages/stack.ts';
import { OrderTracking, canBeTracked, makeOrderReactive } from './order-map/order-tracking.ts';
import { emptyReview, isReviewSaved, orderReviewForm, toReviewRequest } from './order-review/order-review-form.ts';
import { hasReached, isOnTheWay, isCancelledOrRejected } from './order-rules.ts';

const { Complete, InTransit } = OrderStatus;

/** The base class of the pages that show one order. */
@Directive()
export abstract class OrderPage {
  protected readonly Complete = Complete;
  protected readonly hasReached = hasReached;
  protected readonly isCancelledOrRejected = isCancelledOrRejected;
  protected readonly common = inject(CommonUtility);
  protected readonly isInFront = inFront();
  private readonly latestRequest = new LatestRequest();
  private readonly navigation = inject(NavController);
  protected readonly orders = inject(FoodDeliveryOrderService);
  private readonly orderService = inject(OrderService);
  protected readonly stack = inject(Stack);
  protected readonly values = inject(AppVariables);

  protected readonly state = navigationState<{
    id: number;
    backButtonFromCheckout: boolean;
    backButtonFromOrderList: boolean;
  }>();
  protected readonly orderDetails = signal<FoodDeliveryOrderDetail | undefined>(undefined);
  protected readonly isDetailsLoaded = signal(false);
  protected readonly shopTypeLength = signal<number | null>(null);
  protected readonly shownOrder = computed(() => (this.isDetailsLoaded() ? this.orderDetails() : undefined));
  protected readonly showInvoiceButton = computed(() => this.orderDetails()?.OrderStatus === 'Delivered');
  private isBehindAnotherPage = false;

  protected readonly tracking = new OrderTracking((answer, hasChanged) => this.handleTracking(answer, hasChanged));
  protected readonly showMap = signal(false);
  protected readonly file = new FileDownload();
  protected readonly review = orderReviewForm(this.orderDetails, () => this.submitRating());
  protected readonly reviewFormDirective = viewChild(FormDirective);

  /** The cancellation page sends this name with its result, so that only the page with this name reacts. */
  protected abstract readonly pageName: string;
  /** How many milliseconds the loading animation stays visible after the reply. */
  protected abstract readonly hideLoaderAfterMs: number;

  constructor() {
    inject(EventsService)
      .getSubscriptionCancelObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(({ isSubscriptionCancel, pageName }) => {
        const isForThisPage = !isSubscriptionCancel && pageName === this.pageName;
        // While another page covers this one, nothing is loaded: `ionViewWillEnter` loads the order later.
        if (isForThisPage && !this.isBehindAnotherPage) void this.getOrderDetail(this.state()!.id);
      });
  }

  /** Loads the order at each visit, because its status changes. */
  ionViewWillEnter(): void {
    this.isBehindAnotherPage = false;
    this.shopTypeLength.set(this.common.stored('shopTypeListLength') ?? null);
    const id = this.state()?.id;
    if (!id) return this.navigateToListPage();
    if (Number(id) !== this.orderDetails()?.Id) this.clearPage();
    void this.getOrderDetail(id);
  }

  ionViewWillLeave(): void {
    this.isBehindAnotherPage = true;
    this.tracking.stop();
  }

  private clearPage(): void {
    this.isDetailsLoaded.set(false);
    this.orderDetails.set(undefined);
    this.review().reset(emptyReview);
  }

  /** Loads the order. The old content stays until the answer arrives, and also if loading fails. */
  async getOrderDetail(id: number): Promise<void> {
    try {
      this.show(await this.load(id));
    } catch (failure) {
      const order = this.orderDetails();
      if (!order) return this.handleLoadFailure(failure);
      if (hasReason(failure)) order.CanCancelOrder = false; // perhaps the delivery has moved to another day
      if (this.isInFront()) this.common.showFailure(failure);
      this.show(order);
    }
  }

  private async load(id: number): Promise<FoodDeliveryOrderDetail> {
    const order = await this.latestRequest.ask(
      this.common.askWithStatusCheck(this.orders.getFoodDeliveryOrderDetail(id), 'r'),
    );
    if (!order) throw undefined;
    const { PaymentMethod: name } = order;
    return makeOrderReactive({ ...order, PaymentMethod: (name && this.common.getLanguageResoureString(name)) || name });
  }

  /** Called when the order can't be loaded and nothing is shown yet. */
  protected abstract handleLoadFailure(failure: unknown): void;

  private show(order: FoodDeliveryOrderDetail): void {
    this.orderDetails.set(order);
    setTimeout(() => this.isDetailsLoaded.set(true), this.hideLoaderAfterMs);
    this.showMap.set(isOnTheWay(order));
    if (!this.isBehindAnotherPage) this.startLiveUpdates(order);
  }

  /** Starts the updates that run only while the customer sees the page, such as the tracking. */
  protected startLiveUpdates(order: FoodDeliveryOrderDetail): void {
    if (canBeTracked(order)) void this.tracking.start(order);
  }

  /** Updates the page after each tracking reply. The order already contains the new values. */
  protected handleTracking({ OrderStatusId }: DeliveryAgentTracking, hasChanged: boolean): void {
    if (OrderStatusId === InTransit) this.showMap.set(true);
    if (OrderStatusId === Complete) this.showMap.set(false);
    if (hasChanged) void this.reloadOrder(this.orderDetails()!.Id);
  }

  /**
   * Loads the whole order, because a tracking reply doesn't contain the agent's phone number, the reason for a
   * rejection, the amount due or the proof of delivery.
   */
  private async reloadOrder(id: number): Promise<void> {
    const order = await this.load(id).catch(() => undefined); // if this fails, the page stays as it is
    if (order) this.show(order);
  }

  /** Loads the order again after a failed request: perhaps only the reply was lost, and the order has changed. */
  protected async reloadAfterFailure({ Id }: FoodDeliveryOrderDetail): Promise<FoodDeliveryOrderDetail | undefined> {
    const order = await this.common
      .askWithStatusCheck(this.orders.getFoodDeliveryOrderDetail(Id), 'r')
      .catch(() => undefined);
    if (order && Number(this.state()?.id) === Id) this.show(makeOrderReactive(order));
    return order;
  }

  /** Whether `step` is the latest step that the order has reached. */
  protected isCurrentStep<Step extends { status: OrderStatus }>(
    order: FoodDeliveryOrderDetail,
    step: Step,
    steps: Step[],
  ) {
    return steps.findLast(({ status }) => hasReached(order, status)) === step;
  }

  /** Opens the list of orders, at the delivery day of this order if it has one. */
  protected navigateToListPage(): void {
    void this.stack.openFoodOrders(this.orderDetails()?.ScheduledDeliveryDateString);
  }

  protected cancelNote({ ShopType }: FoodDeliveryOrderDetail): string {
    return this.common.getLanguageResoureString('Order.cancellation.note').replace('%Shop.Type%', ShopType?.Name ?? '');
  }

  protected openCancellationModal(orderDetails: FoodDeliveryOrderDetail): void {
    const state = { orderDetails, IsSubscription: false, PageName: this.pageName };
    void this.navigation.navigateForward('/food-delivery-order-cancellation-modal', { state });
  }

  protected downloadOrderInvoice(): void {
    void this.file.fetchInvoice(this.orders.OrderDownloadPFDDocument(this.orderDetails()!.Id));
  }

  protected downloadPrescription(path: string): void {
    void this.file.fetch(this.values.BaseURL + path);
  }

  private async submitRating(): Promise<void> {
    const order = this.orderDetails()!;
    const body = { AddOrderReview: toReviewRequest(order, this.review().value()) };
    try {
      const { r, Status } = await this.common.ask(this.orderService.postFoodDeliveryOrderReview(body));
      if (!r || !Status) throw undefined;
    } catch (failure) {
      if (!isReviewSaved(failure, await this.reloadAfterFailure(order))) throw failure;
    }
    this.common.showSuccessToast(this.common.getLanguageResoureString('Review.Successfully.Submitted'));
    this.isDetailsLoaded.set(false);
    await this.getOrderDetail(order.Id);
  }
}
