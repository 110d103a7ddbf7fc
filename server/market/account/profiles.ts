import { CalendarDay } from '../../../src/common/calendar-day.ts';
import type { CustomerInfo, ProfileValues } from '../../../src/records/account.ts';
import { countries } from '../../data/countries.ts';
import { labelTexts } from '../../data/labels.ts';
import people from '../../data/life/people.json' with { type: 'json' };
import { regions } from '../../data/regions.ts';
import { Http400Refusal, Refusal } from '../../refusal.ts';
import type { Market } from '../market.ts';
import { phoneNumber, type Customer } from './customers.ts';
import { dayOfBirth } from './day-of-birth.ts';

/** What the market knows of a person beside how to sign in and to call. */
export interface Profile {
  gender: string;
  birthday?: CalendarDay;
  /** The code of whoever invited this customer. */
  invitedBy: string;
  company: string;
  incorporated?: CalendarDay;
  heardFrom: string;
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

const taken = [
  'Another account uses this already: {0}',
  'Otra cuenta ya usa este dato: {0}',
  'يستخدم حساب آخر هذه البيانات: {0}',
] as const;

const mostLetters = 200;
const text = (value: unknown) =>
  String(value ?? '')
    .trim()
    .slice(0, mostLetters);

const nowhere: ProfileAddress = {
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

const blank: Profile = {
  gender: '',
  invitedBy: '',
  company: '',
  heardFrom: '',
  signature: '',
  isEmailLocked: true,
  address: nowhere,
};

interface Person {
  id: number;
  gender?: string;
  birthday: string;
  company?: string;
  invitedBy?: number;
}

/** Who the customers are, as they tell it. */
export class Profiles {
  private readonly market: Market;
  private readonly all = new Map<number, Profile>();

  constructor(market: Market) {
    this.market = market;
    for (const { id, birthday, company, gender, invitedBy } of people.people as Person[]) {
      this.all.set(id, {
        ...blank,
        gender: gender ?? '',
        birthday: CalendarDay.parse(birthday),
        company: company ?? '',
        invitedBy: market.customers.byId(invitedBy ?? 0)?.referralCode ?? '',
      });
    }
  }

  of(customer: Customer): Profile {
    return this.all.get(customer.id) ?? blank;
  }

  begin(customer: Customer, known: Partial<Profile>): void {
    this.all.set(customer.id, { ...blank, isEmailLocked: !!customer.email, ...known });
  }

  /** Takes what a customer may change, and leaves the rest as it is. */
  change(customer: Customer, sent: CustomerInfo): void {
    const { customers, settings } = this.market;
    const { profile: switches } = settings;
    const old = this.of(customer);
    const isLocked = {
      email: old.isEmailLocked && !!customer.email,
      phone: switches.PhoneNonEditable && !!customer.phone,
    };
    const next = {
      firstName: switches.FirstNameNonEditable && customer.firstName ? customer.firstName : text(sent.FirstName),
      lastName: switches.LastNameNonEditable && customer.lastName ? customer.lastName : text(sent.LastName),
      email: isLocked.email ? customer.email : text(sent.Email),
      phone: isLocked.phone ? customer.phone : phoneNumber(text(sent.Phone)),
    };
    if (!next.firstName) throw new Http400Refusal('', labelTexts('Account.Fields.FirstName.Required'));
    for (const name of [next.email, next.phone]) {
      const other = customers.find(name);
      if (other && other.id !== customer.id) throw new Refusal(taken, [name]);
    }
    Object.assign(customer, next);
    this.all.set(customer.id, {
      ...old,
      gender: text(sent.Gender),
      birthday: dayOfBirth(sent),
      company: switches.CompanyNonEditable ? old.company : text(sent.Company),
      incorporated: readDay(text(sent.DateOfIncorporation)),
      heardFrom: text(sent.HowDoYouCameToKnowAboutUs),
      signature: text(sent.Signature),
      address: checkedAddress(sent),
    });
  }
}

const readDay = (day: string) => CalendarDay.parse(day) ?? CalendarDay.parseDayFirst(day);

/** An address whose parts belong together: what lies in another country or state than it says is left out. */
function checkedAddress(sent: CustomerInfo): ProfileAddress {
  const country = countries.find(({ id }) => id === Number(sent.CountryId));
  const region = regions().find(
    ({ countryId, id }) => countryId === country?.id && id === Number(sent.StateProvinceId),
  );
  const city = region?.cities.find(({ id }) => id === Number(sent.CityId));
  const isTyped = !Number(sent.CityId) || (region?.hasOtherCities && Number(sent.CityId) === -1);
  const code = text(sent.ZipPostalCode);
  return {
    CountryId: country?.id ?? 0,
    StateProvinceId: region?.id ?? 0,
    State: region?.name ?? '',
    CityId: city?.id ?? (isTyped ? Number(sent.CityId) : 0),
    City: city?.name ?? (isTyped ? text(sent.City) : ''),
    ZipPostalCodeId: city?.postalCodes.includes(code) ? Number(code) : 0,
    ZipPostalCode: city && Number(sent.ZipPostalCodeId) && !city.postalCodes.includes(code) ? '' : code,
    StreetAddress: text(sent.StreetAddress),
    StreetAddress2: text(sent.StreetAddress2),
    Latitude: Number(sent.Latitude) || 0,
    Longitude: Number(sent.Longitude) || 0,
  };
}
