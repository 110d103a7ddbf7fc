/*
 * Lets the customer put together a subscription and hands it to the review page. The server's
 * reply, the choices and the current day are separate signals, and `plan` combines them into one
 * view that the errors and the terms are derived from. Edits of the plan go through `change`,
 * which starts from the choices in `plan` and not from the stored ones. The data is loaded again
 * when the page is entered, when the day changes and before the review, and the agreement finds
 * out which terms have changed meanwhile.
 */
import { Component, ElementRef, computed, effect, inject, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { add, arrowForward, calendarOutline, locationOutline, remove, warning } from 'ionicons/icons';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import { SubscriptionScheduleType, type SubscriptionType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { CustomerAddress } from '../../../records/location.ts';
import type { SubscriptionInfo } from '../../../records/subscription.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { storedPlaceTexts } from '../../../services/place/place-line.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { hasReason } from '../../../utility/asking/failures.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { failureHandler } from '../../../utility/pages/failure-handler.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { Today } from '../../../utility/texts/today.ts';
import { PlanDraft } from '../plan-draft.ts';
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
import { planTerms, planView } from './plan-view.ts';

// Runs once when the module is loaded, so that the template can use these icons by name.
addIcons({ add, arrowForward, calendarOutline, locationOutline, remove, warning });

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
  imports: [ChangedTermsComponent, IONIC, SHARED],
  providers: [DayPipe],
})
export class SubscriptionPagePage {
  protected readonly Weekly = Weekly;
  protected readonly popups = inject(Popups);
  private readonly accounts = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly dayPipe = inject(DayPipe);
  private readonly dialogs = inject(Dialogs);
  private readonly draft = inject(PlanDraft);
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
  /**
   * Without a navigation state the id is 0, so the effect in the constructor still has a number to
   * ask for.
   */
  private readonly productId = computed(() => this.state()?.productId ?? 0);
  /** The server's reply, kept unchanged, because most of it is sent back with the customer's choices. */
  private readonly subscriptionModel = signal<SubscriptionInfo | undefined>(undefined);
  /**
   * The form works with this converted copy, while `review` sends data from the unconverted reply.
   * Setting `subscriptionModel` is enough to update it.
   */
  private readonly subscriptionInfo = computed(() => {
    const subscription = this.subscriptionModel();
    return subscription && withIsoDays(subscription, (date) => this.today.dayOf(date));
  });
  /**
   * The choices as they were last set, some of which may have become impossible since. Read them
   * through `plan`, which checks them against the current reply and day.
   */
  private readonly choices = signal<PlanChoices | undefined>(undefined);

  /** The day that counts as today on this page. After midnight it changes together with the delivery times. */
  private readonly day = signal(this.today.day());
  /** The address to which the meals are delivered; undefined if the customer has to choose one. */
  protected readonly address = signal(this.place.address());
  protected readonly addressTexts = computed(() => storedPlaceTexts(this.address() ?? {}));

  /**
   * Undefined until both a reply and choices are there. A new reply or day recomputes the plan but
   * leaves the stored choices alone. They are replaced by the reduced ones only at the next edit.
   */
  protected readonly plan = computed(() => {
    const [info, choices, today] = [this.subscriptionInfo(), this.choices(), this.day()];
    return info && choices && planView(info, possibleChoices(choices, info, today), today);
  });
  /** The schedule whose days the customer is choosing. The plan gets this schedule only when the days are confirmed. */
  private readonly scheduleBeingChosen = signal<SubscriptionScheduleType | undefined>(undefined);
  /**
   * While the day sheet is open, the schedule being chosen hides the plan's own. If the sheet
   * closes without days, the plan's schedule shows again.
   */
  protected readonly schedule = computed(() => this.scheduleBeingChosen() ?? this.plan()?.choices.schedule);
  protected readonly hasDayChoice = computed(() => hasDayChoice(this.schedule()));
  protected readonly reviewing = new Busy();
  /**
   * `checkChoices` sets this back to false once nothing is missing, so a choice that is lost in a
   * later refresh shows no error before the next attempt.
   */
  private readonly hasTriedToReview = signal(false);
  /** The label keys of the errors for missing choices. Empty until the customer has tried to continue. */
  protected readonly errorLabels = computed(() => {
    const plan = this.plan();
    return plan && this.hasTriedToReview() ? missingChoices(plan.choices) : {};
  });

