/*
 * Serves the customer's profile form, saves its changes, and stores or removes the profile
 * picture. The form merges three sources: the market's settings, the member's account and the
 * separate profile record. Both kinds of upload end in `savePicture()`, and the path it leaves in
 * `member.picture` is what `pictureUrl()` later turns into a full URL.
 */
import type { CalendarDay } from '../../src/common/calendar-day.ts';
import { CustomerRole } from '../../src/common/enums.ts';
import type { CustomerInfo } from '../../src/records/account.ts';
import type { BrowserFileUpload } from '../../src/records/envelope.ts';
import { encryptJson } from '../cipher.ts';
import { countries } from '../data/countries.ts';
import { regions } from '../data/regions.ts';
import { configurationDocument } from '../hosted/configuration.ts';
import type { Customer } from '../market/account/customers.ts';
import { decodeFile, checkFile } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import { success, type Actions, type Context } from './action.ts';
import { citiesOf, postalCodeModels, listItem, regionsOf } from './location.ts';

/** The URL of a customer's picture, or an empty text if there is none. */
export const pictureUrl = ({ picture }: Customer, site: string) => picture && `${site}${picture}`;

/**
 * The form tells the application this limit and `savePicture()` enforces the same one, so change
 * it in the configuration and not in one of the two places.
 */
const maxPictureBytes = ({ market }: Context) => Number(configurationDocument('LIVE', market).maxSizeInBytes);
/**
 * A missing birthday gives three nulls, so the fields are present in the form even when they have
 * no value.
 */
const dateOfBirthFields = (day?: CalendarDay) => ({
  DateOfBirthDay: day?.day ?? null,
  DateOfBirthMonth: day?.month ?? null,
  DateOfBirthYear: day?.year ?? null,
});

/** The customer's profile together with the settings of its form, as the application expects it. */
function profileForm(context: Context): CustomerInfo & Record<string, unknown> {
  // The order of the spreads in the result matters: later fields replace earlier ones of the same
  // name, so the address can override the settings. The city is looked up across all regions by
  // its numeric id, and if none matches, the list of postal codes is empty.
  const { language, market, member, site } = context;
  const ownProfile = market.profiles.ofCustomer(member);
  const allCities = regions().flatMap(({ cities }) => cities);
  const city = allCities.find(({ id }) => id === Number(ownProfile.address.CityId));
  return {
    ...market.settings.profile,
    // The name is misleading: if the value is true, the customer can change the email address.
    emailAddressNonEditable: !ownProfile.isEmailLocked || !member.email,
    Id: member.id,
    CustomerRoleId: CustomerRole.Registered,
    Username: member.memberNumber,
    FirstName: member.firstName,
    LastName: member.lastName,
    Email: member.email,
    Phone: member.phone,
    Gender: ownProfile.gender,
    ...dateOfBirthFields(ownProfile.birthday),
    Company: ownProfile.company,
    DateOfIncorporation: ownProfile.incorporatedOn ? `/Date(${+ownProfile.incorporatedOn})/` : '',
    HowDoYouCameToKnowAboutUs: ownProfile.heardAboutUsFrom,
    Signature: ownProfile.signature,
    ReferralCode: ownProfile.inviterReferralCode,
    UniqueCode: member.referralCode,
    ...ownProfile.address,
    AvailableCountries: countries.map(listItem),
    AvailableStates: regionsOf(ownProfile.address.CountryId).map(listItem),
    AvailableCities: citiesOf(ownProfile.address.StateProvinceId, language),
    AvailableZipPostalCodes: postalCodeModels(city?.postalCodes ?? []),
    CustomerAvatarModel: { AvatarUrl: pictureUrl(member, site) },
    AvatarMaximumSizeBytes: maxPictureBytes(context),
  };
}

/**
 * Stores a new profile picture. Each picture has its own URL, so browsers never show the old one from their cache.
 */
function savePicture(content: Buffer, context: Context) {
  // `checkFile()` comes before any change, so if it throws, the member keeps the old picture. The
  // kind it returns also names the file: a PNG is stored as `portrait.png`.
  const { market, member, site } = context;
  const { kind, type } = checkFile(content, ['jpg', 'png'], maxPictureBytes(context));
  member.picture = market.files.store({ name: `portrait.${kind}`, type, content: () => content, senderId: member.id });
  return { ...success, r: encryptJson({ AvatarUrl: pictureUrl(member, site) }) };
}

/**
 * `GetInfo` tests `context.customer` because visitors can ask too; they get a success without a
 * profile, and `profileForm()`, which needs a member, isn't called. The two avatar uploads differ
 * just in how the bytes arrive: as a multipart file or inside the request's data, which
 * `decodeFile()` unpacks.
 */
export const profile: Actions = {
  'GET Customer/GetInfo': (_request, context) => ({
    ...success,
    r: context.customer ? encryptJson(profileForm(context)) : '',
  }),

  'POST Customer/PostInfo': ({ s }: { s: CustomerInfo }, { market, member }) => {
    market.profiles.change(member, s);
    return success;
  },

  'POST Customer/PostAvatar': ({ file }: { file: UploadedFile }, context) => savePicture(file.content, context),

  'POST Customer/PostAvatarWeb': ({ s }: { s: BrowserFileUpload }, context) => savePicture(decodeFile(s), context),

  'POST Customer/RemoveAvatar': (_request, { member }) => {
    // `pictureUrl()` returns an empty picture as it is, without putting the site's address before
    // it.
    member.picture = '';
    return success;
  },
};
