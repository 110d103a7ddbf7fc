import { Component, computed, effect, inject, linkedSignal, resource, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { calendarOutline, chevronDown, chevronForward, listOutline, menuOutline, refresh } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { OrderType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { SignInPromptComponent } from '../../../components/widgets/sign-in-prompt/sign-in-prompt.component.ts';
import { deviceStore } from '../../../platform/device-store.ts';
import type { CustomerOrder } from '../../../records/orders.ts';
import { FoodDeliveryOrderService } from '../../../services/server/food-delivery-order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { HAS_TAB_BAR } from '../../../utility/pages/tab-bar.ts';
import { Today } from '../../../utility/texts/today.ts';
import { isCancelledOrRejected } from '../order-rules.ts';
import { DayStripComponent } from './day-strip.component.ts';
import { createStripDays } from './day-strip.ts';

addIcons({ calendarOutline, chevronDown, chevronForward, listOutline, menuOutline, refresh });

/**
 * Formats a day for the server, which always expects the time zone +05:30. With another time zone, the server could
 * send the orders of the day before or after.
 */
const dateFormatString = (day: CalendarDay) => `${day}T00:00:00+05:30`;

/** To find the next day that has an order, only this many of the latest orders are loaded. */
const maxOrdersToSearch = 100;

/** The customer's orders: those of one day, chosen on a strip of days, or all of them. */
@Component({
  selector: 'app-food-delivery-order-list',
  templateUrl: './food-delivery-order-list.page.html',
  styleUrl: './food-delivery-order-list.page.css',
  imports: [IONIC, SHARED, DayStripComponent, SignInPromptComponent],
})
export class FoodDeliveryOrderListPage {
  private readonly common = inject(CommonUtility);
  private readonly drawer = inject(Drawer);
  private readonly navigation = inject(NavController);
  private readonly popups = inject(Popups);
  private readonly service = inject(FoodDeliveryOrderService);
  protected readonly values = inject(AppVariables);

  protected readonly hasTabBar = inject(HAS_TAB_BAR);
  private readonly today = inject(Today);
  protected readonly toDayDate = this.today.day;
  protected readonly isCalendarViewOpened = signal(this.values.isLoggedIn);
  protected readonly isCalendarLoaded = signal(!this.values.isLoggedIn);
  /** The calendar covers this many days before today, and as many after it. */
  protected readonly noOfDays = signal(0);
  /** The chosen day. If it is today, it changes to the new day at midnight. */
  protected readonly selectedDate = linkedSignal<CalendarDay, CalendarDay>({
    source: this.toDayDate,
    computation: (today, last) => (!last || `${last.value}` === `${last.source}` ? today : last.value),
  });
  protected readonly isToday = computed(() => `${this.selectedDate()}` === `${this.toDayDate()}`);
  /** The days on the strip. */
  protected readonly subscriptionDates = computed(() => createStripDays(this.toDayDate(), this.noOfDays()));
  protected readonly orders = new PagedList((position) => this.GetCustomerOrders(position), {
    read: ({ Orders }) => Orders,
    pageSize: this.values.recordPerPageCount,
  });

  /** The next day that has an order, offered when the chosen day has none. */
  protected readonly nextDayWithOrder = resource({
    params: () => (this.isCalendarViewOpened() && this.orders.isEmpty() ? this.selectedDate() : undefined),
    loader: ({ params }) => this.findDayOfNextOrder(params),
  });

  constructor() {
    const state = navigationState<{ day?: string | null }>();
    effect(() => {
      const day = state()?.day;
      if (!this.values.isLoggedIn) return;
      untracked(() => void this.loadCalendar(day === null ? null : this.today.dayOf(day)));
    });
    this.today.changes.pipe(takeUntilDestroyed()).subscribe(() => {
      const showsToday = this.isCalendarViewOpened() && this.isToday();
      if (showsToday && this.values.isLoggedIn) this.filterOrdersDatewise();
    });
  }

  /** Loads the orders again when the customer returns from another page, because their statuses change. */
  ionViewWillEnter(): void {
    if (!this.orders.isFirstLoad()) void this.orders.refresh();
  }

  ionViewWillLeave(): void {
    deviceStore.remove('orderId'); // stored by `OrderSuccessPage`, and not needed any more
  }

  /**
   * Loads how many days the calendar covers, and shows the orders of `dayToShow`, or of today if it is undefined. All
   * orders are shown instead if the day is null or outside the calendar, or if loading fails.
   */
  private async loadCalendar(dayToShow?: CalendarDay | null): Promise<void> {
    this.isCalendarLoaded.set(false);
    const reply = await this.common.ask(this.service.NumberOfDaysForOrdersCalendar()).catch(() => undefined);
    const days = Number.parseInt(reply?.h ?? '', 10);
    // Today's date is read only now: it depends on the server's clock, which is known after the first reply.
    const day = dayToShow === undefined ? this.toDayDate() : dayToShow;
    this.isCalendarLoaded.set(true);
    this.isCalendarViewOpened.set(
      !!day && createStripDays(this.toDayDate(), days).some((entry) => entry.isEnabled && `${entry.day}` === `${day}`),
    );
    this.noOfDays.set(days || 0);
    this.selectedDate.set(day ?? this.toDayDate());
    this.filterOrdersDatewise();
  }

  private GetCustomerOrders({ page, pageCount }: Position) {
    const orderCount = pageCount * this.values.recordPerPageCount;
    const day = this.isCalendarViewOpened() ? dateFormatString(this.selectedDate()) : null;
    const request = this.service.getOrderlist(0, page, orderCount, OrderType.Individual, day);
    return this.common.askWithStatusCheck(request, 'r');
  }

  private async findDayOfNextOrder(after: CalendarDay): Promise<CalendarDay | undefined> {
    const request = this.service.getOrderlist(0, 0, maxOrdersToSearch, OrderType.Individual, null);
    const { Orders = [] } = (await this.common.askWithStatusCheck(request, 'r')) ?? {};
    const laterDays = this.subscriptionDates().filter(({ day, isEnabled }) => isEnabled && day > after);
    const validOrders = Orders.filter(({ OrderStatusId }) => !isCancelledOrRejected({ orderStatusId: OrderStatusId }));
    const days = new Set(
      validOrders.map((order) => `${this.today.dayOf(order.ScheduledDateTime || order.CreatedDate)}`),
    );
    return laterDays.find(({ day }) => days.has(`${day}`))?.day;
  }

  protected filterOrdersDatewise(): void {
    void this.orders.restart({ clear: true });
  }

  protected selectDate(day: CalendarDay): void {
    if (day.valueOf() === this.selectedDate().valueOf()) return;
    this.selectedDate.set(day);
    this.filterOrdersDatewise();
  }

  protected async chooseDate(): Promise<void> {
    const noOfDays = this.noOfDays();
    const firstAndLastDay = [this.toDayDate().plus(-noOfDays), this.toDayDate().plus(noOfDays)] as const;
    const day = await this.popups.chooseDay(this.selectedDate(), ...firstAndLastDay);
    if (day) this.selectDate(day);
  }

  protected SelectListView(): void {
    if (this.isCalendarViewOpened()) {
      this.isCalendarViewOpened.set(false);
      this.filterOrdersDatewise();
    } else {
      void this.loadCalendar();
    }
  }

  protected getOrderDetails({ Id: id, OrderTypeId }: CustomerOrder): void {
    const path = OrderTypeId === OrderType.Individual ? '/food-delivery-order-details' : '/subscription-order-details';
    const state = { id, backButtonFromCheckout: false, backButtonFromOrderList: true };
    void this.navigation.navigateForward(path, { state });
  }

  protected startShopping(): void {
    this.common.redirectToInitialScreen();
  }

  protected openMainMenu(): void {
    void this.drawer.open();
  }

  protected isFreeTrial({ IsFreeTrial, OrderTypeId }: CustomerOrder): boolean {
    return IsFreeTrial && OrderTypeId === OrderType.Subscription;
  }

  protected shopTypeClass = (shopType: number) => this.common.setShopTypeClass(shopType);
  protected statusClass = (status: number) => this.common.setOrderStatusClass(status);
}
