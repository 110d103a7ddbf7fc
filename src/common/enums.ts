/**
 * Values with a fixed meaning, most of them numbers that the application and the server exchange. Each group is a
 * constant object with a type of the same name instead of a TypeScript `enum`, because the demo server runs TypeScript
 * files without a build.
 */

export const ApiResultStatus = {
  Fail: 0,
  Success: 1,
  Unauthorise: 2,
  PasswordExpired: 3,
  NotAvailable: 4,
  RedirectToProductDetails: 5,
  RedirectToShoppingCart: 6,
  RedirectToWishList: 7,
  RedirectToCheckout: 8,
  RedirectToLoginCheckoutAsGuest: 9,
  RedirectToCheckoutBillingAddress: 10,
  RedirectToCheckoutShippingAddress: 11,
  RedirectToCheckoutShippingMethod: 12,
  RedirectToCheckoutPaymentMethod: 13,
  RedirectToCheckoutConfirm: 14,
  RedirectToCheckoutPaymentInfo: 15,
  RedirectToCheckoutCompleted: 16,
  RedirectToOrderDetails: 17,
  NotActive: 18,
  OK: 19,
  VendorFarAway: 20,
  EwallletAmountShouldGreaterError: 21,
  CustomerNotFound: 22,
} as const;
/**
 * The union of the values above, 0 to 22. It depends on `as const`, without which it would widen
 * to `number`. The constant and the type can share a name because TypeScript keeps values and
 * types apart, and one import brings both. The other pairs here work in the same way.
 */
export type ApiResultStatus = (typeof ApiResultStatus)[keyof typeof ApiResultStatus];

/**
 * These numbers overlap with `ApiResultStatus` but mean different things: `NotActive` is 4 here
 * and 18 there. The compiler compares only the numbers, so it accepts a `LoginResult` where an
 * `ApiResultStatus` is expected.
 */
export const LoginResult = {
  Successful: 1,
  CustomerNotExist: 2,
  WrongPassword: 3,
  NotActive: 4,
  Deleted: 5,
  NotRegistered: 6,
  LockedOut: 7,
  PasswordNotSet: 8,
} as const;
export type LoginResult = (typeof LoginResult)[keyof typeof LoginResult];

/**
 * Only these four codes belong to the type, so a status such as 404 or 500 can be compared with
 * them but not assigned to it.
 */
export const HttpStatusCode = {
  Unauthorized: 401,
  BadRequest: 400,
  Forbidden: 403,
  Gone: 410,
} as const;
export type HttpStatusCode = (typeof HttpStatusCode)[keyof typeof HttpStatusCode];

/**
 * `Placed` is 0 and therefore falsy, so a missing status has to be told apart with `undefined` or
 * `null`, not by truthiness. The numbers don't follow the progress of an order: `Complete` is 30
 * but `InTransit` is 130, so comparing with `<` or `>` gives no useful order.
 */
export const OrderStatus = {
  Placed: 0,
  Pending: 10,
  Processing: 20,
  Complete: 30,
  Cancelled: 40,
  Rescheduled: 60,
  PaymentReject: 70,
  Confirmed: 80,
  Rejected: 90,
  OnGoing: 100,
  Accepted: 110,
  ReadyForDelivery: 120,
  InTransit: 130,
  ToBeDelivered: 140,
} as const;
export type OrderStatus = (typeof OrderStatus)[keyof typeof OrderStatus];

/**
 * Both numbers equal those of the same names in `OrderStatus`, so a value of this type also fits
 * there, but not the other way round.
 */
export const SubscriptionStatus = {
  Placed: 0,
  Cancelled: 40,
} as const;
export type SubscriptionStatus = (typeof SubscriptionStatus)[keyof typeof SubscriptionStatus];

/**
 * The same number differs in meaning from `OrderStatus`: 40 is `Delivered` here and `Cancelled`
 * there.
 */
export const ShippingStatus = {
  ShippingNotRequired: 10,
  NotYetShipped: 20,
  PartiallyShipped: 25,
  Shipped: 30,
  Delivered: 40,
  ReachedPickupLocation: 50,
  OrderPickedUp: 60,
  ReachedDropLocation: 70,
} as const;
export type ShippingStatus = (typeof ShippingStatus)[keyof typeof ShippingStatus];

export const OrderType = {
  Individual: 1,
  Subscription: 2,
} as const;
export type OrderType = (typeof OrderType)[keyof typeof OrderType];

