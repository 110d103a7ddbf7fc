import { CalendarDay } from '../../../src/common/calendar-day.ts';
import { BookingType, LookingForType } from '../../../src/common/enums.ts';
import type { ServiceBookingSettings } from '../../../src/records/booking.ts';
import { bookableServices, type Provider } from '../../data/services.ts';
import { Refusal } from '../../refusal.ts';
import { inEachLanguage, translate, formatDay, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import type { Attachment, BookedService, Booking } from './bookings.ts';

/** What a customer wants to book: services of one provider, for one or several days. */
export interface ServiceCart {
  id: number;
  provider: Provider;
  /** The days to book, sorted by date. */
  days: readonly CalendarDay[];
  /** When the customer chose the days. */
  daysChosenAt: number;
  type: BookingType;
  lookingFor: LookingForType;
  services: BookedService[];
  /** 0 if no address is chosen yet. */
  addressId: number;
  attachments: CartAttachment[];
}

export interface CartAttachment extends Attachment {
  /** Changes each time the file is replaced. */
  version: number;
}

/** What a customer has chosen. The ids and days haven't been checked yet. */
export interface ServiceChoice {
  providerId: unknown;
  serviceId: unknown;
  days: readonly (CalendarDay | undefined)[];
  type: BookingType;
  lookingFor: LookingForType;
  addressId: number;
}

const unknownCartText = [
  'This booking is no longer open. Go back and start again.',
  'Esta reserva ya no está abierta. Vuelve atrás y empieza de nuevo.',
  'لم يعد هذا الحجز مفتوحًا. ارجع وابدأ من جديد.',
] as const;
const emptyCartText = [
  'There is nothing to book here. If you have just booked, you’ll find it among your bookings.',
  'Aquí no hay nada que reservar. Si acabas de reservar, lo encontrarás entre tus reservas.',
  'لا يوجد هنا ما يمكن حجزه. إذا حجزت للتو فستجد حجزك ضمن حجوزاتك.',
] as const;
const notOfferedText = [
  'This service is not offered any more. Choose another one.',
  'Este servicio ya no se ofrece. Elige otro.',
  'لم تعد هذه الخدمة متاحة. اختر خدمة أخرى.',
] as const;
const kindNotOfferedText = [
  'This kind of booking is not possible any more. Go back and choose again.',
  'Este tipo de reserva ya no es posible. Vuelve atrás y elige de nuevo.',
  'لم يعد هذا النوع من الحجز ممكنًا. ارجع واختر من جديد.',
] as const;
const noServiceText = [
  'Choose at least one service.',
  'Elige al menos un servicio.',
  'اختر خدمة واحدة على الأقل.',
] as const;
const wrongDayText = ['Choose another day.', 'Elige otro día.', 'اختر يومًا آخر.'] as const;
const otherBookingText = [
  'You have begun to book {0} for {1}. Finish that booking or clear it first.',
  'Has empezado a reservar con {0} para el {1}. Termina esa reserva o vacíala primero.',
  'لقد بدأت حجزًا لدى {0} بتاريخ {1}. أكمل ذلك الحجز أو أفرغه أولًا.',
] as const;
const noAddressText = [
  'Tell {0} where to come: add an address first.',
  'Dile a {0} adónde ir: añade primero una dirección.',
  'أخبر {0} إلى أين يأتي: أضف عنوانًا أولًا.',
] as const;
const unknownFileText = [
  'That file is no longer part of this booking.',
  'Ese archivo ya no forma parte de esta reserva.',
  'لم يعد هذا الملف جزءًا من هذا الحجز.',
] as const;
const tooManyFilesText = [
  'You can add up to {0} of them. Tap one to replace it.',
  'Puedes añadir hasta {0}. Toca uno para cambiarlo.',
  'يمكنك إضافة ما يصل إلى {0}. اضغط على أحدها لاستبداله.',
] as const;
const maxNoteLetters = 1000;

const isEnabled = (
  settings: ServiceBookingSettings,
  type: BookingType,
  lookingFor: LookingForType,
): boolean | undefined =>
  (lookingFor === LookingForType.InCall ? settings.LookingForInCallEnabled : settings.LookingForOutCallEnabled) &&
  {
    [BookingType.OnDemand]: settings.BookingTypeBookNowEnabled,
    [BookingType.Single]: settings.BookingTypeSingleShiftEnabled,
    [BookingType.Multiple]: settings.BookingTypeMultiShiftEnabled,
  }[type];

/** Each customer has at most one service cart. */
export class ServiceCarts {
  private readonly market: Market;
  private readonly carts = new Map<number, ServiceCart>();
  private lastId = 70_000;
  private lastFileNumber = 80_000;

  constructor(market: Market) {
    this.market = market;
  }

  /** The customer's cart, with the provider's current prices and without services that are no longer offered. */
  ofCustomer({ id }: Customer): ServiceCart | undefined {
    const cart = this.carts.get(id);
    if (cart) cart.services = cart.services.flatMap((service) => findOffer(cart.provider, service.id) ?? []);
    return cart;
  }

  find(customer: Customer, id: unknown): ServiceCart {
    const cart = this.ofCustomer(customer);
    if (!cart || cart.id !== Number(id)) throw new Refusal(unknownCartText);
    return cart;
  }

  address(customer: Customer, { addressId }: ServiceCart): SavedAddress | undefined {
    return this.market.addressBook.ofCustomer(customer).find(({ Id }) => Id === addressId);
  }

  /**
   * Adds a service to the customer's cart, or starts a new cart. The whole cart has the same days, booking type and
   * address: those that were chosen last.
   */
  add(
    customer: Customer,
    { addressId, days: chosenDays, providerId, serviceId, type, lookingFor }: ServiceChoice,
  ): ServiceCart {
    const { bookings, addressBook, providers, settings } = this.market;
    const provider = providers.find(providerId);
    if (!provider) throw new Refusal(notOfferedText);
    if (!isEnabled(settings.booking, type, lookingFor)) throw new Refusal(kindNotOfferedText);
    const service = requireOffer(provider, serviceId);
    // Customers who go to the provider can have chosen an address that no longer exists.
    if (addressId && lookingFor === LookingForType.OutCall) addressBook.find(customer, addressId);
    const days = chosenDays.filter((day) => day !== undefined).sort((one, other) => +one - +other);
    const hasWrongDay = !days.length || days.length < chosenDays.length || !this.isTodayOrLater(days[0]);
    if (hasWrongDay) throw new Refusal(wrongDayText);
    const cart = this.cartToExtend(customer, provider);
    bookings.checkFree(provider, days);
    const previous = cart ?? { id: ++this.lastId, provider, services: [], addressId: 0, attachments: [] };
    const changedCart: ServiceCart = {
      ...previous,
      days,
      daysChosenAt: this.market.clock.now(),
      type,
      lookingFor,
      addressId: addressId || previous.addressId,
    };
    changedCart.services = mergeServices(previous.services, [service]);
    this.carts.set(customer.id, changedCart);
    return changedCart;
  }

  addServices(customer: Customer, cartId: unknown, providerId: unknown, serviceIds: readonly unknown[]): void {
    const cart = this.find(customer, cartId);
    if (cart.provider.id !== Number(providerId)) throw new Refusal(unknownCartText);
    if (!serviceIds.length) throw new Refusal(noServiceText);
    const services = serviceIds.map((serviceId) => requireOffer(cart.provider, serviceId));
    cart.services = mergeServices(cart.services, services);
  }

  /** Adds a picture or video to the cart. If `replacedId` is not 0, it replaces the attachment with this id. */
  attach(
    customer: Customer,
    cartId: unknown,
    replacedId: number,
    file: Omit<Attachment, 'id'>,
    maxFiles: number,
  ): CartAttachment {
    const { attachments } = this.find(customer, cartId);
    const isSameKind = ({ isVideo }: Attachment) => isVideo === file.isVideo;
    const previous = attachments.find((one) => one.id === replacedId && isSameKind(one));
    if (replacedId && !previous) throw new Refusal(unknownFileText);
    if (!previous && attachments.filter(isSameKind).length >= maxFiles) throw new Refusal(tooManyFilesText, [maxFiles]);
    const fileNumber = ++this.lastFileNumber;
    const attachment = Object.assign(previous ?? { id: fileNumber }, file, { version: fileNumber });
    if (!previous) attachments.push(attachment);
    return attachment;
  }

  detach(customer: Customer, attachmentId: unknown): void {
    const attachments = this.ofCustomer(customer)?.attachments ?? [];
    const index = attachments.findIndex((one) => one.id === Number(attachmentId));
    if (index < 0) throw new Refusal(unknownFileText);
    attachments.splice(index, 1);
  }

  clear({ id }: Customer): void {
    this.carts.delete(id);
  }

  /** Books what is in the cart and empties it, so that a request that is sent twice can't book twice. */
  place(customer: Customer, note: unknown): Booking {
    const cart = this.ofCustomer(customer);
    if (!cart) throw new Refusal(emptyCartText);
    const { attachments, days, provider, services, type, lookingFor } = cart;
    if (!services.length) throw new Refusal(noServiceText);
    if (this.hasExpired(cart)) throw new Refusal(wrongDayText);
    const isAtCustomer = lookingFor === LookingForType.OutCall;
    const address = isAtCustomer ? this.address(customer, cart) : undefined;
    if (isAtCustomer && !address) throw new Refusal(noAddressText, [provider.name]);
    const booking = this.market.bookings.place({
      customerId: customer.id,
      provider,
      days,
      type,
      services,
      address: address && { ...address },
      note: typeof note === 'string' ? note.trim().slice(0, maxNoteLetters) || undefined : undefined,
      attachments,
    });
    this.clear(customer);
    return booking;
  }

  /** Yesterday counts too, because the date in the customer's time zone can be a day behind. */
  private isTodayOrLater(day: CalendarDay): boolean {
    return +day >= +CalendarDay.fromDate(new Date(this.market.clock.now())).plus(-1);
  }

  /**
   * Whether the first booked day is over. Yesterday doesn't count as over if it was chosen today, because the date in
   * the customer's time zone can be a day behind.
   */
  private hasExpired({ daysChosenAt, days: [day] }: ServiceCart): boolean {
    const [choiceDay, today] = [daysChosenAt, this.market.clock.now()].map((moment) =>
      CalendarDay.fromDate(new Date(moment)),
    );
    return !this.isTodayOrLater(day) || (+day < +today && +choiceDay < +today);
  }

  /**
   * Returns the cart to which a service of this provider can be added, or undefined if a new cart is needed. Refuses if
   * the cart has services of another provider and can still be booked.
   */
  private cartToExtend(customer: Customer, provider: Provider): ServiceCart | undefined {
    const cart = this.ofCustomer(customer);
    if (!cart || cart.provider === provider) return cart;
    const { bookings } = this.market;
    const isOutdated = this.hasExpired(cart) || !cart.days.every((day) => bookings.isFree(cart.provider, day));
    if (isOutdated) return undefined;
    const textIn = (language: LanguageId) =>
      translate(otherBookingText, language, cart.provider.name, formatDay(cart.days[0], language));
    throw new Refusal(inEachLanguage(textIn));
  }
}

function findOffer({ services }: Provider, id: unknown): BookedService | undefined {
  const offer = services.find(({ service }) => service === Number(id));
  const service = bookableServices.find((one) => one.id === offer?.service);
  return offer && service && { id: service.id, name: service.name, price: offer.price, isStartingPrice: offer.from };
}

function requireOffer(provider: Provider, id: unknown): BookedService {
  const offer = findOffer(provider, id);
  if (!offer) throw new Refusal(notOfferedText);
  return offer;
}

const mergeServices = (services: BookedService[], newServices: BookedService[]) => [
  ...new Map([...services, ...newServices].map((service) => [service.id, service])).values(),
];
