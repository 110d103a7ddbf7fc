import type { CalendarDay } from '../../src/common/calendar-day.ts';
import { CustomerRole } from '../../src/common/enums.ts';
import type { CustomerInfo } from '../../src/records/account.ts';
import type { BrowserFileUpload } from '../../src/records/envelope.ts';
import { encipherJson } from '../cipher.ts';
import { countries } from '../data/countries.ts';
import { regions } from '../data/regions.ts';
import { configurationDocument } from '../hosted/configuration.ts';
import type { Customer } from '../market/account/customers.ts';
import { decodeFile, checkFile } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import { done, type Actions, type Context } from './action.ts';
import { citiesOf, codesOf, entry, regionsOf } from './location.ts';

/** The address of a customer's picture; empty without one. */
export const pictureOf = ({ picture }: Customer, site: string) => picture && `${site}${picture}`;

const mostPictureBytes = ({ market }: Context) => Number(configurationDocument('LIVE', market).maxSizeInBytes);
const parts = (day?: CalendarDay) => ({
  DateOfBirthDay: day?.day ?? null,
  DateOfBirthMonth: day?.month ?? null,
  DateOfBirthYear: day?.year ?? null,
});

/** The profile with its form, as it goes out. */
function form(context: Context): CustomerInfo & Record<string, unknown> {
  const { language, market, member, site } = context;
  const own = market.profiles.ofCustomer(member);
  const city = regions()
    .flatMap(({ cities }) => cities)
    .find(({ id }) => id === Number(own.address.CityId));
  return {
    ...market.settings.profile,
    emailAddressNonEditable: !own.isEmailLocked || !member.email,
    Id: member.id,
    CustomerRoleId: CustomerRole.Registered,
    Username: member.memberNumber,
    FirstName: member.firstName,
    LastName: member.lastName,
    Email: member.email,
    Phone: member.phone,
    Gender: own.gender,
    ...parts(own.birthday),
    Company: own.company,
    DateOfIncorporation: own.incorporatedOn ? `/Date(${+own.incorporatedOn})/` : '',
    HowDoYouCameToKnowAboutUs: own.heardFrom,
    Signature: own.signature,
    ReferralCode: own.invitedBy,
    UniqueCode: member.referralCode,
    ...own.address,
    AvailableCountries: countries.map(entry),
    AvailableStates: regionsOf(own.address.CountryId).map(entry),
    AvailableCities: citiesOf(own.address.StateProvinceId, language),
    AvailableZipPostalCodes: codesOf(city?.postalCodes ?? []),
    CustomerAvatarModel: { AvatarUrl: pictureOf(member, site) },
    AvatarMaximumSizeBytes: mostPictureBytes(context),
  };
}

/** Each picture gets an address of its own, so that no old one shows. */
function takePicture(content: Buffer, context: Context) {
  const { market, member, site } = context;
  const { kind, type } = checkFile(content, ['jpg', 'png'], mostPictureBytes(context));
  member.picture = market.files.store({ name: `portrait.${kind}`, type, content: () => content, senderId: member.id });
  return { ...done, r: encipherJson({ AvatarUrl: pictureOf(member, site) }) };
}

export const profile: Actions = {
  'GET Customer/GetInfo': (_request, context) => ({
    ...done,
    r: context.customer ? encipherJson(form(context)) : '',
  }),

  'POST Customer/PostInfo': ({ s }: { s: CustomerInfo }, { market, member }) => {
    market.profiles.change(member, s);
    return done;
  },

  'POST Customer/PostAvatar': ({ file }: { file: UploadedFile }, context) => takePicture(file.content, context),

  'POST Customer/PostAvatarWeb': ({ s }: { s: BrowserFileUpload }, context) => takePicture(decodeFile(s), context),

  'POST Customer/RemoveAvatar': (_request, { member }) => {
    member.picture = '';
    return done;
  },
};
