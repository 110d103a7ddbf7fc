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
import { CommonUtility } from '../../utility/common-utility.ts';
import { LatestRequest } from '../../utility/lists/latest-request.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { navigationState } from '../../utility/pages/navigation-state.ts';
import { Stack } from '../../utility/pages/stack.ts';
import { OrderTracking, isUnderWay, liveOrder } from './order-map/order-tracking.ts';
import { orderReviewForm, toSend, unsaid } from './order-review/order-review-form.ts';
import { hasReached, isBrought, isOff } from './order-rules.ts';

const { Complete, InTransit } = OrderStatus;

/** What pages about one order share: loading and following it, its invoice, its review, the way to cancel it. */
@Directive()
export abstract class OrderPage {
  protected readonly Complete = Complete;
  protected readonly hasReached = hasReached;
  protected readonly isOff = isOff;
  protected readonly common = inject(CommonUtility);
  protected readonly isInFront = inFront();
  private readonly loading = new LatestRequest();
  private readonly navigation = inject(NavController);
  protected readonly orders = inject(FoodDeliveryOrderService);
  private readonly reviews = inject(OrderService);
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
  protected readonly shown = computed(() => (this.isDetailsLoaded() ? this.orderDetails() : undefined));
  protected readonly showInvoiceButton = computed(() => this.orderDetails()?.OrderStatus === 'Delivered');
  /** Another page lies over this one, or has taken its place. */
  private isCovered = false;

  protected readonly tracking = new OrderTracking((answer, hasMoved) => this.follow(answer, hasMoved));
  protected readonly showMap = signal(false);
  protected readonly file = new FileDownload();
  protected readonly review = orderReviewForm(this.orderDetails, () => this.submitRating());
  protected readonly reviewing = viewChild(FormDirective);

  /** What the cancellation page calls this one. */
  protected abstract readonly pageName: string;
  /** The loader stays this long after the reply. */
  protected abstract readonly settling: number;

  constructor() {
    inject(EventsService)
      .getSubscriptionCancelObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(({ isSubscriptionCancel, pageName }) => {
        const isThisOrder = !isSubscriptionCancel && pageName === this.pageName;
        if (isThisOrder && !this.isCovered) void this.getOrderDetail(this.state()!.id); // else on the way back
      });
  }

  /** Below another page the order may have gone on, or have been cancelled. */
  ionViewWillEnter(): void {
    this.isCovered = false;
    this.shopTypeLength.set(this.common.stored('shopTypeListLength') ?? null);
    const id = this.state()?.id;
    if (!id) return this.navigateToListPage();
    if (Number(id) !== this.orderDetails()?.Id) this.clear();
    void this.getOrderDetail(id);
  }

  ionViewWillLeave(): void {
    this.isCovered = true;
    this.tracking.stop();
  }

  // ---- the order

  private clear(): void {
    this.isDetailsLoaded.set(false);
    this.orderDetails.set(undefined);
    this.review().reset(unsaid);
  }

  /** What shows stays until the answer is there, and also when none comes. */
  async getOrderDetail(id: number): Promise<void> {
    try {
      this.show(await this.load(id));
    } catch (failure) {
      const order = this.orderDetails();
      if (!order) return this.notLoaded(failure);
      if (this.isInFront()) this.common.showFailure(failure);
      this.show(order);
    }
  }

  private async load(id: number): Promise<FoodDeliveryOrderDetail> {
    const order = await this.loading.ask(
      this.common.askWithStatusCheck(this.orders.getFoodDeliveryOrderDetail(id), 'r'),
    );
    if (!order) throw undefined;
    const { PaymentMethod: name } = order;
    return liveOrder({ ...order, PaymentMethod: (name && this.common.getLanguageResoureString(name)) || name });
  }

  /** There is nothing to show. */
  protected abstract notLoaded(failure: unknown): void;

  private show(order: FoodDeliveryOrderDetail): void {
    this.orderDetails.set(order);
    setTimeout(() => this.isDetailsLoaded.set(true), this.settling);
    this.showMap.set(isBrought(order));
    if (!this.isCovered) this.accompany(order);
  }

  /** What goes on until the customer leaves the page. */
  protected accompany(order: FoodDeliveryOrderDetail): void {
    if (isUnderWay(order)) void this.tracking.start(order);
  }

  /** What an answer means for the page, beside the order itself. */
  protected follow({ OrderStatusId }: DeliveryAgentTracking, hasMoved: boolean): void {
    if (OrderStatusId === InTransit) this.showMap.set(true);
    if (OrderStatusId === Complete) this.showMap.set(false);
    if (hasMoved) void this.catchUp(this.orderDetails()!.Id);
  }

  /** Answers leave out the agent's number, why an order was declined, what is left to pay, the proof of delivery. */
  private async catchUp(id: number): Promise<void> {
    const order = await this.load(id).catch(() => undefined); // what the answer told stays
    if (order) this.show(order);
  }

  /** The order after something has failed. It may have been done all the same: an answer alone can get lost. */
  protected async lookAgain({ Id }: FoodDeliveryOrderDetail): Promise<FoodDeliveryOrderDetail | undefined> {
    const order = await this.common
      .askWithStatusCheck(this.orders.getFoodDeliveryOrderDetail(Id), 'r')
      .catch(() => undefined);
    if (order && Number(this.state()?.id) === Id) this.show(liveOrder(order));
    return order;
  }

  /** Whether an order stands at this step, the last one that it has reached. */
  protected isAt<Step extends { status: OrderStatus }>(order: FoodDeliveryOrderDetail, step: Step, steps: Step[]) {
    return steps.findLast(({ status }) => hasReached(order, status)) === step;
  }

  /** The list opens at this order's day. */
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

  // ---- files

  protected downloadOrderInvoice(): void {
    void this.file.fetchInvoice(this.orders.OrderDownloadPFDDocument(this.orderDetails()!.Id));
  }

  protected downloadPrescription(path: string): void {
    void this.file.fetch(this.values.BaseURL + path);
  }

  // ---- the review

  private async submitRating(): Promise<void> {
    const order = this.orderDetails()!;
    const given = { AddOrderReview: toSend(order, this.review().value()) };
    try {
      const { r, Status } = await this.common.ask(this.reviews.postFoodDeliveryOrderReview(given));
      if (!r || !Status) throw undefined;
    } catch (failure) {
      if (!(await this.lookAgain(order))?.isOrderReviewSubmitted) throw failure;
    }
    this.common.showSuccessToast(this.common.getLanguageResoureString('Review.Successfully.Submitted'));
    this.isDetailsLoaded.set(false);
    await this.getOrderDetail(order.Id);
  }
}