/**
 * This type and `OrderType` are both `1 | 2` to the compiler, so it doesn't notice if one is
 * passed for the other.
 */
export const DeliveryMethod = {
  HomeDelivery: 1,
  TakeAway: 2,
} as const;
export type DeliveryMethod = (typeof DeliveryMethod)[keyof typeof DeliveryMethod];

/**
 * The values have gaps and are not bit flags: 5 and 6 share a bit, for example. Several types
 * therefore need a list, not a sum.
 */
export const DiscountType = {
  AssignedToOrderTotal: 1,
  AssignedToSkus: 2,
  AssignedToCategories: 5,
  AssignedToManufacturers: 6,
  AssignedToShipping: 10,
  AssignedToOrderSubTotal: 20,
  AssignedToService: 30,
  AssignedToServiceCategories: 40,
} as const;
export type DiscountType = (typeof DiscountType)[keyof typeof DiscountType];

/**
 * `Subscription` is 1 here but 2 in `OrderType`.
 */
export const SubscriptionType = {
  Subscription: 1,
  FreeTrial: 2,
} as const;
export type SubscriptionType = (typeof SubscriptionType)[keyof typeof SubscriptionType];

/**
 * `isChosen` in `delivery-days.ts` tests for every value except `Daily` and treats whatever is
 * left as daily. A schedule added here would deliver every day until it gets its own branch there.
 */
export const SubscriptionScheduleType = {
  Daily: 1,
  AlternateDay: 2,
  Every3Days: 3,
  Weekly: 4,
  Monthly: 5,
} as const;
export type SubscriptionScheduleType = (typeof SubscriptionScheduleType)[keyof typeof SubscriptionScheduleType];

export const BookingType = {
  OnDemand: 1,
  Single: 2,
  Multiple: 3,
} as const;
export type BookingType = (typeof BookingType)[keyof typeof BookingType];

/**
 * `InCall` is 0, so a default set with `||` would replace it; `??` keeps it.
 */
export const LookingForType = {
  InCall: 0,
  OutCall: 1,
} as const;
export type LookingForType = (typeof LookingForType)[keyof typeof LookingForType];

/** Without a sort order, the nearest providers come first. */
export const ProviderSorting = {
  BestRated: 2,
  Farthest: 4,
  NameAscending: 7,
  NameDescending: 8,
} as const;
/**
 * The default order has no number, so a variable that can also hold it needs `undefined` besides
 * this type.
 */
export type ProviderSorting = (typeof ProviderSorting)[keyof typeof ProviderSorting];

export const ShopTypeEnum = {
  Restaurant: 1,
  Supermarket: 2,
  Pharmacy: 3,
  FlowersGifts: 4,
  Electronics: 5,
  Services: 6,
  TiffinServices: 7,
  Cakeshop: 8,
} as const;
export type ShopTypeEnum = (typeof ShopTypeEnum)[keyof typeof ShopTypeEnum];

/**
 * The numbers jump from 4 to 10 and later from 40 to 45, so they can't serve as positions in a
 * list.
 */
export const AttributeControlType = {
  DropdownList: 1,
  RadioList: 2,
  Checkboxes: 3,
  TextBox: 4,
  MultilineTextbox: 10,
  Datepicker: 20,
  FileUpload: 30,
  ColorSquares: 40,
  ImageSquares: 45,
  ReadonlyCheckboxes: 50,
} as const;
export type AttributeControlType = (typeof AttributeControlType)[keyof typeof AttributeControlType];

export const ProductSubType = {
  Veg: 1,
  Non_Veg: 2,
} as const;
export type ProductSubType = (typeof ProductSubType)[keyof typeof ProductSubType];

/**
 * `Veg` and `NonVeg` have the same numbers as `Veg` and `Non_Veg` in `ProductSubType`, although
 * the second key is spelled differently. The value for both kinds, 3, is their sum, and 0 stands
 * for neither.
 */
export const VendorSubType = {
  Not_Applicable: 0,
  Veg: 1,
  NonVeg: 2,
  Veg_And_NonVeg: 3,
} as const;
export type VendorSubType = (typeof VendorSubType)[keyof typeof VendorSubType];

export const ProductLayout = {
  List: 1,
  Grid: 2,
} as const;
export type ProductLayout = (typeof ProductLayout)[keyof typeof ProductLayout];