  /**
   * Texts by label key, as the customer sees them. A change counts as soon as the text differs,
   * whether it comes from the vendor, the day or the address.
   */
  private readonly terms = computed((): Terms => {
    const plan = this.plan();
    if (!plan) return {};
    // If the lookup of the name gives nothing, the name itself is used. Empty parts are left out,
    // so an address without a name doesn't start with a comma.
    const { address, name } = this.addressTexts();
    return {
      ...planTerms(plan, this.dayPipe.transform(`${plan.choices.start}`)),
      'order.deliveryaddress': [this.common.getLanguageResoureString(name) || name, address].filter(Boolean).join(', '),
    };
  });
  /**
   * Has to stay below `terms`, because field initializers run from top to bottom and `terms` would
   * still be undefined further up.
   */
  protected readonly agreement = new Agreement(this.terms);

  constructor() {
    // Reading `productId` makes the effect run again for another product. `untracked` keeps
    // signals that are read while the loading starts from triggering it too.
    effect(() => {
      this.productId();
      untracked(() => void this.getSubscriptionInfo());
    });
    // `takeUntilDestroyed` without an argument needs an injection context, so this subscription
    // belongs in the constructor.
    this.today.changes.pipe(takeUntilDestroyed()).subscribe(() => void this.refresh());
  }

