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
import { isUnanswered } from '../../../utility/asking/retry-until-answered.ts';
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

const resumedLabel = 'subscription.vacation.cancelled.successfully';

/** A change of the vacation that the customer can make on this page. */
interface VacationChange {
  /** Sends the request, and returns the message about its success. */
  send: () => Promise<string>;
  /** Returns the same message if the given vacation shows that the server has made the change. */
  findResult: (vacation: CustomerVacation | undefined) => string | false;
  /** The path of the page that opens then. */
  nextPath: () => string;
}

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

  private readonly setVacation: VacationChange = {
    send: async () => this.savedText(await this.common.ask(this.service.setVacation(this.createForm()), 'r')),
    findResult: (vacation) => this.isChosen(vacation) && this.savedText(vacation),
    nextPath: () => this.values.CustomerAppOnAppInitFirstPagePath,
  };
  private readonly cancelVacation: VacationChange = {
    send: async () => (await this.common.ask(this.service.cancelVacation(this.subscriptionId()))).r || resumedLabel,
    findResult: (vacation) => !vacation?.Active && resumedLabel,
    nextPath: () => '/food-delivery-home',
  };
  /** The customer's last change if its answer was lost, so that the server may have made it. */
  private unansweredChange?: VacationChange;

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
    if (!this.finishUnanswered(vacation)) this.agreement.update(() => this.showVacation(vacation));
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
      if (this.start().day <= this.end().day) return this.make(this.setVacation);
      this.common.showErrorToast(this.text('state.date.less.than.end.date'));
      this.chooseToday();
    });
  }

  private async make(change: VacationChange): Promise<void> {
    if (!(await this.isUnchanged(change))) return;
    try {
      this.finish(change, await change.send());
    } catch (failure) {
      if (!isUnanswered(failure)) return this.common.showFailure(failure);
      this.unansweredChange = change;
      const finishIfMade = (vacation: CustomerVacation | undefined) => this.finishUnanswered(vacation);
      const isMade = await this.loadVacation().then(finishIfMade, () => false);
      if (!isMade) this.common.showFailure(failure);
    }
  }

  /**
   * Call it before the current vacation is replaced or ended. If it was set or changed on another device, the customer
   * has to read that first. So this loads it again, and returns true only if the page has shown it before the tap. It
   * also returns false if nothing is left to do, because the customer's last try has succeeded without an answer.
   */
  private async isUnchanged(change: VacationChange): Promise<boolean> {
    const isStillShown = this.agreement.accept();
    if (this.unansweredChange !== change) this.unansweredChange = undefined; // the customer wants something else now
    try {
      const vacation = await this.loadVacation();
      if (this.finishUnanswered(vacation)) return false;
      this.agreement.update(() => this.vacation.set(vacation));
      return isStillShown() && this.isInFront();
    } catch (failure) {
      await this.showFailure(failure);
      return false;
    }
  }

  /** Tells the customer if the vacation shows that a change without an answer was made. Returns false if it wasn't. */
  private finishUnanswered(vacation: CustomerVacation | undefined): boolean {
    const change = this.unansweredChange;
    const message = change?.findResult(vacation);
    if (!change || !message) return false;
    this.finish(change, message);
    return true;
  }

  private finish({ nextPath }: VacationChange, message: string): void {
    this.unansweredChange = undefined;
    this.common.showSuccessToast(message);
    if (this.isInFront()) void this.stack.replacePage(nextPath());
  }

  /**
   * True if a vacation is new and has the chosen days. If it came too late for today's meal, the server has let it begin
   * tomorrow.
   */
  private isChosen(vacation: CustomerVacation | undefined): boolean {
    const shown = this.vacation();
    if (!vacation?.Active || (vacation.StartDate === shown?.StartDate && vacation.EndDate === shown.EndDate))
      return false;
    const [start, end] = [vacation.StartDate, vacation.EndDate].map((date) => `${this.calendar.dayOf(date)}`);
    const chosenStart = this.start().day;
    const starts = chosenStart > this.today() ? [chosenStart] : [chosenStart, this.today().plus(1)];
    return end === `${this.end().day}` && starts.map(String).includes(start);
  }

  private savedText(vacation: CustomerVacation | undefined): string {
    const { EndDate = `${this.end().day}`, StartDate = `${this.start().day}` } = vacation ?? {};
    const isLater = this.calendar.dayOf(StartDate)! > this.start().day;
    const startNotice = isLater ? `${this.text('vacation.too.late.today')} ` : '';
    return `${startNotice}${this.text('vacation.paused.from')} ${this.daysText(StartDate, EndDate)}`;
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
    await this.cancelling.run(() => this.make(this.cancelVacation));
    this.showVacation(this.vacation()); // another device may have changed it
  }
}
