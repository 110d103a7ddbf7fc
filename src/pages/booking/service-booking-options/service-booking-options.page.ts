import {
  Component,
  computed,
  effect,
  inject,
  linkedSignal,
  resource,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, calendarOutline, homeOutline, locationOutline, storefrontOutline } from 'ionicons/icons';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { storedPlaceTexts } from '../../../services/place/place-line.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { Today } from '../../../utility/texts/today.ts';
import { bookingModel, presetKind, presetPlace, type BookingKind, type OfferedService } from '../booking-choice.ts';
import { comingDays, type DateRange } from '../date-range.ts';
import { DayShelfComponent } from '../day-shelf.component.ts';

addIcons({ arrowForward, calendarOutline, homeOutline, locationOutline, storefrontOutline });

/** How many of the next days can be chosen without opening the calendar. */
const daysAhead = 10;
const maxDay = new CalendarDay(2050, 12, 31);
/** Any Sunday. The seven weekdays that the page shows are computed from it. */
const anySunday = new CalendarDay(2023, 1, 1);

/** The first step of a booking: the customer chooses where and when the service is done. */
@Component({
  selector: 'app-service-booking-options',
  templateUrl: './service-booking-options.page.html',
  styles: `
    section {
      position: relative;
    }
    .place {
      margin-top: var(--s3);
    }
  `,
  imports: [IONIC, SHARED, DayShelfComponent],
})
export class ServiceBookingOptionsPage {
  private readonly common = inject(CommonUtility);
  private readonly content = viewChild.required(IonContent);
  private readonly dialogs = inject(Dialogs);
  private readonly isInFront = inFront();
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly serviceBookingService = inject(ServiceBookingService);
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ serviceDetails?: string }>();
  protected readonly service = computed(
    () => JSON.parse(this.state()?.serviceDetails ?? 'null') as OfferedService | null,
  );
  protected readonly settings = resource({
    loader: async () =>
      (await this.common.askWithStatusCheck(this.serviceBookingService.GetServiceBookingSettings(), 'r')) ?? {},
  });
  private readonly loadedSettings = computed(() => (this.settings.hasValue() ? this.settings.value() : undefined));

  protected readonly lookingFor = linkedSignal(() => {
    const [settings, service] = [this.loadedSettings(), this.service()];
    return settings && service ? presetPlace(settings, service) : undefined;
  });
  /** The customer's address. The service is done there, unless the customer goes to the provider. */
  protected readonly placeText = signal(this.readPlaceText());
  protected readonly bookingType = linkedSignal(() => {
    this.service(); // read here so that the choice is reset when the service changes
    const settings = this.loadedSettings();
    return settings && presetKind(settings);
  });

  protected readonly shiftDate = signal<CalendarDay | undefined>(undefined);
  protected readonly nextDays = computed(() =>
    Array.from({ length: daysAhead }, (_, index) => this.today().plus(index + 1)),
  );
  private readonly range = signal<DateRange | undefined>(undefined);
  protected readonly rangeDays = computed(() => {
    const range = this.range();
    return range ? comingDays(range, this.today()) : [];
  });
  protected readonly weekdays = Array.from({ length: 7 }, (_, index) =>
    anySunday.plus(firstWeekday(this.labels.tag) + index),
  );
  protected readonly coveredWeekdays = computed(() => new Set(this.rangeDays().map(({ weekday }) => weekday)));
  /** Whether the customer has tapped "Find providers" before everything was chosen. */
  protected readonly isIncomplete = signal(false);
  private readonly choosingRange = new Busy();
  private previousRange?: DateRange;

  /** The chosen days, without those that have passed. */
  protected readonly days = computed((): readonly CalendarDay[] => {
    const bookingType = this.bookingType();
    if (bookingType === 'multiShift') return this.rangeDays();
    const day = bookingType === 'bookNow' ? this.today() : bookingType && this.shiftDate();
    return day && day >= this.today() ? [day] : [];
  });

  constructor() {
    redirectIfMissing(this.service, '/service-booking-service-list');
    effect(() => {
      this.service();
      untracked(() => this.clearDays());
    });
  }

  private readPlaceText() {
    const address = this.place.address();
    return address && storedPlaceTexts(address);
  }

  protected async changePlace(): Promise<void> {
    await this.popups.chooseAddress();
    this.placeText.set(this.readPlaceText());
  }

  /** Sets the kind of booking and clears the chosen days, even if the customer taps the same kind again. */
  protected CheckBookType(kind: BookingKind): void {
    this.bookingType.set(kind);
    this.clearDays();
  }

  private clearDays(): void {
    this.shiftDate.set(undefined);
    this.range.set(undefined);
    this.isIncomplete.set(false);
  }

  protected async chooseOtherDay(): Promise<void> {
    const tomorrow = this.today().plus(1);
    const day = await this.popups.chooseDay(this.shiftDate() ?? tomorrow, tomorrow, maxDay);
    if (day) this.shiftDate.set(day);
  }

  protected RedirectToDatePickerPage(): void {
    void this.choosingRange.run(() => this.chooseRange());
  }

  private async chooseRange(): Promise<void> {
    const modalPage = loadNow(
      async () =>
        (await import('../service-booking-option-date-picker-modal/service-booking-option-date-picker-modal.page.ts'))
          .ServiceBookingOptionDatePickerModalPage,
    );
    const { formDate, shift, toDate } = this.previousRange ?? {};
    const range = await this.dialogs.open<DateRange>(
      modalPage,
      { today: this.today().toDate(), shift, FormDate: formDate, ToDate: toDate },
      {
        cssClass: 'sheet',
        enterAnimation: this.common.enterAnimatiFilterModal(),
        leaveAnimation: this.common.leaveanimationFilterModal(),
      },
    );
    if (!range) return;
    this.previousRange = range;
    this.range.set(range);
  }

  /** Opens the list of providers if everything is chosen; otherwise shows what is missing. */
  protected redirectToServiceBookingVendorPage(): void {
    const [days, bookingType] = [this.days(), this.bookingType()];
    if (!days.length || !bookingType) {
      this.isIncomplete.set(true);
      void this.content().scrollToBottom(300);
      return;
    }
    this.values.bookingDataModel = bookingModel(this.service()!.Id, this.lookingFor(), bookingType, days);
    void this.navigation.navigateForward('/service-booking-vendor-list');
  }
}
