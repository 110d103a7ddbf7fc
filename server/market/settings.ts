import type { CustomerSettings } from '../../src/records/account.ts';
import { UserRegistrationType } from '../../src/utility/enums.ts';

/** What the operator can switch while the server runs. */
export const startSettings = () => ({
  customer: {
    UserRegistrationType: UserRegistrationType.Standard,
    PasswordEnabled: true,
    OtpEnabled: false,
    SignInOtpEnabled: false,
    PhoneEnabled: true,
    EmailAddressEnabled: true,
    SocialSigninGoogleEnabled: false,
    SocialSigninFacebookEnabled: false,
    SocialSigninAppleEnabled: false,
    iOSSocialSigninAppleEnabled: false,
  } as CustomerSettings,
  /** Addresses take city and postal code from lists; otherwise both are typed. */
  areCitiesListed: true,
  /** Whether wallets ask for their passwords, and what one may pay of an order, in dollars. 0: no limit. */
  wallet: { hasPasswords: true, mostPerOrder: 0, smallestSubTotal: 0 },
  /** What the home page offers. */
  storefront: {
    HomeDeliveryEnabled: true,
    PickupInStoreEnabled: true,
    ShowDeliveryMethodsOnHomepage: true,
    /** Categories lead to products, not to vendors. */
    ShowProductCategoriesWithProductsOnHomepage: false,
    /** Shop types whose home page shows no vendors. */
    withoutVendors: [] as number[],
  },
  /** Keys of the configuration document that differ from the starting ones. */
  configuration: {} as Record<string, unknown>,
});

export type Settings = ReturnType<typeof startSettings>;