export const DisplayLayout = {
  Vertical: 1,
  Horizontal: 2,
} as const;
export type DisplayLayout = (typeof DisplayLayout)[keyof typeof DisplayLayout];

/**
 * The numbers are identifiers, not ranks: `Guests` is higher than `Registered`, so rights can't be
 * derived by comparing them.
 */
export const CustomerRole = {
  VelmoraAdministrators: 1,
  Administrators: 2,
  ForumModerators: 3,
  Registered: 4,
  Guests: 5,
  Vendors: 6,
  DeliveryAgents: 7,
} as const;
export type CustomerRole = (typeof CustomerRole)[keyof typeof CustomerRole];

export const UserRegistrationType = {
  Standard: 1,
  EmailValidation: 2,
  AdminApproval: 3,
  Disabled: 4,
  MobileNumber: 5,
} as const;
export type UserRegistrationType = (typeof UserRegistrationType)[keyof typeof UserRegistrationType];

export const OtpType = {
  Login: 1,
  ForgotPassword: 2,
  ChangePasword: 3,
  Registration: 4,
  EWalletChangePassword: 5,
  EwalletAmountRequestTransaction: 6,
  EWalletForgotFundTransfer: 7,
} as const;
export type OtpType = (typeof OtpType)[keyof typeof OtpType];

/**
 * Unlike a numeric `enum`, a constant object has no reverse lookup: `HttpMethod[1]` is undefined,
 * not "GET". Code that needs the name has to find the key by its value.
 */
export const HttpMethod = {
  GET: 1,
  POST: 2,
  PUT: 3,
  DELETE: 4,
} as const;
export type HttpMethod = (typeof HttpMethod)[keyof typeof HttpMethod];

export const ApiEnvironment = {
  LIVE: 1,
  UAT: 2,
  QEX: 3, // any other environment
} as const;
export type ApiEnvironment = (typeof ApiEnvironment)[keyof typeof ApiEnvironment];

export const AppTheme = {
  GreenTheme: 1,
  RedTheme: 2,
  YellowTheme: 3,
  PwaTheme: 4,
} as const;
export type AppTheme = (typeof AppTheme)[keyof typeof AppTheme];

export const TabsTemplate = {
  TabsTemplate1Component: 1,
  TabsTemplate2Component: 2,
  TabsTemplate3Component: 3,
  TabsTemplate4Component: 4,
} as const;
export type TabsTemplate = (typeof TabsTemplate)[keyof typeof TabsTemplate];

/**
 * The first link is 0, so a check for a chosen link must not rely on truthiness.
 */
export const ExternalLinkType = {
  ContacUs: 0,
  PrivacyPolicy: 1,
  TermsaAndCondition: 2,
  AboutUs: 3,
  BookingCancellationTerms: 4,
} as const;
export type ExternalLinkType = (typeof ExternalLinkType)[keyof typeof ExternalLinkType];

/**
 * `EWallet` is 0 and `Success` is 2, so neither a falsy value nor the number 1 says anything about
 * the outcome.
 */
export const ModalPopupTypeEnum = {
  EWallet: 0,
  EPin: 1,
  Success: 2,
  Failure: 3,
} as const;
export type ModalPopupTypeEnum = (typeof ModalPopupTypeEnum)[keyof typeof ModalPopupTypeEnum];

export const ModalPopupUseForEnum = {
  SetPassword: 0,
  EnterPassword: 1,
  ChangePasword: 2,
} as const;
export type ModalPopupUseForEnum = (typeof ModalPopupUseForEnum)[keyof typeof ModalPopupUseForEnum];

/**
 * These values and those of `TabsTemplate` are both 1 to 4, so the compiler can't tell the two
 * settings apart.
 */
export const HomePageTemplate = {
  Template1Component: 1,
  Template2Component: 2,
  Template3Component: 3,
  TemplatePWAComponent: 4,
} as const;
export type HomePageTemplate = (typeof HomePageTemplate)[keyof typeof HomePageTemplate];

/** The chat database stores one of these types with each message. */
export const MessageTypes = {
  text: 'text',
  image: 'image',
  video: 'video',
  pdf: 'pdf',
  wordDocument: 'wordDocument',
} as const;
/**
 * Each value is the same text as its key. Since messages are stored with the value, changing one
 * would leave earlier messages with a type that is no longer known.
 */
export type MessageTypes = (typeof MessageTypes)[keyof typeof MessageTypes];
