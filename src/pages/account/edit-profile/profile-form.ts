import { disabled, hidden, maxLength, required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { CalendarDay } from '../../../common/calendar-day.ts';
import type { CustomerInfo } from '../../../records/account.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { validateEmailAddress } from '../../../utility/texts/typed-texts.ts';
import { checkAge } from '../birthday.ts';

/** The `CityId` for a city that isn't in the list and has to be typed. */
export const otherCityId = '-1';

const textFields = [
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
const idFields = ['CountryId', 'StateProvinceId', 'CityId', 'ZipPostalCodeId'] as const;
type FieldValues = Record<(typeof textFields)[number] | (typeof idFields)[number], string>;

/**
 * The values that the customer can change. `CountryId` and the other ids are the `Value` of the chosen list entry, or
 * an empty text if none is chosen.
 */
export interface Profile extends FieldValues {
  birthday: CalendarDay | null;
  incorporationDay: CalendarDay | null;
}

const twoDigits = (part: unknown) => String(part).padStart(2, '0');

export function readProfile(record: Partial<CustomerInfo>): Profile {
  const { DateOfBirthDay, DateOfBirthMonth, DateOfBirthYear, DateOfIncorporation } = record;
  const [, timestamp] = /\/Date\((-?\d+)/.exec(DateOfIncorporation ?? '') ?? [];
  const incorporationDate = timestamp ? (new Date(Number(timestamp)).toJSON() ?? '') : (DateOfIncorporation ?? '');
  return {
    ...(Object.fromEntries([
      ...textFields.map((name) => [name, String(record[name] ?? '')]),
      ...idFields.map((name) => [name, record[name] ? String(record[name]) : '']),
    ]) as FieldValues),
    birthday:
      CalendarDay.parse(`${DateOfBirthYear}-${twoDigits(DateOfBirthMonth)}-${twoDigits(DateOfBirthDay)}`) ?? null,
    incorporationDay: CalendarDay.parse(incorporationDate) ?? null,
  };
}

const nameOf = (list: readonly SelectListItem[], id: string) => list.find(({ Value }) => Value === id)?.Text;

/** Whether the city is chosen from a list. The list depends on the state: without a state field the city is typed. */
const hasCityList = (record: Partial<CustomerInfo>) => !!record.CitySelectListEnabled && !!record.StateProvinceEnabled;
const hasPostalCodeList = (record: Partial<CustomerInfo>, cityId: string) =>
  !!record.ZipPostalCodeSelectListEnabled &&
  !!record.StateProvinceEnabled &&
  (hasCityList(record) || !record.ZipPostalCodeFetchListBasedOnCitySelectListEnabled) &&
  cityId !== otherCityId;

export interface ProfileLists {
  states: readonly SelectListItem[];
  cities: readonly SelectListItem[];
  postalCodes: readonly SelectListItem[];
}

/** Returns a copy of the server's record with the changes that the customer has made in the form. */
export function writeProfile(record: CustomerInfo, profile: Profile, lists: ProfileLists): CustomerInfo {
  const original = readProfile(record);
  const isChanged = (name: keyof Profile) => String(profile[name]) !== String(original[name]);
  const { birthday, incorporationDay } = profile;
  const updated: CustomerInfo = { ...record };
  for (const name of textFields)
    if (isChanged(name)) updated[name] = name === 'Phone' ? profile[name].trim() : profile[name];
  for (const name of idFields) if (isChanged(name)) updated[name] = Number(profile[name]) || 0;

  const { CityId, StateProvinceId, ZipPostalCodeId } = profile;
  if (isChanged('StateProvinceId')) updated.State = nameOf(lists.states, StateProvinceId) ?? '';
  // The record contains city and postal code twice: as the id of a list entry and as a text. When the customer changes
  // the id or the text, the other one is updated.
  if (!hasCityList(record)) {
    if (isChanged('City')) updated.CityId = 0;
  } else if (isChanged('CityId') && CityId !== otherCityId) updated.City = nameOf(lists.cities, CityId) ?? '';
  if (!hasPostalCodeList(record, CityId)) {
    if (isChanged('ZipPostalCode')) updated.ZipPostalCodeId = 0;
  } else if (isChanged('ZipPostalCodeId')) updated.ZipPostalCode = nameOf(lists.postalCodes, ZipPostalCodeId) ?? '';

  if (birthday || isChanged('birthday')) {
    updated.DateOfBirthDay = birthday && twoDigits(birthday.day);
    updated.DateOfBirthMonth = birthday && twoDigits(birthday.month);
    updated.DateOfBirthYear = birthday && String(birthday.year);
  }
  if (incorporationDay || isChanged('incorporationDay'))
    updated.DateOfIncorporation = incorporationDay?.toString() ?? '';
  return updated;
}

export const hasAddressFields = (record: Partial<CustomerInfo>) =>
  !!record.EditProfileAddressEnabled &&
  !!(
    record.StreetAddressEnabled ||
    record.StreetAddress2Enabled ||
    record.ZipPostalCodeEnabled ||
    record.CityEnabled ||
    record.CountryEnabled
  );

type GetRecord = () => Partial<CustomerInfo>;
type Path = SchemaPathTree<Profile>;

export function profileRules(path: Path, record: GetRecord, text: (key: string) => string): void {
  personalRules(path, record, text);
  addressRules(path, record);
  hidden(path.Signature, { when: () => !record().SignatureEnabled });
}

function personalRules(path: Path, record: GetRecord, text: (key: string) => string): void {
  /** A text that is already stored on the server stays valid, even if it is longer than the limit. */
  const limitLength = (name: (typeof textFields)[number], letters: number) =>
    maxLength(path[name], () => Math.max(letters, record()[name]?.length ?? 0));

  hidden(path.LastName, { when: () => !record().LastNameEnabled });
  hidden(path.birthday, { when: () => !record().DateOfBirthEnabled });
  hidden(path.Email, { when: () => !record().EmailAddressEnabled });
  hidden(path.Phone, { when: () => !record().PhoneEnabled });
  hidden(path.Company, { when: () => !record().CompanyEnabled });
  hidden(path.incorporationDay, { when: () => !record().EditProfileDateOfIncorporationEnabled });
  hidden(path.HowDoYouCameToKnowAboutUs, { when: () => !record().HowDoYoucameToknowAboutusEnabled });

  disabled(path.FirstName, { when: () => !!record().FirstNameNonEditable && !!record().FirstName });
  disabled(path.LastName, { when: () => !!record().LastNameNonEditable && !!record().LastName });
  disabled(path.Email, { when: () => !record().emailAddressNonEditable }); // despite its name, true means "editable"
  disabled(path.Phone, { when: () => !!record().PhoneNonEditable });
  disabled(path.Company, { when: () => !!record().CompanyNonEditable });

  for (const name of ['FirstName', 'LastName', 'Company', 'Phone'] as const) limitLength(name, 15);
  limitLength('HowDoYouCameToKnowAboutUs', 50);

  required(path.FirstName, { message: 'editprofile.validation.message.firstnamerequired' });
  const requiredIf = (when: () => boolean | undefined, message: string) => ({ when: () => !!when(), message });
  required(
    path.LastName,
    requiredIf(() => record().LastNameRequired, 'editprofile.validation.message.lastnamerequired'),
  );
  required(
    path.Gender,
    requiredIf(() => record().GenderEnabled && record().GenderRequired, 'Account.Fields.Gender.Required'),
  );
  required(
    path.birthday,
    requiredIf(() => record().DateOfBirthRequired, 'Account.Fields.DateOfBirth.Required'),
  );
  checkAge(
    path.birthday,
    () => (record().DateOfBirthRequired ? (record().DateOfBirthMinimumAge ?? 0) : undefined),
    text,
  );
  required(
    path.Email,
    requiredIf(() => record().EmailAddressRequired, 'Account.Fields.Email.Required'),
  );
  validate(path.Email, ({ value }) =>
    value() && !validateEmailAddress(value()) ? { kind: 'email', message: 'Common.WrongEmail' } : undefined,
  );
  required(
    path.Phone,
    requiredIf(() => record().PhoneRequired, 'Account.Fields.Phone.Required'),
  );
  validate(path.Phone, ({ value }) => {
    const phone = value().trim();
    if (!phone || !record().PhoneRequired) return undefined;
    if (!/^\+?\d+$/.test(phone)) return { kind: 'phone', message: 'Account.Fields.Phone.Invalid' };
    return phone.length < 10 ? { kind: 'short', message: 'Account.Fields.Phone.Minimum' } : undefined;
  });
  required(
    path.Company,
    requiredIf(() => record().CompanyRequired, 'account.fields.company.required'),
  );
  required(
    path.incorporationDay,
    requiredIf(
      () => record().EditProfileDateOfIncorporationRequired,
      'admin.customers.customers.fields.dateofincorporation.required',
    ),
  );
  required(
    path.HowDoYouCameToKnowAboutUs,
    requiredIf(() => record().HowDoYoucameToknowAboutusRequired, 'account.fields.howdoyoucametoknowaboutus.required'),
  );
}

function addressRules(path: Path, record: GetRecord): void {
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
    hidden(field, { when: () => !hasAddressFields(record()) || !record()[`${name}Enabled`] });
    required(field, { when: () => !!record()[`${name}Required`], message });
  }
  // City and postal code are chosen from a list or typed. For a city that isn't in the list, both city fields are
  // shown.
  hidden(path.CityId, { when: () => !hasCityList(record()) });
  hidden(path.City, { when: ({ valueOf }) => hasCityList(record()) && valueOf(path.CityId) !== otherCityId });
  hidden(path.ZipPostalCodeId, { when: ({ valueOf }) => !hasPostalCodeList(record(), valueOf(path.CityId)) });
  hidden(path.ZipPostalCode, { when: ({ valueOf }) => hasPostalCodeList(record(), valueOf(path.CityId)) });
  validate(path.ZipPostalCode, ({ value }) =>
    value() && !/^\d+$/.test(value()) ? { kind: 'digits', message: 'Account.Fields.ZipPostalCode.Invalid' } : undefined,
  );
}
