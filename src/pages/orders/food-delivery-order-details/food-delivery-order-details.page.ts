import { Component, DestroyRef, computed, effect, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { checkmarkDone, closeCircleOutline, home, thumbsUp } from 'ionicons/icons';
import { take, tap } from 'rxjs';
import { DownloadBannerComponent } from '../../../components/download-banner/download-banner.component.ts';
import { FileDownload } from '../../../components/download-banner/file-download.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { KIT } from '../../../components/kit.ts';
import { OrderFactsComponent } from '../../../components/order-facts/order-facts.component.ts';
import { OrderLineComponent } from '../../../components/order-line/order-line.component.ts';
import { OrderMapComponent } from '../../../components/order-map/order-map.component.ts';
import { OrderTracking, isUnderWay, liveOrder } from '../../../components/order-map/order-tracking.ts';
import { orderReviewForm, toSend, unsaid } from '../../../components/order-review/order-review-form.ts';
import { OrderReviewComponent } from '../../../components/order-review/order-review.component.ts';
import { OrderSummaryComponent } from '../../../components/order-summary/order-summary.component.ts';
import { summaryRows } from '../../../components/order-summary/summary-rows.ts';
import { SHARED } from '../../../components/shared.ts';
import { showFile } from '../../../platform/viewer.ts';
import type { DeliveryAgentTracking, FoodDeliveryOrderDetail } from '../../../records/orders.ts';
import { EventsService } from '../../../services/events.service.ts';
import { FoodDeliveryOrderService } from '../../../services/food-delivery-order.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/dialogs.ts';
import { OrderStatus } from '../../../utility/enums.ts';
import { navigationState } from '../../../utility/navigation-state.ts';
import { Newest } from '../../../utility/newest.ts';
import { Stack } from '../../../utility/stack.ts';
import { hasReached, isBrought, isOff, wayToCancel } from '../order-rules.ts';
import { Countdown } from './countdown.ts';

addIcons({ checkmarkDone, closeCircleOutline, home, thumbsUp });

const { Complete, InTransit, Pending, Placed, ReadyForDelivery } = OrderStatus;
const pageName = 'order-details';
/** The loader stays this long after the reply. */
const settling = 1000;

/** One order: how far it is, who brings it, what it costs; and later its invoice and its review. */
@Component({
  selector: 'app-food-delivery-order-details',
  templateUrl: './food-delivery-order-details.page.html',
  styleUrl: './food-delivery-order-details.page.css',
  imports: [
    KIT,
    SHARED,
    DownloadBannerComponent,
    OrderFactsComponent,
    OrderMapComponent,
    OrderReviewComponent,
    OrderSummaryComponent,
    OrderLineComponent,
  ],
})
export class FoodDeliveryOrderDetailsPage {
  protected readonly Complete = Complete;
  protected readonly hasReached = hasReached;
  protected readonly isOff = isOff;
  protected readonly steps = [
    { label: 'Order.Label.Placed', icon: 'checkmark-done', status: Placed },
    { label: 'Order.Label.ReadyForDelivery', icon: 'thumbs-up', status: ReadyForDelivery },
    { label: 'Order.Label.Delivered', icon: 'home', status: Complete },
  ];
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly loading = new Newest();
  private readonly navigation = inject(NavController);
  private readonly orders = inject(FoodDeliveryOrderService);
  private readonly page = inject(DestroyRef);
  private readonly reviews = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);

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
  protected readonly summary = computed(() => summaryRows(this.orderDetails()!));

  protected readonly tracking = new OrderTracking((answer) => this.follow(answer));
  protected readonly showMap = signal(false);
  protected readonly file = new FileDownload();
  protected readonly review = orderReviewForm(this.orderDetails, () => this.submitRating());
  protected readonly reviewing = viewChild(FormDirective);

  protected readonly showCancelBtn = signal(false);
  protected readonly countdown = new Countdown(() => this.showCancelBtn.set(false));
  protected readonly isCancelReqSent = new Busy();
  protected readonly cancelBars = computed(() => {
    const order = this.shown();
    const way = order && wayToCancel(order);
    return way === 'countdown' && !this.showCancelBtn() ? undefined : way;
  });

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
        const isThisOrder = !cancelled.isSubscriptionCancel && cancelled.pageName === pageName;
        if (isThisOrder) void this.getOrderDetail(this.orderDetails()!.Id);
      });
  }

  ionViewWillEnter(): void {
    this.shopTypeLength.set(this.common.stored('shopTypeListLength') ?? null);
  }

  ionViewWillLeave(): void {
    this.tracking.stop();
    this.countdown.stop();
  }

  // ---- the order

  async getOrderDetail(id: number): Promise<void> {
    try {
      const order = await this.loading.ask(this.common.ask(this.orders.getFoodDeliveryOrderDetail(id), 'r'));
      if (!this.page.destroyed) this.show(liveOrder(order));
    } catch (failure) {
      if (this.page.destroyed) return;
      this.common.showFailure(failure);
      if (this.values.isLogin) this.navigateToListPage();
    }
  }

  private show(order: FoodDeliveryOrderDetail): void {
    this.orderDetails.set(order);
    setTimeout(() => this.isDetailsLoaded.set(true), settling);
    if (wayToCancel(order) === 'countdown') {
      this.showCancelBtn.set(true);
      this.countdown.start(Number(order.OrderSettings?.OrderCancellationIntervalInSeconds) || 0);
    }
    this.showMap.set(isBrought(order));
    if (isUnderWay(order)) void this.tracking.start(order);
  }

  /** What an answer means for the page, beside the order itself. */
  private follow({ OrderStatusId }: DeliveryAgentTracking): void {
    const order = this.orderDetails()!;
    if (OrderStatusId === InTransit) this.showMap.set(true);
    if (OrderStatusId === Complete) this.showMap.set(false);
    if (OrderStatusId === Pending && !wayToCancel(order)) {
      this.countdown.stop();
      order.CanCancelOrder = false;
    }
  }

  /** The list opens at this order's day. */
  protected navigateToListPage(): void {
    void this.stack.openFoodOrders(this.orderDetails()?.ScheduledDeliveryDateString);
  }

  // ---- cancelling

  protected cancelNote({ ShopType }: FoodDeliveryOrderDetail): string {
    return this.common.getLanguageResoureString('Order.cancellation.note').replace('%Shop.Type%', ShopType?.Name ?? '');
  }

  protected async confirmCancellation(order: FoodDeliveryOrderDetail): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const answer = await this.dialogs.ask({
      cssClass: 'my-custom-class',
      message: text('cancel.order.alert.message.Daywise'),
      buttons: [
        { text: text('common.yes'), role: 'yes' },
        { text: text('common.no'), role: 'cancel', cssClass: 'secondary' },
      ],
    });
    if (answer === 'yes') await this.cancelMyOrder(order);
  }

  private async cancelMyOrder(order: FoodDeliveryOrderDetail): Promise<void> {
    const answered = () => {
      order.CanCancelOrder = false;
      this.showCancelBtn.set(false);
    };
    this.countdown.stop();
    await this.isCancelReqSent.run(async () => {
      try {
        const { r } = await this.common.ask(this.orders.cancelMyOrder(order.Id, null).pipe(tap(answered)));
        this.common.showSuccessToast(r ?? '');
        void (order.DeliveryAgentId === null ? this.getOrderDetail(order.Id) : this.tracking.start(order));
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  protected openCancellationModal(orderDetails: FoodDeliveryOrderDetail): void {
    const state = { orderDetails, IsSubscription: false, PageName: pageName };
    void this.navigation.navigateForward('/food-delivery-order-cancellation-modal', { state });
  }

  // ---- files

  protected downloadOrderInvoice(): void {
    void this.file.fetchInvoice(this.orders.OrderDownloadPFDDocument(this.orderDetails()!.Id));
  }

  protected downloadPrescription(path: string): void {
    void this.file.fetch(this.values.BaseURL + path);
  }

  protected viewProof(path: string): void {
    void showFile(this.values.BaseURL + path);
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