  /**
   * Ionic keeps a page alive below the pages opened from it, so this also runs when the customer
   * comes back, unlike the constructor. On the first visit `refresh` returns at once if the first
   * reply isn't there yet.
   */
  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    void this.refresh();
  }

  /**
   * Starts from nothing for the current product. Removing the old reply first makes `plan`
   * undefined, so the previous product isn't shown during the wait, and the draft is emptied with
   * it.
   */
  private async getSubscriptionInfo(): Promise<void> {
    this.subscriptionModel.set(undefined);
    this.draft.clear();
    try {
      const info = await this.latestRequest.ask(this.loadInfo());
      // The order matters: `initialChoices` needs the new day and `subscriptionInfo`, which is
      // undefined until the model is set.
      this.day.set(this.today.day());
      this.subscriptionModel.set(info);
      this.choices.set(initialChoices(this.subscriptionInfo()!, this.day()));
      this.agreement.accept(); // there is nothing yet that could have changed
    } catch (failure) {
      await this.handleFailure(failure, true);
    }
  }

  private loadInfo(): Promise<SubscriptionInfo> {
    return this.common.require(this.orders.getSubscriptionInfo(this.productId()), 'r');
  }

  /**
   * Loads everything again, because the vendor may have changed something, or a delivery time may be over by now. The
   * choices that are still possible stay, and the page names the others.
   */
  private async refresh(): Promise<void> {
    const productId = this.productId();
    // Without a reply the first loading is still running or has failed, so there are no terms to
    // compare with.
    if (!this.subscriptionModel()) return;
    // A lost connection isn't shown, because the review page loads everything again.
    const [info, addressBook] = await Promise.all([
      this.loadInfo().catch((failure) => (hasReason(failure) ? this.handleFailure(failure, true) : undefined)),
      this.common.ask(this.accounts.getAddressApi(), 'r').catch(() => undefined),
    ]);
    if (productId !== this.productId()) return; // the page has been opened for another product
    // Everything changes inside one update, so the agreement can compare the terms before and
    // after it. A part that couldn't be loaded keeps its old value, but the day moves on in any
    // case.
    this.agreement.update(() => {
      this.day.set(this.today.day());
      if (info) this.subscriptionModel.set(info);
      if (addressBook) this.updateAddress(addressBook.Addresses);
    });
  }

  /** The customer may have changed or deleted the address on another device. */
  private updateAddress(addresses: readonly CustomerAddress[]): void {
    // Has to come before `address()` is read, because it brings the stored place in line with the
    // saved addresses.
    this.place.updateFromSaved(addresses);
    const address = this.place.address();
    // An address whose Id is no longer saved is dropped: with saved Ids 3 and 8, an address with
    // Id 5 becomes undefined. An address without an Id can't be looked up in the list, so it
    // stays.
    this.address.set(address?.Id && !addresses.some(({ Id }) => Id === address.Id) ? undefined : address);
  }

  protected async changeAddress(): Promise<void> {
    // The address on this page is a copy, so it has to be taken over after a choice. If the popup
    // gives no choice, the old one stays.
    if (await this.popups.chooseAddress('FoodDeliveryVendorDetails')) this.address.set(this.place.address());
  }

  /**
   * Gives `update` the reduced choices and the converted info, and does nothing while there is no
   * plan. `update` has to return a new object instead of altering the given one, because a signal
   * that is set to the same object doesn't notify anyone.
   */
  private change(update: (choices: PlanChoices, info: SubscriptionInfo) => PlanChoices): void {
    const plan = this.plan();
    if (plan) this.choices.set(update(plan.choices, plan.info));
  }

  protected changeSubscriptionType(value: unknown): void {
    const type = Number(value) as SubscriptionType;
    // Picking the current type again returns the same choices, so `withType` doesn't run.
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
    // A null leaves the present first day as it is.
    if (start) this.change((choices) => withStart(choices, start));
  }

  protected selectedSchedule(value: number): void {
    const schedule = value as SubscriptionScheduleType;
    // Monthly and weekly schedules take effect only after the sheet has returned days. The others
    // apply at once.
    if (hasDayChoice(schedule)) void this.openModal(schedule);
    else this.change((choices, info) => withSchedule(choices, schedule, info));
  }

  private async openModal(schedule: ScheduleWithDayChoice): Promise<void> {
    const plan = this.plan();
    // `scheduleBeingChosen` also keeps a second sheet from opening on top of the first. This
    // relies on Monthly and Weekly not being 0.
    if (!plan || this.scheduleBeingChosen()) return;
    const isMonthly = schedule === Monthly;
    const props = { info: plan.info, confirmedChoices: plan.choices, isMonthly };
    this.scheduleBeingChosen.set(schedule);
    try {
      const days = await this.dialogs.open<DayChoices>(DaySheetComponent, props, { cssClass: ['sheet', 'fit'] });
      // `change` reads the plan again here, so a refresh that happened while the sheet was open
      // isn't undone by the older choices in `props`.
      if (days) this.change((choices) => (isMonthly ? withMonthDays : withWeekdays)(choices, days));
    } finally {
      // This has to happen even if the sheet fails. Otherwise the page would go on showing the
      // unconfirmed schedule, and `openModal` would refuse to open again.
      this.scheduleBeingChosen.set(undefined);
    }
  }

  /** Returns true if nothing is missing. Otherwise asks for the first missing choice. */
  private checkChoices(): boolean {
    // Has to be set before `errorLabels` is read, because that stays empty until the customer has
    // tried to continue.
    this.hasTriedToReview.set(true);
    // The order in which `missingChoices` adds its keys decides which choice is asked for first.
    const [firstMissingChoice] = Object.entries(this.errorLabels());
    this.hasTriedToReview.set(!!firstMissingChoice);
    if (!firstMissingChoice) return true;
    const [choice, label] = firstMissingChoice;
    this.common.showErrorToast(this.common.getLanguageResoureString(label));
    // The key of the choice has to match a `data-choice` attribute around a button in the
    // template, or the focus stays where it is.
    this.element.querySelector<HTMLElement>(`[data-choice=${choice}] button`)?.focus();
    return false;
  }

  protected review(): void {
    void this.reviewing.run(async () => {
      if (!this.checkChoices()) return;
      // Takes the terms now on the page as agreed before loading again, so that what `changes`
      // returns afterwards came up during this review.
      this.agreement.accept();
      await this.refresh();
      // The choices are checked a second time because the refresh may have removed one, such as a
      // slot whose time is over. The customer may also have left the page during the wait.
      if (!this.isInFront() || !this.checkChoices()) return;
      if (!this.address()?.Id) await this.changeAddress(); // a subscription needs a saved address
      // With changed terms the page stays open, so the customer sees them before going on.
      if (!this.address()?.Id || this.agreement.changes().length || !this.isInFront()) return;
      const addressAndLanguage = { address: this.address(), languageId: this.values.selectedLanguageId };
      const state = { review: chosenSubscription(this.subscriptionModel()!, this.plan()!.choices, addressAndLanguage) };
      await this.stack.openStep('/subscription-review-page', 'review', state);
    });
  }
}
