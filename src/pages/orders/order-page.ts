import { DestroyRef, Directive, computed, effect, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { take } from 'rxjs';
import { FileDownload } from '../../components/download-banner/file-download.ts';
import { FormDirective } from '../../components/form/form.directive.ts';
import { OrderTracking, isUnderWay, liveOrder } from '../../components/order-map/order-tracking.ts';
import { orderReviewForm, toSend, unsaid } from '../../components/order-review/order-review-form.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../records/orders.ts';
import { EventsService } from '../../services/events.service.ts';
import { FoodDeliveryOrderService } from '../../services/food-delivery-order.service.ts';
import { OrderService } from '../../services/order.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { OrderStatus } from '../../utility/enums.ts';
import { navigationState } from '../../utility/navigation-state.ts';
import { Newest } from '../../utility/newest.ts';
import { Stack } from '../../utility/stack.ts';
import { hasReached, isBrought, isOff } from './order-rules.ts';

const { Complete, InTransit } = OrderStatus;

/** What pages about one order share: loading and following it, its invoice, its review, the way to cancel it. */
@Directive()
export abstract class OrderPage {
  protected readonly Complete = Complete;
  protected readonly hasReached = hasReached;
  protected readonly isOff = isOff;
  protected readonly common = inject(CommonUtility);
  private readonly loading = new Newest();
  private readonly navigation = inject(NavController);
  protected readonly orders = inject(FoodDeliveryOrderService);
  private readonly page = inject(DestroyRef);
  private readonly reviews = inject(OrderService);
  private readonly stack = inject(Stack);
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
    effect(() => {
      const id = this.state()?.id;
      this.isDetailsLoaded.set(false);
      if (id !== untracked(this.orderDetails)?.Id) this.review().reset(unsaid);
      untracked(() => (id ? void this.getOrderDetail(id) : this.navigateToListPage()));
    });
    this.page.onDestroy(() => this.ionViewWillLeave());
    inject(EventsService)
      .getSubscriptionCancelObservable()
      .pipe(take(1), takeUntilDestroyed())
      .subscribe((cancelled) => {
        const isThisOrder = !cancelled.isSubscriptionCancel && cancelled.pageName === this.pageName;
        if (isThisOrder) void this.getOrderDetail(this.orderDetails()!.Id);
      });
  }

  ionViewWillEnter(): void {
    this.shopTypeLength.set(this.common.stored('shopTypeListLength') ?? null);
  }

  ionViewWillLeave(): void {
    this.tracking.stop();
  }

  // ---- the order

  async getOrderDetail(id: number): Promise<void> {
    try {
      const order = await this.load(id);
      if (!this.page.destroyed) this.show(order);
    } catch (failure) {
      if (!this.page.destroyed) this.notLoaded(failure);
    }
  }

  private async load(id: number): Promise<FoodDeliveryOrderDetail> {
    const request = this.common.ask(this.orders.getFoodDeliveryOrderDetail(id), 'r');
    return liveOrder(await this.loading.ask(request));
  }

  protected abstract notLoaded(failure: unknown): void;

  protected show(order: FoodDeliveryOrderDetail): void {
    this.orderDetails.set(order);
    setTimeout(() => this.isDetailsLoaded.set(true), this.settling);
    this.showMap.set(isBrought(order));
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
    if (order && !this.tracking.isStopped) this.show(order);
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
    const { r, Status } = await this.common.ask(this.reviews.postFoodDeliveryOrderReview(given));
    if (!r || !Status) throw undefined;
    this.common.showSuccessToast(this.common.getLanguageResoureString('Review.Successfully.Submitted'));
    this.isDetailsLoaded.set(false);
    await this.getOrderDetail(order.Id);
  }
}
