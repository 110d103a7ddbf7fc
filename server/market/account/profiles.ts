/*
 * Keeps the profile of each customer by customer id, apart from the customer's own record, and
 * applies the submitted profile form to both. The profiles of the people in the data are built
 * once in the constructor, and registration adds further ones. A change first works out and checks
 * the new values and writes only afterwards, so a refused form leaves name, email and phone as
 * they were. Stored profiles are replaced by new objects instead of being modified, because the
 * empty profile and its address are shared.
 */
import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { CustomerInfo, ProfileValues } from '../../../src/records/account.ts';
import { countries } from '../../data/countries.ts';
import { labelTexts } from '../../data/labels.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { regions } from '../../data/regions.ts';
import { Http400Refusal, Refusal } from '../../refusal.ts';
import type { Market } from '../market.ts';
import { normalizePhone, type Customer } from './customers.ts';
import { dayOfBirth } from './day-of-birth.ts';

export interface Profile {
  gender: string;
  birthday?: CalendarDay;
  /** The referral code of the person who invited the customer. */
  inviterReferralCode: string;
  company: string;
  incorporatedOn?: CalendarDay;
  heardAboutUsFrom: string;
  signature: string;
  isEmailLocked: boolean;
  address: ProfileAddress;
}

type ProfileAddress = Pick<
  ProfileValues,
  | 'City'
  | 'CityId'
  | 'CountryId'
  | 'Latitude'
  | 'Longitude'
  | 'State'
  | 'StateProvinceId'
  | 'StreetAddress'
  | 'StreetAddress2'
  | 'ZipPostalCode'
  | 'ZipPostalCodeId'
>;

const alreadyUsedText = [
  'Another account uses this already: {0}',
  'Otra cuenta ya usa este dato: {0}',
  'يستخدم حساب آخر هذه البيانات: {0}',
] as const;

const maxFieldLetters = 200;
/**
 * Null and undefined become an empty text. Spaces are trimmed before the cut, so leading ones
 * don't use up the 200 characters.
 */
const trimText = (value: unknown) =>
  String(value ?? '')
    .trim()
    .slice(0, maxFieldLetters);

const emptyAddress: ProfileAddress = {
  CountryId: countries[0].id,
  StateProvinceId: 0,
  State: '',
  CityId: 0,
  City: '',
  ZipPostalCodeId: 0,
  ZipPostalCode: '',
  StreetAddress: '',
  StreetAddress2: '',
  Latitude: 0,
  Longitude: 0,
};

/**
 * The base for every new profile. The email is locked here, which the profiles from the people
 * data keep, while create decides it by whether the customer has an email.
 */
const emptyProfile: Profile = {
  gender: '',
  inviterReferralCode: '',
  company: '',
  heardAboutUsFrom: '',
  signature: '',
  isEmailLocked: true,
  address: emptyAddress,
};

interface Person {
  id: number;
  gender?: string;
  birthday: string;
  company?: string;
  /** The id of the customer who invited this one. */
  invitedBy?: number;
}

export class Profiles {
  private readonly market: Market;
  private readonly all = new Map<number, Profile>();

  constructor(market: Market) {
    this.market = market;
    // The market's customers must exist before this runs, since the referral code of the inviter
    // is looked up there. If nobody is found, the code stays empty.
    for (const { id, birthday, company, gender, invitedBy } of people.people as Person[]) {
      this.all.set(id, {
        ...emptyProfile,
        gender: gender ?? '',
        birthday: CalendarDay.parse(birthday),
        company: company ?? '',
        inviterReferralCode: market.customers.byId(invitedBy ?? 0)?.referralCode ?? '',
      });
    }
  }

  /**
   * The result can be the shared empty profile, so callers must not modify it.
   */
  ofCustomer(customer: Customer): Profile {
    return this.all.get(customer.id) ?? emptyProfile;
  }

  create(customer: Customer, knownFields: Partial<Profile>): void {
    // The known fields come last and so win over the defaults. A customer without an email gets an
    // unlocked one and can add it later.
    this.all.set(customer.id, { ...emptyProfile, isEmailLocked: !!customer.email, ...knownFields });
  }

