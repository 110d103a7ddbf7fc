import { Component, ElementRef, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { add, arrowForward, calendarOutline, remove, warning } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, type SubscriptionType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import type { SubscriptionInfo } from '../../../records/subscription.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { Today } from '../../../utility/texts/today.ts';
import { PlanCoupon } from '../plan-coupon.ts';
import { chosenSubscription } from './chosen-subscription.ts';
import { DaySheetComponent } from './day-sheet.component.ts';
import { withIsoDays } from './offered-days.ts';
import {
  initialChoices,
  missingChoices,
  possibleChoices,
  withMonthDays,
  withSchedule,
  withStart,
  withType,
  withWeekdays,
  type DayChoices,
  type PlanChoices,
} from './plan-choices.ts';
import { planView } from './plan-view.ts';

addIcons({ add, arrowForward, calendarOutline, remove, warning });

const { Monthly, Weekly } = SubscriptionScheduleType;
type ScheduleWithDayChoice = typeof Monthly | typeof Weekly;

/** Whether the customer chooses the delivery days of this schedule. */
const hasDayChoice = (schedule?: SubscriptionScheduleType): schedule is ScheduleWithDayChoice =>
  schedule === Monthly || schedule === Weekly;

/** The form to subscribe to a dish: the delivery days, the first day, and how long the subscription lasts. */
@Component({
  selector: 'app-subscription-page',
  templateUrl: './subscription-page.page.html',
  styleUrl: './subscription-page.page.css',
  imports: [IONIC, SHARED],
})
export class SubscriptionPagePage {
  protected readonly Weekly = Weekly;
  protected readonly popups = inject(Popups);
  private readonly common = inject(CommonUtility);
  private readonly coupon = inject(PlanCoupon);
  private readonly dialogs = inject(Dialogs);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isInFront = inFront();
  private readonly latestRequest = new LatestRequest();
  private readonly orders = inject(OrderService);
  private readonly place = inject(DeliveryPlace);
  private readonly handleFailure = failureHandler();
  private readonly stack = inject(Stack);
  private readonly today = inject(Today);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ productId: number }>();
  private readonly productId = computed(() => this.state()?.productId ?? 0);
  /** The server's reply, kept unchanged, because most of it is sent back with the customer's choices. */
  private readonly subscriptionModel = signal<SubscriptionInfo | undefined>(undefined);
  private readonly subscriptionInfo = computed(() => {
    const subscription = this.subscriptionModel();
    return subscription && withIsoDays(subscription, (date) => this.today.dayOf(date));
  });
  private readonly choices = signal<PlanChoices | undefined>(undefined);

  protected readonly plan = computed(() => {
    const [info, choices, today] = [this.subscriptionInfo(), this.choices(), this.today.day()];
    return info && choices && planView(info, possibleChoices(choices, info, today), today);
  });
  /** The schedule whose days the customer is choosing. The plan gets this schedule only when the days are confirmed. */
  private readonly scheduleBeingChosen = signal<SubscriptionScheduleType | undefined>(undefined);
  protected readonly schedule = computed(() => this.scheduleBeingChosen() ?? this.plan()?.choices.schedule);
  protected readonly hasDayChoice = computed(() => hasDayChoice(this.schedule()));
  private readonly reviewing = new Busy();
  private readonly hasTriedToReview = signal(false);
  /** The label keys of the errors for missing choices. Empty until the customer has tried to continue. */
  protected readonly errorLabels = computed(() => {
    const plan = this.plan();
    return plan && this.hasTriedToReview() ? missingChoices(plan.choices) : {};
  });

  constructor() {
    effect(() => {
      this.productId();
      untracked(() => void this.getSubscriptionInfo());
    });
    this.today.changes.pipe(takeUntilDestroyed()).subscribe(() => void this.refresh());
  }

  /**
   * Loads the delivery times again when the customer returns from another page, because some may be over by then. The
   * choices that are still possible stay.
   */
  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    void this.refresh();
  }

  private async getSubscriptionInfo(): Promise<void> {
    this.subscriptionModel.set(undefined);
    this.coupon.applied = undefined;
    try {
      this.subscriptionModel.set(await this.loadInfo());
      this.choices.set(initialChoices(this.subscriptionInfo()!, this.today.day()));
    } catch (failure) {
      await this.handleFailure(failure, true);
    }
  }

  private loadInfo(): Promise<SubscriptionInfo> {
    return this.latestRequest.ask(this.common.require(this.orders.getSubscriptionInfo(this.productId()), 'r'));
  }

  private async refresh(): Promise<void> {
    if (!this.subscriptionModel()) return;
    const info = await this.loadInfo().catch(() => undefined); // no message: the review page checks everything again
    if (info) this.subscriptionModel.set(info);
  }

  private change(update: (choices: PlanChoices, info: SubscriptionInfo) => PlanChoices): void {
    const plan = this.plan();
    if (plan) this.choices.set(update(plan.choices, plan.info));
  }

  protected changeSubscriptionType(value: unknown): void {
    const type = Number(value) as SubscriptionType;
    this.change((choices, info) => (type === choices.type ? choices : withType(choices, type, info)));
  }

  protected selectTenure(id: string): void {
    this.change((choices) => ({ ...choices, tenureId: Number(id) }));
  }

  protected selectSlot(id: string): void {
    this.change((choices) => ({ ...choices, slotId: Number(id) }));
  }

  protected removeQuantityFromItem(): void {
    this.change((choices) => ({ ...choices, quantity: choices.quantity - 1 }));
  }

  protected addQuantityFromItem(): void {
    this.change((choices) => ({ ...choices, quantity: choices.quantity + 1 }));
  }

  protected startDateChange(start: CalendarDay | null): void {
    if (start) this.change((choices) => withStart(choices, start));
  }

  protected selectedSchedule(value: number): void {
    const schedule = value as SubscriptionScheduleType;
    if (hasDayChoice(schedule)) void this.openModal(schedule);
    else this.change((choices, info) => withSchedule(choices, schedule, info));
  }

  private async openModal(schedule: ScheduleWithDayChoice): Promise<void> {
    const plan = this.plan();
    if (!plan || this.scheduleBeingChosen()) return;
    const isMonthly = schedule === Monthly;
    const props = { info: plan.info, confirmedChoices: plan.choices, isMonthly };
    this.scheduleBeingChosen.set(schedule);
    try {
      const days = await this.dialogs.open<DayChoices>(DaySheetComponent, props, { cssClass: ['sheet', 'fit'] });
      if (days) this.change((choices) => (isMonthly ? withMonthDays : withWeekdays)(choices, days));
    } finally {
      this.scheduleBeingChosen.set(undefined);
    }
  }

  private showMissingChoice(choice: string, label: string): void {
    this.common.showErrorToast(this.common.getLanguageResoureString(label));
    this.element.querySelector<HTMLElement>(`[data-choice=${choice}] button`)?.focus();
  }

  protected review(): void {
    void this.reviewing.run(async () => {
      this.hasTriedToReview.set(true);
      const [firstMissingChoice] = Object.entries(this.errorLabels());
      if (firstMissingChoice) return this.showMissingChoice(...firstMissingChoice);
      this.hasTriedToReview.set(false);
      // A subscription needs a saved address. If the customer chooses none here, the server refuses the subscription.
      if (!this.place.address()?.Id) await this.popups.chooseAddress('FoodDeliveryVendorDetails');
      if (!this.isInFront()) return;
      const addressAndLanguage = { address: this.place.address(), languageId: this.values.selectedLanguageId };
      const state = { review: chosenSubscription(this.subscriptionModel()!, this.plan()!.choices, addressAndLanguage) };
      await this.stack.openStep('/subscription-review-page', 'review', state);
    });
  }
}
