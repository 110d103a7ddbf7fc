import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { KIT } from '../../../components/kit.ts';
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
import { whenUncovered } from '../../../utility/pages/when-uncovered.ts';
import { Today } from '../../../utility/texts/today.ts';
import { resumeQuestion } from '../resume-question.ts';
import { countDays, sentDay, type VacationDay } from './vacation-days.ts';

addIcons({ refresh });

/** The vacation is asked for so much later, when the page has come to rest. */
const settledAfterMs = 1000;

const unpicked = (day: CalendarDay): VacationDay => ({ day, isPicked: false });

/** Days without deliveries: of all subscriptions, or of the one with which the page is opened. */
@Component({
  selector: 'app-vacation-page',
  templateUrl: './vacation-page.page.html',
  imports: [KIT, SHARED],
  providers: [DayPipe],
})
export class VacationPagePage {
  private readonly asksToResume = resumeQuestion();
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly loading = new LatestRequest();
  private readonly service = inject(OrderService);
  private readonly stack = inject(Stack);
  private readonly calendar = inject(Today);
  protected readonly today = this.calendar.day;
  private readonly values = inject(AppVariables);
  private readonly written = inject(DayPipe);
  private readonly openedAt = new Date().toISOString();

  private readonly state = navigationState<{ Subscription?: MealSubscription; CancelSubscription?: boolean }>();
  protected readonly subscription = computed(() => this.state()?.Subscription);
  /** 0 stands for all subscriptions. */
  private readonly subscriptionId = computed(() => this.subscription()?.Id ?? 0);

  protected readonly isLoaded = signal(false);
  private readonly vacation = signal<CustomerVacation | undefined>(undefined);
  protected readonly isActive = computed(() => !!this.vacation()?.Active);
  protected readonly start = signal(unpicked(this.today()));
  protected readonly end = signal(unpicked(this.today()));
  protected readonly count = computed(() => countDays(this.start().day, this.end().day));
  protected readonly saving = new Busy();
  private readonly cancelling = new Busy();

  constructor() {
    effect((stop) => {
      this.subscriptionId();
      const timer = setTimeout(() => untracked(() => this.getVacationData()), settledAfterMs);
      stop(() => clearTimeout(timer));
    });
  }

  /** Saving finds out whatever is wrong. */
  readonly ionViewWillEnter = whenUncovered(() => this.isLoaded() && this.read().catch(() => undefined));

  private async getVacationData(): Promise<void> {
    this.isLoaded.set(false);
    this.chooseToday();
    await this.read().catch((failure: unknown) => this.isInFront() && this.common.showFailure(failure));
    this.isLoaded.set(true);
  }

  /** Days that the customer has picked stay. */
  private async read(): Promise<void> {
    const request = this.service.getVacation(this.subscriptionId());
    const vacation = await this.loading.ask(this.common.ask(request, 'r'));
    this.vacation.set(vacation);
    const day = (date?: string) => unpicked(this.calendar.dayOf(date) ?? this.today());
    this.start.update((old) => (old.isPicked ? old : day(vacation?.StartDate)));
    this.end.update((old) => (old.isPicked ? old : day(vacation?.EndDate)));
  }

  private chooseToday(): void {
    this.start.set(unpicked(this.today()));
    this.end.set(unpicked(this.today()));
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
      const saved = await this.common.ask(this.service.setVacation(this.form()), 'r');
      const start = this.calendar.dayOf(saved?.StartDate) ?? this.start().day;
      const end = this.calendar.dayOf(saved?.EndDate) ?? this.end().day;
      const [from, to] = [start, end].map((day) => this.written.transform(`${day}`));
      const text = (key: string) => this.common.getLanguageResoureString(key);
      const isLater = start > this.start().day;
      const late = isLater ? `${text('vacation.too.late.today')} ` : '';
      this.common.showSuccessToast(`${late}${text('vacation.paused.from')} ${from === to ? from : `${from} – ${to}`}`);
      this.leaveFor(this.values.CustomerAppOnAppInitFirstPagePath);
    } catch (failure) {
      this.common.showFailure(failure);
      if (isRefusal(failure) && this.subscription()) await this.lookAgain();
    }
  }

  /** A subscription that has ended meanwhile has no days off any more: the list says what has become of it. */
  private async lookAgain(): Promise<void> {
    await this.read().catch((failure: unknown) => {
      if (isRefusal(failure) && this.isInFront()) void this.stack.goBack('/subscription-history');
    });
  }

  private form(): VacationForm {
    return {
      StartDateString: sentDay(this.start()),
      EndDateString: sentDay(this.end()),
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
    if (!(await this.asksToResume('subtitle')) || !this.isInFront()) return;
    await this.cancelling.run(async () => {
      try {
        const { r } = await this.common.ask(this.service.cancelVacation(this.subscriptionId()));
        this.common.showSuccessToast(r || 'subscription.vacation.cancelled.successfully');
        this.leaveFor('/food-delivery-home');
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  /** Whoever has gone back meanwhile stays there. */
  private leaveFor(path: string): void {
    if (this.isInFront()) void this.stack.replacePage(path);
  }
}
