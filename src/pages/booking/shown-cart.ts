import { computed, inject, type WritableSignal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { LookingForType } from '../../common/enums.ts';
import { DayPipe } from '../../components/pipes/day.pipe.ts';
import { MoneyPipe } from '../../components/pipes/money.pipe.ts';
import { Popups } from '../../components/popups/popups.ts';
import { agreedToday } from '../../components/widgets/agreement/agreed-today.ts';
import { Agreement, type Terms } from '../../components/widgets/agreement/agreement.ts';
import type { BookingDataModel, ServiceCartOverview } from '../../records/booking.ts';
import { DeliveryPlace } from '../../services/place/delivery-place.service.ts';
import { SentPurchases, type Purchase } from '../../services/purchases/sent-purchases.ts';
import { VendorService } from '../../services/server/vendor.service.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { Today } from '../../utility/texts/today.ts';
import { daysModel } from './booking-choice.ts';
import { readServiceCart } from './booking-replies.ts';
import { providerAddress, serviceAddress } from './booking-summary.component.ts';
import { CartFiller, type AddedService } from './cart-filler.ts';
import { servicePlaceReader } from './service-place.ts';

/** The service cart on a page: what the customer agrees to by booking it, and how the customer can change it. */
export class ShownCart {
  private readonly common = inject(CommonUtility);
  private readonly day = new DayPipe();
  private readonly filler = new CartFiller();
  private readonly isInFront = inFront();
  private readonly money = new MoneyPipe();
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly readServicePlace = servicePlaceReader();
  private readonly today = inject(Today);
  private readonly sent = inject(SentPurchases);
  private readonly vendorService = inject(VendorService);

  /** Undefined until the cart is loaded, or if there is none. */
  readonly cart: WritableSignal<ServiceCartOverview | undefined>;
  private readonly agreedToday = agreedToday(() => this.agreement);
  private readonly days = computed(() => this.cart()?.Shifts.flatMap(({ Date }) => this.today.dayOf(Date) ?? []) ?? []);
  private readonly comingDays = computed(() => this.days().filter((day) => day >= this.agreedToday()));
  /** True if a booked day is over, so that the customer has to choose another one. */
  readonly hasPassed = computed(() => this.comingDays().length < this.days().length);
  /** What the customer has to choose before this cart can be booked. */
  readonly missing = computed((): 'address' | 'days' | 'services' | undefined => {
    const cart = this.cart();
    if (!cart?.Services.length) return 'services';
    if (this.hasPassed()) return 'days';
    return cart.IsInCall || serviceAddress(cart) ? undefined : 'address';
  });

  /** Everything that pages show about the booking. */
  private readonly terms = computed((): Terms => {
    const cart = this.cart();
    return cart ? { ...this.providerTerms(cart), ...this.ownTerms(cart) } : {};
  });
  readonly agreement = new Agreement(this.terms);
  private requestCount = 0;

  constructor(cart: WritableSignal<ServiceCartOverview | undefined>) {
    this.cart = cart;
  }

  private providerTerms({ CompanyName, PartnerId, Services }: ServiceCartOverview): Terms {
    return {
      'serviceBoookingHisory.label.VendorInformation': { id: PartnerId, text: CompanyName },
      'booking.cart.services': Services.map(({ ServiceId, ServiceName }) => ({ id: ServiceId, text: ServiceName })),
    };
  }

  /** The terms that change if the customer chooses other days or another address. */
  private ownTerms(cart: ServiceCartOverview): Terms {
    const amounts = [...new Set([cart.NetAmount, cart.PaidAmount])]; // nearly always the same
    return {
      'serviceBoookingHisory.label.BookingDate': this.comingDays().map((day) => ({
        text: this.day.transform(`${day}`),
      })),
      'serviceBoookingHisory.label.ServiceType': cart.IsInCall ? providerAddress(cart) : serviceAddress(cart),
      'shoppingcart.totals.paidamount': amounts.map((amount) => this.money.transform(amount)).join(' / '),
    };
  }

  /** What is remembered of the booking until the customer has seen its result. */
  describe(): Purchase {
    const { CompanyName: name, NetAmount } = this.cart()!;
    return { kind: 'booking', name, price: this.money.transform(NetAmount), terms: this.agreement.fingerprint() };
  }

  /** Asks the server for the cart; undefined if there is none. */
  read(): Promise<ServiceCartOverview | undefined> {
    return readServiceCart(this.common, this.vendorService.getCustomerCartOverView());
  }

  /**
   * Shows a new reply, and names what has changed. Changes that the customer has made here aren't named: pass the terms
   * that they don't concern as `before`, or {} if all are new.
   */
  show(cart: ServiceCartOverview | undefined, before?: Terms): void {
    const shown = this.cart();
    // The customer's note stays only if it belongs to the same cart: another provider must not read it.
    const isSameCart = cart && cart.TempOrderNo === shown?.TempOrderNo;
    const { AdditionalInformation } = (isSameCart ? shown : cart) ?? {};
    this.agreement.update(
      () => this.cart.set(cart && { ...cart, AdditionalInformation: AdditionalInformation ?? null }),
      before,
    );
  }

  /** Loads the cart again. If it is loaded twice at the same time, only the latest reply is shown. */
  async refresh(before?: Terms): Promise<void> {
    const number = ++this.requestCount;
    const cart = await this.read();
    if (number === this.requestCount) this.show(cart, before);
  }

  // ---- the customer's changes

  /** Lets the customer choose other days or another address for the booking. Returns true if the cart has changed. */
  async change(entry: 'address' | 'days'): Promise<boolean> {
    if (await this.sent.isSending('booking')) {
      // The request names no days: the server would book the new ones without the customer's consent.
      this.common.showWarningToast(this.common.getLanguageResoureString('purchase.unknown'));
      return false;
    }
    const added = entry === 'days' ? await this.changeDays() : await this.changeAddress();
    if (!added) return false;
    try {
      await this.refresh(this.providerTerms(this.cart()!));
      // Some servers accept the request, but change neither the days nor the address of a cart that is filled already.
      const [shownDays, chosenDays] = [this.days(), added.Dates].map((days) => days.map(Number).join());
      if (shownDays && shownDays !== chosenDays) throw this.common.getLanguageResoureString('booking.unmoved');
      if (this.missing() === 'address') await this.openAddressForm();
    } catch (failure) {
      this.common.showFailure(failure);
    }
    return true;
  }

  /** Says why the server has refused to book the cart, and asks what the customer wants to change. */
  askAfterRefusal(failure: unknown): Promise<'address' | 'days' | undefined> {
    return this.filler.askAfterRefusal(failure, this.booking(), this.cart());
  }

  /** The first service of the cart. If it is put into the cart again, its days and address hold for all services. */
  private booking(): BookingDataModel {
    const { BookingTypeId, IsInCall, PartnerId, Services } = this.cart()!;
    return {
      ServiceId: Services[0]?.ServiceId,
      ServiceProviderId: PartnerId,
      LookingForEnum: IsInCall ? LookingForType.InCall : LookingForType.OutCall,
      ...daysModel(BookingTypeId, this.days()),
    };
  }

  private changeDays(): Promise<AddedService | undefined> {
    const [cart, address, place] = [this.cart()!, this.place.address(), this.readServicePlace()];
    const isAddressOfCart = address?.Address1 === cart.CustomerAddress1 && address?.Address2 === cart.CustomerAddress2;
    // Without an id, the server keeps the address of the cart.
    const AddressId = isAddressOfCart ? place.AddressId : 0;
    return this.filler.addOnOtherDays(this.booking(), { ...place, AddressId });
  }

  private async changeAddress(): Promise<AddedService | undefined> {
    const isPlaceUnsaved = !this.place.address()?.Id && !!this.place.lastPlace();
    if (isPlaceUnsaved || !this.days().length) return void (await this.openAddressForm());
    if (!(await this.popups.chooseAddress()) || !this.isInFront()) return undefined;
    return this.filler.add(this.booking());
  }

  /** Opens the form that saves an address for the booking. */
  private async openAddressForm(): Promise<void> {
    if (this.isInFront()) await this.navigation.navigateForward('service-booking-cart-add-address');
  }
}
