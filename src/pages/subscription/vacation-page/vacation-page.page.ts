import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { refresh } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { CustomerVacation, MealSubscription, VacationForm } from '../../../records/subscription.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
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
  imports: [ChangedTermsComponent, IONIC, SHARED],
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

  private readonly terms = computed((): Terms => {
    const vacation = this.isActive() ? this.vacation() : undefined;
    return {
      'vacation.label.StartDate': this.dayPipe.transform(`${this.start().day}`),
      'vacation.label.EndDate': this.dayPipe.transform(`${this.end().day}`),
      'vacation.current': vacation ? this.daysText(vacation.StartDate, vacation.EndDate) : this.text('vacation.none'),
    };
  });
  protected readonly agreement = new Agreement(this.terms);

  constructor() {
    effect((onCleanup) => {
      this.subscriptionId();
      const timer = setTimeout(() => untracked(() => this.getVacationData()), loadDelayMs);
      onCleanup(() => clearTimeout(timer));
    });
    const dayChanges = this.calendar.changes.pipe(takeUntilDestroyed());
    dayChanges.subscribe(() => this.refreshIfLoaded());
  }

  readonly ionViewWillEnter = reloadOnReturn(() => this.refreshIfLoaded());

  /** Loads the vacation again. A failure isn't shown, because saving checks everything again. */
  private refreshIfLoaded(): void {
    if (this.isLoaded()) void this.refresh().catch(() => undefined);
  }

  private async getVacationData(): Promise<void> {
    this.isLoaded.set(false);
    this.vacation.set(undefined);
    this.chooseToday();
    try {
      this.showVacation(await this.latestRequest.ask(this.loadVacation()));
    } catch (failure) {
      await this.showFailure(failure);
    }
    this.isLoaded.set(true);
  }

  private loadVacation(): Promise<CustomerVacation | undefined> {
    return this.common.ask(this.service.getVacation(this.subscriptionId()), 'r');
  }

  private async refresh(): Promise<void> {
    const vacation = await this.latestRequest.ask(this.loadVacation());
    this.agreement.update(() => this.showVacation(vacation));
  }

  /** Shows the days of the vacation, or else today. Days that the customer has chosen stay until they are over. */
  private showVacation(vacation: CustomerVacation | undefined): void {
    this.vacation.set(vacation);
    const today = this.today();
    const presetUnlessChosen = (old: VacationDay, date?: string) =>
      old.isFromCalendar && old.day >= today ? old : presetDay(this.calendar.dayOf(date) ?? today);
    this.start.update((old) => presetUnlessChosen(old, vacation?.StartDate));
    this.end.update((old) => presetUnlessChosen(old, vacation?.EndDate));
  }

  private chooseToday(): void {
    this.start.set(presetDay(this.today()));
    this.end.set(presetDay(this.today()));
  }

  protected onVacationSubmitClick(): void {
    void this.saving.run(async () => {
      if (this.start().day <= this.end().day) return (await this.isUnchanged()) && this.setVacation();
      this.common.showErrorToast(this.text('state.date.less.than.end.date'));
      this.chooseToday();
    });
  }

  /**
   * Call it before the current vacation is replaced or ended. If it was set or changed on another device, the customer
   * has to read that first. So this loads it again, and returns true only if the page has shown it before the tap.
   */
  private async isUnchanged(): Promise<boolean> {
    const isStillShown = this.agreement.accept();
    try {
      const vacation = await this.loadVacation();
      this.agreement.update(() => this.vacation.set(vacation));
      return isStillShown() && this.isInFront();
    } catch (failure) {
      await this.showFailure(failure);
      return false;
    }
  }

  private async setVacation(): Promise<void> {
    try {
      const savedVacation = await this.common.ask(this.service.setVacation(this.createForm()), 'r');
      const { EndDate = `${this.end().day}`, StartDate = `${this.start().day}` } = savedVacation ?? {};
      const isLater = this.calendar.dayOf(StartDate)! > this.start().day;
      const startNotice = isLater ? `${this.text('vacation.too.late.today')} ` : '';
      this.common.showSuccessToast(
        `${startNotice}${this.text('vacation.paused.from')} ${this.daysText(StartDate, EndDate)}`,
      );
      this.openIfInFront(this.values.CustomerAppOnAppInitFirstPagePath);
    } catch (failure) {
      this.common.showFailure(failure);
    }
  }

  /** Tells the customer why the vacation can't be loaded. If a single subscription is refused, it has ended. */
  private async showFailure(failure: unknown): Promise<void> {
    if (!this.isInFront()) return;
    this.common.showFailure(failure);
    if (hasReason(failure) && this.subscription()) await this.stack.goBack('/subscription-history');
  }

  private text(key: string): string {
    return this.common.getLanguageResoureString(key);
  }

  private daysText(...dates: string[]): string {
    return [...new Set(dates.map((date) => this.dayPipe.transform(date)))].join(' – ');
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
      if (!(await this.isUnchanged())) return this.showVacation(this.vacation());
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
