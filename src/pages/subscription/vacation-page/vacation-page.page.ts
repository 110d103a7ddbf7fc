import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerVacation, MealSubscription, VacationForm } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { Today } from '../../../utility/texts/today.ts';
import { resumeConfirmer } from '../resume-question.ts';
import { countDays, dayForRequest, type VacationDay } from './vacation-days.ts';

addIcons({ refresh });

/** The delay before the vacation is loaded. By then, the animation that opens the page has ended. */
const loadDelayMs = 1000;

const presetDay = (day: CalendarDay): VacationDay => ({ day, isFromCalendar: false });

/** Sets days without deliveries, for all subscriptions or for the one in the navigation state. */
@Component({
  selector: 'app-vacation-page',
  templateUrl: './vacation-page.page.html',
  imports: [IONIC, SHARED],
  providers: [DayPipe],
})
export class VacationPagePage {
  private readonly confirmResume = resumeConfirmer();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly latestRequest = new LatestRequest();
  private readonly service = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly calendar = inject(Today);
  protected readonly today = this.calendar.day;
  private readonly values = inject(AppVariables);
  private readonly dayPipe = inject(DayPipe);
  private readonly openedAt = new Date().toISOString();

  private readonly state = navigationState<{ Subscription?: MealSubscription; CancelSubscription?: boolean }>();
  protected readonly subscription = computed(() => this.state()?.Subscription);
  /** The id of the subscription to pause; 0 for all subscriptions. */
  private readonly subscriptionId = computed(() => this.subscription()?.Id ?? 0);

  protected readonly isLoaded = signal(false);
  private readonly vacation = signal<CustomerVacation | undefined>(undefined);
  protected readonly isActive = computed(() => !!this.vacation()?.Active);
  protected readonly start = signal(presetDay(this.today()));
  protected readonly end = signal(presetDay(this.today()));
  protected readonly dayCount = computed(() => countDays(this.start().day, this.end().day));
  protected readonly saving = new Busy();
  private readonly cancelling = new Busy();

  constructor() {
    effect((onCleanup) => {
      this.subscriptionId();
      const timer = setTimeout(() => untracked(() => this.getVacationData()), loadDelayMs);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /** Loads the vacation again when the customer returns. A failure isn't shown: saving checks everything again. */
  readonly ionViewWillEnter = reloadOnReturn(() => this.isLoaded() && this.loadVacation().catch(() => undefined));

  private async getVacationData(): Promise<void> {
    this.isLoaded.set(false);
    this.chooseToday();
    await this.loadVacation().catch((failure: unknown) => this.isInFront() && this.common.showFailure(failure));
    this.isLoaded.set(true);
  }

  /** Loads the vacation. Days that the customer has chosen stay. */
  private async loadVacation(): Promise<void> {
    const request = this.service.getVacation(this.subscriptionId());
    const vacation = await this.latestRequest.ask(this.common.ask(request, 'r'));
    this.vacation.set(vacation);
    const toPresetDay = (date?: string) => presetDay(this.calendar.dayOf(date) ?? this.today());
    this.start.update((old) => (old.isFromCalendar ? old : toPresetDay(vacation?.StartDate)));
    this.end.update((old) => (old.isFromCalendar ? old : toPresetDay(vacation?.EndDate)));
  }

  private chooseToday(): void {
    this.start.set(presetDay(this.today()));
    this.end.set(presetDay(this.today()));
  }

  protected onVacationSubmitClick(): void {
    void this.saving.run(async () => {
      if (this.start().day <= this.end().day) return this.setVacation();
      this.common.showErrorToast(this.common.getLanguageResoureString('state.date.less.than.end.date'));
      this.chooseToday();
    });
  }

  private async setVacation(): Promise<void> {
    try {
      const savedVacation = await this.common.ask(this.service.setVacation(this.createForm()), 'r');
      const start = this.calendar.dayOf(savedVacation?.StartDate) ?? this.start().day;
      const end = this.calendar.dayOf(savedVacation?.EndDate) ?? this.end().day;
      const [from, to] = [start, end].map((day) => this.dayPipe.transform(`${day}`));
      const text = (key: string) => this.common.getLanguageResoureString(key);
      const isLater = start > this.start().day;
      const startNotice = isLater ? `${text('vacation.too.late.today')} ` : '';
      this.common.showSuccessToast(
        `${startNotice}${text('vacation.paused.from')} ${from === to ? from : `${from} – ${to}`}`,
      );
      this.openIfInFront(this.values.CustomerAppOnAppInitFirstPagePath);
    } catch (failure) {
      this.common.showFailure(failure);
      if (isRefusal(failure) && this.subscription()) await this.reloadAfterRefusal();
    }
  }

  /**
   * Loads the vacation again after a refusal. If the server refuses this too, the subscription has ended, so the list
   * of subscriptions opens.
   */
  private async reloadAfterRefusal(): Promise<void> {
    await this.loadVacation().catch((failure: unknown) => {
      if (isRefusal(failure) && this.isInFront()) void this.stack.goBack('/subscription-history');
    });
  }

  private createForm(): VacationForm {
    return {
      StartDateString: dayForRequest(this.start()),
      EndDateString: dayForRequest(this.end()),
      StartDate: this.openedAt,
      EndDate: this.openedAt,
      CustomerId: this.service.getCustomerId() ?? 0,
      SubscriptionId: this.subscriptionId(),
      Id: this.vacation()?.Id ?? 0,
      Active: true,
      Update: this.isActive(),
      Cancel: !!this.state()?.CancelSubscription,
    };
  }

  protected async opencancelVacation(): Promise<void> {
    if (!(await this.confirmResume('subtitle')) || !this.isInFront()) return;
    await this.cancelling.run(async () => {
      try {
        const { r } = await this.common.ask(this.service.cancelVacation(this.subscriptionId()));
        this.common.showSuccessToast(r || 'subscription.vacation.cancelled.successfully');
        this.openIfInFront('/food-delivery-home');
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  private openIfInFront(path: string): void {
    if (this.isInFront()) void this.stack.replacePage(path);
  }
}
