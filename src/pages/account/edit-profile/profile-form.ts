import { disabled, hidden, maxLength, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { CalendarDay } from '../../../common/calendar-day.ts';
import type { CustomerInfo } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { validateEmailAddress } from '../../../utility/texts/typed-texts.ts';
import { isOldEnough } from '../birthday.ts';

/** The `CityId` of a city that is typed. */
export const otherCity = '-1';

const texts = [
  'FirstName',
  'LastName',
  'Gender',
  'Email',
  'Phone',
  'Company',
  'HowDoYouCameToKnowAboutUs',
  'Signature',
  'City',
  'StreetAddress',
  'StreetAddress2',
  'ZipPostalCode',
] as const;
const ids = ['CountryId', 'StateProvinceId', 'CityId', 'ZipPostalCodeId'] as const;
type Typed = Record<(typeof texts)[number] | (typeof ids)[number], string>;

/** What the customer can change; ids are those of the lists' entries, empty without a choice. */
export interface Profile extends Typed {
  birthday: CalendarDay | null;
  incorporated: CalendarDay | null;
}

const two = (part: unknown) => String(part).padStart(2, '0');

export function readProfile(record: Partial<CustomerInfo>): Profile {
  const { DateOfBirthDay, DateOfBirthMonth, DateOfBirthYear, DateOfIncorporation } = record;
  const [, instant] = /\/Date\((-?\d+)/.exec(DateOfIncorporation ?? '') ?? [];
  const founded = instant ? (new Date(Number(instant)).toJSON() ?? '') : (DateOfIncorporation ?? '');
  return {
    ...(Object.fromEntries([
      ...texts.map((name) => [name, String(record[name] ?? '')]),
      ...ids.map((name) => [name, record[name] ? String(record[name]) : '']),
    ]) as Typed),
    birthday: CalendarDay.parse(`${DateOfBirthYear}-${two(DateOfBirthMonth)}-${two(DateOfBirthDay)}`) ?? null,
    incorporated: CalendarDay.parse(founded) ?? null,
  };
}

const nameOf = (list: readonly SelectListItem[], id: string) => list.find(({ Value }) => Value === id)?.Text;

/** Lists follow from what is chosen above them; without that, city and postal code are typed. */
const isCityListed = (asks: Partial<CustomerInfo>) => !!asks.CitySelectListEnabled && !!asks.StateProvinceEnabled;
const isCodeListed = (asks: Partial<CustomerInfo>, city: string) =>
  !!asks.ZipPostalCodeSelectListEnabled &&
  !!asks.StateProvinceEnabled &&
  (isCityListed(asks) || !asks.ZipPostalCodeFetchListBasedOnCitySelectListEnabled) &&
  city !== otherCity;

/** The lists from which the customer has chosen. */
export interface ProfileLists {
  states: readonly SelectListItem[];
  cities: readonly SelectListItem[];
  codes: readonly SelectListItem[];
}

/** The whole record as it goes back: what nobody has changed here stays as it came. */
export function writeProfile(record: CustomerInfo, profile: Profile, lists: ProfileLists): CustomerInfo {
  const before = readProfile(record);
  const isChanged = (name: keyof Profile) => String(profile[name]) !== String(before[name]);
  const { birthday, incorporated } = profile;
  const written: CustomerInfo = { ...record };
  for (const name of texts)
    if (isChanged(name)) written[name] = name === 'Phone' ? profile[name].trim() : profile[name];
  for (const name of ids) if (isChanged(name)) written[name] = Number(profile[name]) || 0;

  const { CityId, StateProvinceId, ZipPostalCodeId } = profile;
  if (isChanged('StateProvinceId')) written.State = nameOf(lists.states, StateProvinceId) ?? '';
  // A city or code is either chosen from a list or typed: the other one follows.
  if (!isCityListed(record)) {
    if (isChanged('City')) written.CityId = 0;
  } else if (isChanged('CityId') && CityId !== otherCity) written.City = nameOf(lists.cities, CityId) ?? '';
  if (!isCodeListed(record, CityId)) {
    if (isChanged('ZipPostalCode')) written.ZipPostalCodeId = 0;
  } else if (isChanged('ZipPostalCodeId')) written.ZipPostalCode = nameOf(lists.codes, ZipPostalCodeId) ?? '';

  if (birthday || isChanged('birthday')) {
    written.DateOfBirthDay = birthday && two(birthday.day);
    written.DateOfBirthMonth = birthday && two(birthday.month);
    written.DateOfBirthYear = birthday && String(birthday.year);
  }
  if (incorporated || isChanged('incorporated')) written.DateOfIncorporation = incorporated?.toString() ?? '';
  return written;
}

export const hasAddress = (asks: Partial<CustomerInfo>) =>
  !!asks.EditProfileAddressEnabled &&
  !!(
    asks.StreetAddressEnabled ||
    asks.StreetAddress2Enabled ||
    asks.ZipPostalCodeEnabled ||
    asks.CityEnabled ||
    asks.CountryEnabled
  );

type Asks = () => Partial<CustomerInfo>;
type Path = SchemaPathTree<Profile>;

/** The server says what shows, what is needed and what is locked. `text` finds the words that a number follows. */
export function profileRules(path: Path, asks: Asks, text: (key: string) => string): void {
  personalRules(path, asks, text);
  addressRules(path, asks);
  hidden(path.Signature, { when: () => !asks().SignatureEnabled });
}

function personalRules(path: Path, asks: Asks, text: (key: string) => string): void {
  /** A longer text that the server knows already is no fault. */
  const longest = (name: (typeof texts)[number], letters: number) =>
    maxLength(path[name], () => Math.max(letters, asks()[name]?.length ?? 0));

  hidden(path.LastName, { when: () => !asks().LastNameEnabled });
  hidden(path.birthday, { when: () => !asks().DateOfBirthEnabled });
  hidden(path.Email, { when: () => !asks().EmailAddressEnabled });
  hidden(path.Phone, { when: () => !asks().PhoneEnabled });
  hidden(path.Company, { when: () => !asks().CompanyEnabled });
  hidden(path.incorporated, { when: () => !asks().EditProfileDateOfIncorporationEnabled });
  hidden(path.HowDoYouCameToKnowAboutUs, { when: () => !asks().HowDoYoucameToknowAboutusEnabled });

  disabled(path.FirstName, { when: () => !!asks().FirstNameNonEditable && !!asks().FirstName });
  disabled(path.LastName, { when: () => !!asks().LastNameNonEditable && !!asks().LastName });
  disabled(path.Email, { when: () => !asks().emailAddressNonEditable });
  disabled(path.Phone, { when: () => !!asks().PhoneNonEditable });
  disabled(path.Company, { when: () => !!asks().CompanyNonEditable });

  for (const name of ['FirstName', 'LastName', 'Company', 'Phone'] as const) longest(name, 15);
  longest('HowDoYouCameToKnowAboutUs', 50);

  required(path.FirstName, { message: 'editprofile.validation.message.firstnamerequired' });
  const needed = (when: () => boolean | undefined, message: string) => ({ when: () => !!when(), message });
  required(
    path.LastName,
    needed(() => asks().LastNameRequired, 'editprofile.validation.message.lastnamerequired'),
  );
  required(
    path.Gender,
    needed(() => asks().GenderEnabled && asks().GenderRequired, 'Account.Fields.Gender.Required'),
  );
  required(
    path.birthday,
    needed(() => asks().DateOfBirthRequired, 'Account.Fields.DateOfBirth.Required'),
  );
  validate(path.birthday, ({ value }) => {
    const { DateOfBirthMinimumAge: years = 0, DateOfBirthRequired } = asks();
    const birthday = value();
    if (!birthday || !DateOfBirthRequired || isOldEnough(birthday, years)) return undefined;
    return { kind: 'age', message: `${text('Account.Fields.DateOfBirth.MinimumAge')} ${years}` };
  });
  required(
    path.Email,
    needed(() => asks().EmailAddressRequired, 'Account.Fields.Email.Required'),
  );
  validate(path.Email, ({ value }) =>
    value() && !validateEmailAddress(value()) ? { kind: 'email', message: 'Common.WrongEmail' } : undefined,
  );
  required(
    path.Phone,
    needed(() => asks().PhoneRequired, 'Account.Fields.Phone.Required'),
  );
  validate(path.Phone, ({ value }) => {
    const phone = value().trim();
    if (!phone || !asks().PhoneRequired) return undefined;
    if (!/^\+?\d+$/.test(phone)) return { kind: 'phone', message: 'Account.Fields.Phone.Invalid' };
    return phone.length < 10 ? { kind: 'short', message: 'Account.Fields.Phone.Minimum' } : undefined;
  });
  required(
    path.Company,
    needed(() => asks().CompanyRequired, 'account.fields.company.required'),
  );
  required(
    path.incorporated,
    needed(
      () => asks().EditProfileDateOfIncorporationRequired,
      'admin.customers.customers.fields.dateofincorporation.required',
    ),
  );
  required(
    path.HowDoYouCameToKnowAboutUs,
    needed(() => asks().HowDoYoucameToknowAboutusRequired, 'account.fields.howdoyoucametoknowaboutus.required'),
  );
}

function addressRules(path: Path, asks: Asks): void {
  const fields = [
    [path.CountryId, 'Country', 'Account.Fields.Country.Required'],
    [path.StateProvinceId, 'StateProvince', 'Account.Fields.StateProvince.Required'],
    [path.CityId, 'City', 'Address.Fields.City.Required'],
    [path.City, 'City', 'Address.Fields.City.Required'],
    [path.StreetAddress, 'StreetAddress', 'Account.Fields.StreetAddress.Required'],
    [path.StreetAddress2, 'StreetAddress2', 'Account.Fields.StreetAddress2.Required'],
    [path.ZipPostalCodeId, 'ZipPostalCode', 'Account.Fields.ZipPostalCode.Required'],
    [path.ZipPostalCode, 'ZipPostalCode', 'Account.Fields.ZipPostalCode.Required'],
  ] as const;
  for (const [field, name, message] of fields) {
    hidden(field, { when: () => !hasAddress(asks()) || !asks()[`${name}Enabled`] });
    required(field, { when: () => !!asks()[`${name}Required`], message });
  }
  // City and postal code are either chosen or typed.
  hidden(path.CityId, { when: () => !isCityListed(asks()) });
  hidden(path.City, { when: ({ valueOf }) => isCityListed(asks()) && valueOf(path.CityId) !== otherCity });
  hidden(path.ZipPostalCodeId, { when: ({ valueOf }) => !isCodeListed(asks(), valueOf(path.CityId)) });
  hidden(path.ZipPostalCode, { when: ({ valueOf }) => isCodeListed(asks(), valueOf(path.CityId)) });
  validate(path.ZipPostalCode, ({ value }) =>
    value() && !/^\d+$/.test(value()) ? { kind: 'digits', message: 'Account.Fields.ZipPostalCode.Invalid' } : undefined,
  );
}
