/*
 * Collects the place, the kind and the days of a booking and hands them to the list of providers.
 * The service arrives as JSON in the navigation state and the settings come from the server;
 * together they form the offers, from which the place and the kind get their preset values. The
 * kind decides which signal supplies the days: today, a single tapped day or a range from the
 * calendar. The same choices feed the agreement as readable terms. Another service or another tap
 * on a kind empties the chosen days, while freshly loaded settings keep a choice that is still
 * offered.
 */
import { Component, computed, effect, inject, linkedSignal, signal, untracked, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowForward, calendarOutline, homeOutline, locationOutline, storefrontOutline } from 'ionicons/icons';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { IONIC } from '../../../components/kit.ts';
import { DayPipe } from '../../../components/pipes/day.pipe.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { agreedToday } from '../../../components/widgets/agreement/agreed-today.ts';
import { Agreement } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { ServiceBookingSettings } from '../../../records/booking.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { storedPlaceTexts } from '../../../services/place/place-line.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { firstWeekday } from '../../../utility/texts/first-weekday.ts';
import { BookingDays } from '../booking-days.ts';
import {
  bookingModel,
  offeredKinds,
  offeredPlaces,
  presetKind,
  presetPlace,
  type BookingKind,
  type LookingFor,
  type OfferedService,
} from '../booking-choice.ts';
import { comingDays, type DateRange } from '../date-range.ts';
import { DayShelfComponent } from '../day-shelf.component.ts';

// Registers the icons by name, so that the template can use them without loading them from a URL.
addIcons({ arrowForward, calendarOutline, homeOutline, locationOutline, storefrontOutline });

/** How many of the next days can be chosen without opening the calendar. */
const daysAhead = 10;
/** Any Sunday. The seven weekdays that the page shows are computed from it. */
const anySunday = new CalendarDay(2023, 1, 1);

/**
 * The values are text keys, not texts; the agreement below translates them. The Record type makes
 * the compiler demand a key for each place, and the same holds for the kinds.
 */
const placeLabels: Record<LookingFor, string> = {
  inCall: 'ServiceBooking.LookingFor.InCall',
  outCall: 'ServiceBooking.LookingFor.OutCall',
};
const kindLabels: Record<BookingKind, string> = {
  bookNow: 'ServiceBooking.BookingType.BookNow',
  singleShift: 'ServiceBooking.BookingType.SingleShift',
  multiShift: 'ServiceBooking.BookingType.MultiShift',
};

/**
 * Null means that there is no service; undefined means that the service is known but its settings
 * are not loaded yet.
 */
type Offers = { service: OfferedService; settings: ServiceBookingSettings } | null | undefined;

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
  imports: [ChangedTermsComponent, DayShelfComponent, IONIC, SHARED],
})
export class ServiceBookingOptionsPage {
  private readonly calendars = inject(BookingDays);
  private readonly common = inject(CommonUtility);
  private readonly content = viewChild.required(IonContent);
  private readonly day = new DayPipe();
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly serviceBookingService = inject(ServiceBookingService);
  /**
   * Takes a function because the agreement is created further down. Field initializers run in
   * order, so reading this.agreement directly here would give undefined.
   */
  private readonly today = agreedToday(() => this.agreement);
  private readonly values = inject(AppVariables);

  private readonly state = navigationState<{ serviceDetails?: string }>();
  /**
   * Without details, the text 'null' is parsed and gives null, where parsing undefined would
   * throw. Each new navigation state yields a new object, and the signals below compare services
   * by identity, so even the same service passed again counts as a change.
   */
  protected readonly service = computed(
    () => JSON.parse(this.state()?.serviceDetails ?? 'null') as OfferedService | null,
  );
  protected readonly settings = signal<ServiceBookingSettings | undefined>(undefined);
  protected readonly loading = new Loading();
  /**
   * Stays empty until both parts are there, so no place or kind is preset from half of the data.
   */
  private readonly offers = computed(() => {
    const [service, settings] = [this.service(), this.settings()];
    return service && settings && { service, settings };
  });

  /** Where the service is done. A choice stays until the operator stops offering it, or until the service changes. */
  protected readonly lookingFor = linkedSignal<Offers, LookingFor | undefined>({
    source: this.offers,
    // Falls back to the preset place when the service is another object or when the chosen place
    // is no longer offered. For example, with outCall chosen, settings that still offer outCall
    // keep it, while settings that offer only inCall replace it with the preset place.
    computation: (offers, previous) => {
      if (!offers) return undefined;
      const { service, settings } = offers;
      const chosenPlace = previous?.source?.service === service ? previous.value : undefined;
      const isOffered = chosenPlace && offeredPlaces(settings, service).includes(chosenPlace);
      return isOffered ? chosenPlace : presetPlace(settings, service);
    },
  });
  /** The customer's address. The service is done there, unless the customer goes to the provider. */
  protected readonly placeText = signal(this.readPlaceText());
  protected readonly bookingType = linkedSignal<Offers, BookingKind | undefined>({
    source: this.offers,
    // Unlike the place, a kind that is no longer offered is not replaced by the preset one. With
    // multiShift chosen and then withdrawn, find returns undefined, the days become empty, and the
    // customer has to choose a kind again. The preset applies only to a new service.
    computation: (offers, previous) => {
      if (!offers) return undefined;
      if (previous?.source?.service !== offers.service) return presetKind(offers.settings);
      return offeredKinds(offers.settings).find((kind) => kind === previous.value);
    },
  });

