/*
 * Turns a customer's service cart into the record that the server sends. `cartModel` prices the
 * services for the booked days and fills in addresses and attachments through the smaller
 * functions here. The cart itself is only read.
 */
import { LookingForType } from '../../../src/common/enums.ts';
import type { OrderPicture, OrderVideo, ServiceCartOverview } from '../../../src/records/booking.ts';
import { city } from '../../data/city.ts';
import { demoText } from '../../data/translations.ts';
import type { LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import { dayAsDateTime } from '../clock.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { roundToCents, fromDollars } from '../money.ts';
import type { CartAttachment, ServiceCart } from './service-carts.ts';

/**
 * Looks the address up from coordinates. If nothing is found, that empty result is passed on
 * instead of an address with blank fields. A missing number or street is dropped before joining,
 * so Address1 gets no stray space.
 */
function providerAddress(position: readonly [number, number]): ServiceCartOverview['PartnerAddress'] {
  const found = city().address(...position);
  return (
    found && {
      Address1: [found.number, found.street].filter(Boolean).join(' '),
      Address2: found.district ?? '',
      City: found.city,
      StateProvince: found.region,
      Country: found.country,
      ZipPostalCode: found.postalCode ?? '',
    }
  );
}

/**
 * A replaced file keeps its id but gets a new version, so PictureId tells the new picture from the
 * old one.
 */
export const pictureModel = ({ id, path, version }: CartAttachment, site: string): OrderPicture => ({
  Id: id,
  ImageUrl: site + path,
  PictureId: version,
});

/**
 * Unlike the picture's URL, these paths stay relative to the site.
 */
export const videoModel = ({ id, path, thumbnail }: CartAttachment): OrderVideo => ({
  Id: id,
  VideoThumbnailUrl: thumbnail ?? '',
  FileUrl: path,
});

/**
 * Without an address, all six fields are null.
 */
const customerAddressFields = (address?: SavedAddress) => ({
  CustomerAddress1: address?.Address1 ?? null,
  CustomerAddress2: address?.Address2 ?? null,
  CustomerCity: address?.City ?? null,
  CustomerStateProvince: address?.StateProvinceName ?? null,
  CustomerCountry: address?.CountryName ?? null,
  CustomerZipPostalCode: address?.ZipPostalCode ?? null,
});

/** The service cart as the server sends it, in the customer's currency. */
export function cartModel(
  market: Market,
  customer: Customer,
  cart: ServiceCart,
  { language, site }: { language: LanguageId; site: string },
): ServiceCartOverview {
  const { attachments, days, id, provider, services, type, lookingFor } = cart;
  // Rounds after multiplying by the days: a converted price of 10.004 for 2 days gives 20.008 and
  // so 20.01, not 20.00. The order must match `services`, because prices are read by index below.
  const prices = services.map(({ price }) => roundToCents(fromDollars(price, customer.currency) * days.length));
  // Adds the rounded prices, so that the total agrees with the listed ones. Adding fractions can
  // leave a tiny remainder, hence the second rounding.
  const total = roundToCents(prices.reduce((sum, price) => sum + price, 0));
  return {
    TempOrderNo: id,
    PartnerId: provider.id,
    CompanyName: provider.name,
    PartnerAddress: providerAddress(provider.position),
    IsInCall: lookingFor === LookingForType.InCall,
    BookingTypeId: type,
    Services: services.map((service, index) => ({
      ServiceId: service.id,
      ServiceName: demoText(service.name, language),
      ServicePrice: prices[index],
      IsFixedPrice: !service.isStartingPrice,
    })),
    Shifts: days.map((day) => ({ Date: dayAsDateTime(day) })),
    ...customerAddressFields(
      lookingFor === LookingForType.OutCall ? market.serviceCarts.address(customer, cart) : undefined,
    ),
    AdditionalInformation: null,
    OrderAttachmentPhotographsList: attachments.filter(({ isVideo }) => !isVideo).map((one) => pictureModel(one, site)),
    OrderAttachmentVideosList: attachments.filter(({ isVideo }) => isVideo).map(videoModel),
    NetAmount: total,
    PaidAmount: total,
  };
}