  /** Saves the form, except for the fields that the customer can't change. */
  change(customer: Customer, form: CustomerInfo): void {
    const { customers, settings } = this.market;
    const { profile: switches } = settings;
    const current = this.ofCustomer(customer);
    // A lock only protects a value that exists. A customer without a phone number can still enter
    // one, even if the operator has made phone numbers fixed.
    const lockedFields = {
      email: current.isEmailLocked && !!customer.email,
      phone: switches.PhoneNonEditable && !!customer.phone,
    };
    // Locked fields silently keep their old value instead of causing a refusal. The names follow
    // the same rule as email and phone: an empty one can be filled in.
    const newValues = {
      firstName: switches.FirstNameNonEditable && customer.firstName ? customer.firstName : trimText(form.FirstName),
      lastName: switches.LastNameNonEditable && customer.lastName ? customer.lastName : trimText(form.LastName),
      email: lockedFields.email ? customer.email : trimText(form.Email),
      phone: lockedFields.phone ? customer.phone : normalizePhone(trimText(form.Phone)),
    };
    if (!newValues.firstName) throw new Http400Refusal('', labelTexts('Account.Fields.FirstName.Required'));
    for (const emailOrPhone of [newValues.email, newValues.phone]) {
      const otherCustomer = customers.find(emailOrPhone);
      // An unchanged email or phone finds the customer's own record, so only a match with another
      // id counts.
      if (otherCustomer && otherCustomer.id !== customer.id) throw new Refusal(alreadyUsedText, [emailOrPhone]);
    }
    // Saving starts here, after the last refusal. The customer object is changed in place, so
    // everyone who holds it sees the new values.
    Object.assign(customer, newValues);
    this.all.set(customer.id, {
      ...current,
      gender: trimText(form.Gender),
      birthday: dayOfBirth(form),
      company: switches.CompanyNonEditable ? current.company : trimText(form.Company),
      incorporatedOn: parseDay(trimText(form.DateOfIncorporation)),
      heardAboutUsFrom: trimText(form.HowDoYouCameToKnowAboutUs),
      signature: trimText(form.Signature),
      address: readAddress(form),
    });
  }
}

/**
 * The day-first reading is only tried if the first one fails. If both fail, the day is undefined.
 */
const parseDay = (day: string) => CalendarDay.parse(day) ?? CalendarDay.parseDayFirst(day);

/** The id of the entry "Another city" in the list of cities. */
const otherCityId = -1;

/** Reads the address from the form. Parts that don't belong together are left out, such as a city in another state. */
function readAddress(form: CustomerInfo): ProfileAddress {
  const country = countries.find(({ id }) => id === Number(form.CountryId));
  // The region has to match the country as well as its own id. Cities are then searched only
  // within that region, so a wrong region also drops the city.
  const region = regions().find(
    ({ countryId, id }) => countryId === country?.id && id === Number(form.StateProvinceId),
  );
  const city = region?.cities.find(({ id }) => id === Number(form.CityId));
  // A typed city comes without an id, or with -1 if the region allows other cities. An id of 57
  // that the region doesn't list is neither found nor typed, so it is saved as 0 with an empty
  // name.
  const isTypedCity = !Number(form.CityId) || (region?.hasOtherCities && Number(form.CityId) === otherCityId);
  const postalCode = trimText(form.ZipPostalCode);
  // The id of a postal code is the code itself as a number, set only if the city lists it. A code
  // chosen from a list, with an id other than 0, is dropped if the found city doesn't have it. A
  // typed one is kept.
  return {
    CountryId: country?.id ?? 0,
    StateProvinceId: region?.id ?? 0,
    State: region?.name ?? '',
    CityId: city?.id ?? (isTypedCity ? Number(form.CityId) : 0),
    City: city?.name ?? (isTypedCity ? trimText(form.City) : ''),
    ZipPostalCodeId: city?.postalCodes.includes(postalCode) ? Number(postalCode) : 0,
    ZipPostalCode: city && Number(form.ZipPostalCodeId) && !city.postalCodes.includes(postalCode) ? '' : postalCode,
    StreetAddress: trimText(form.StreetAddress),
    StreetAddress2: trimText(form.StreetAddress2),
    Latitude: Number(form.Latitude) || 0,
    Longitude: Number(form.Longitude) || 0,
  };
}