  protected readonly shiftDate = signal<CalendarDay | undefined>(undefined);
  /**
   * Starts with tomorrow, because today is what "book now" stands for. If today is 31 January,
   * index 0 gives 1 February and index 9 gives 10 February.
   */
  protected readonly nextDays = computed(() =>
    Array.from({ length: daysAhead }, (_, index) => this.today().plus(index + 1)),
  );
  private readonly range = signal<DateRange | undefined>(undefined);
  protected readonly rangeDays = computed(() => {
    const range = this.range();
    return range ? comingDays(range, this.today()) : [];
  });
  /**
   * Shifts the Sunday by the first weekday of the app language. With a first weekday of 1, the
   * days run from Monday, 2 January 2023, to Sunday, 8 January; only their weekdays matter.
   */
  protected readonly weekdays = Array.from({ length: 7 }, (_, index) =>
    anySunday.plus(firstWeekday(this.labels.tag) + index),
  );
  /**
   * A set, because a longer range contains the same weekday several times.
   */
  protected readonly coveredWeekdays = computed(() => new Set(this.rangeDays().map(({ weekday }) => weekday)));
  /** Whether the customer has tapped "Find providers" before everything was chosen. */
  protected readonly isIncomplete = signal(false);
  private readonly choosingRange = new Busy();
  /**
   * The last range that the calendar returned. clearDays leaves it alone, so the calendar can open
   * with it again after the customer has switched to another kind and back.
   */
  private previousRange?: DateRange;

  /** The chosen days, without those that have passed. */
  protected readonly days = computed((): readonly CalendarDay[] => {
    // With no kind chosen, the result is empty, whatever days are still stored. A single day is
    // compared with today again whenever today changes: if 5 May was chosen and today becomes 6
    // May, the list is empty and the customer can't continue with it.
    const bookingType = this.bookingType();
    if (bookingType === 'multiShift') return this.rangeDays();
    const day = bookingType === 'bookNow' ? this.today() : bookingType && this.shiftDate();
    return day && day >= this.today() ? [day] : [];
  });
  /**
   * The terms are computed from the signals above, so they follow each change of kind, place or
   * days. An unchosen kind or place gives an undefined term instead of a label.
   */
  protected readonly agreement: Agreement = new Agreement(() => {
    const [kind, place] = [this.bookingType(), this.lookingFor()];
    const label = (key: string) => this.common.getLanguageResoureString(key);
    return {
      'serviceBoookingHisory.label.ServiceType': place && label(placeLabels[place]),
      'serviceBoookingHisory.label.BookingType': kind && label(kindLabels[kind]),
      // "Book now" always means today.
      Date: kind === 'bookNow' ? null : this.days().map((day) => ({ text: this.day.transform(`${day}`) })),
    };
  });

  constructor() {
    // Leads back to the list of services when the page was opened without one, for example after a
    // reload that lost the navigation state.
    redirectIfMissing(this.service, '/service-booking-service-list');
    // Depends on the service alone. The untracked call keeps signals that clearDays might read
    // from becoming triggers, which would wipe the customer's days at the wrong moment. The effect
    // also runs once at the start, when there is nothing to clear yet.
    effect(() => {
      this.service();
      untracked(() => this.clearDays());
    });
  }

  /** Loads the settings on every visit, because the operator can change them. */
  ionViewWillEnter(): void {
    void this.getServiceBookingSettings();
  }

  protected getServiceBookingSettings(): Promise<void> {
    return this.loading.refresh(async () => {
      const request = this.serviceBookingService.GetServiceBookingSettings();
      // An empty reply becomes an empty object. With undefined, the offers would stay empty, and
      // no place or kind could be preset.
      const settings = (await this.common.askWithStatusCheck(request, 'r')) ?? {};
      // The settings are set inside the agreement's update, because they can change the place and
      // the kind, which are part of its terms.
      this.agreement.update(() => this.settings.set(settings));
    });
  }

  /**
   * Takes a snapshot of the stored address, so whoever changes the address has to call this again
   * and set placeText, as changePlace does.
   */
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
    // Needed here too, because the effect in the constructor reacts only to another service, not
    // to another kind.
    this.clearDays();
  }

  /**
   * Also takes back the "incomplete" mark, so the customer is not warned about days that were only
   * just cleared.
   */
  private clearDays(): void {
    this.shiftDate.set(undefined);
    this.range.set(undefined);
    this.isIncomplete.set(false);
  }

  protected async chooseOtherDay(): Promise<void> {
    const day = await this.calendars.chooseDay(this.shiftDate());
    // Closing the calendar without a day keeps the day that was chosen before.
    if (day) this.shiftDate.set(day);
  }

  protected RedirectToDatePickerPage(): void {
    void this.choosingRange.run(async () => {
      const range = await this.calendars.chooseRange(this.previousRange);
      // A calendar closed without a range changes neither the chosen range nor the remembered one.
      if (!range) return;
      this.previousRange = range;
      this.range.set(range);
    });
  }

  /** Opens the list of providers if everything is chosen; otherwise shows what is missing. */
  protected redirectToServiceBookingVendorPage(): void {
    const [days, bookingType] = [this.days(), this.bookingType()];
    // The days are empty for a day that has passed as well as for one never chosen, so both cases
    // stop here.
    if (!days.length || !bookingType) {
      this.isIncomplete.set(true);
      void this.content().scrollToBottom(300);
      return;
    }
    // Stored before the navigation starts, so the list of providers finds the new choice when it
    // opens.
    this.values.bookingDataModel = bookingModel(this.service()!.Id, this.lookingFor(), bookingType, days);
    void this.navigation.navigateForward('/service-booking-vendor-list');
  }
}
