/*
 * Describes as text which fields a minimal server sends in reply to each action, and likewise for
 * the configuration document. Short fragments are interpolated into longer ones while the module
 * loads, so a fragment has to stand above the templates that use it. `replyFormats` combines them
 * per action; the two coupon actions of the food cart choose their form from the request. In
 * `server/promised.ts`, `take` splits such a form into words and marks and skips white space, so
 * line breaks in a template mean nothing, and `sent` cuts a full reply down to the fields found.
 */
import type { OrderType } from '../src/common/enums.ts';
import { isMealPlan } from './actions/plan-payment.ts';
import type { ActionName } from './contract.ts';

/**
 * The least that every operator's server sends in each reply. The demo server can send more. The fields are written
 * like this:
 *
 *   field        a plain value
 *   field*       an encrypted value: a text as it is, everything else as JSON
 *   field{A B}   a record with the fields A and B; field*{A B} is an encrypted record
 *   field[A B]   a list of records with the fields A and B
 *   …?           the field is left out if it is empty or false
 *   …!           if this field is empty or false, the whole record is left out
 *   …:M          M is what the field means
 *
 * The fields of records are described in `src/records/`. To find the type of a record, search `src/services/server/` for
 * the name of the action. A plain field with one letter and without a meaning is a text for the customer. `Status` is an
 * `ApiResultStatus`: 1 is success. `ResponseStatus` is true for success.
 *
 * Empty lists of records, and records that are null, are always left out. If a reply is not a record, its format is
 * written in round brackets. "(nothing)" means that clients ignore the reply. A reply that is a record can also have an
 * error in `e` or `ErrorMessage`: a text for the customer, who reads it in place of the result.
 */

const asOptional = (fields: string) => fields.replace(/\w+/g, '$&?');

/**
 * An entry of a choice list. Some lists add a mark for the chosen entry: `Selected` is sent even
 * when false, `Selected?` is left out then, so a missing one means false.
 */
const textAndValue = 'Text Value';
/**
 * Both fields are unmarked, so `sent` returns them even when they are empty. A `?` here would
 * change many records at once, from languages to categories and dishes.
 */
const idAndName = 'Id Name';
/**
 * The start-up reply and `GetAllShopTypes` share this form. `Published` has no `?`, so false
 * arrives as false. The `ShopType` records of the food checkout and of food order details don't
 * build on it; they list their own fields after `idAndName`.
 */
const shopType = `${idAndName} FileUrl Published Description?`;
/**
 * One line of a tax breakdown, used for `Taxes` and for the lists about packaging, security
 * deposit and delivery. A rate of 0 is sent: `isEmpty` covers null, empty texts, false and empty
 * lists, but not zero.
 */
const tax = 'TaxName TaxRate TaxTypeId TaxAmountString';

// ---- customers and addresses

const addressSwitches = asOptional(`CountryEnabled StateProvinceEnabled CityEnabled CityRequired CitySelectListEnabled
  StreetAddressEnabled StreetAddressRequired StreetAddress2Enabled StreetAddress2Required ZipPostalCodeEnabled
  ZipPostalCodeRequired ZipPostalCodeSelectListEnabled ZipPostalCodeFetchListBasedOnCitySelectListEnabled`);
/**
 * The first five fields are outside `asOptional`, so `IsServiceable` is sent as false, while a
 * switch such as `CityEnabled` disappears when it is false. The two lists are outside as well,
 * because `asOptional` marks each word: `AvailableStates[Text Value]` would turn into
 * `AvailableStates?[Text? Value?]`, and an entry with an empty `Value` would lose that field.
 */
const address = `Id CountryId Latitude Longitude IsServiceable ${addressSwitches} ${asOptional(`
  TagEnabled TagRequired FirstNameEnabled FirstNameRequired LastNameEnabled LastNameRequired PhoneEnabled PhoneRequired
  FaxEnabled FaxRequired CompanyEnabled CompanyRequired Tag FirstName LastName Email CountryName StateProvinceId
  StateProvinceName City CityId CityName Address1 Address2 ZipPostalCode ZipPostalCodeId ZipPostalCodeName PhoneNumber
  FaxNumber Company`)} AvailableCountries[${textAndValue}] AvailableStates[${textAndValue}]`;

/**
 * `PostLogin` and `CheckIsUserExist` both send this record, so a client can read them alike. It is
 * encrypted as a whole: `sent` decrypts `r`, parses the JSON, cuts the record down and encrypts it
 * again. `Token` therefore has no `*` of its own.
 */
const signInFields = `FullName Email CustomerId MemId Token NotificationStatus MemNo SelectedCurrencyId
  SelectedLanguageId PictureId? MobileNumber? ReferralCode? ProfilePictureUrl?`;
/**
 * `UserRegistrationType` stays outside `asOptional` and is sent even if it is empty. A switch that
 * is off is left out, so a missing `OtpEnabled` means false. `GetLogin` nests these fields in
 * `customerSettings`, whereas the registration form has them at its top level.
 */
const customerSettings = `UserRegistrationType ${asOptional(`DateOfBirthMinimumAge PasswordMinLength PasswordEnabled
  OtpEnabled SignInOtpEnabled PhoneEnabled EmailAddressEnabled SocialSigninGoogleEnabled SocialSigninFacebookEnabled
  SocialSigninAppleEnabled iOSSocialSigninAppleEnabled GenderEnabled LastNameEnabled LastNameRequired DateOfBirthEnabled
  DateOfBirthRequired PhoneRequired EmailAddressRequired CountryEnabled CountryRequired StateProvinceEnabled
  StateProvinceRequired CityEnabled CityRequired StreetAddressEnabled StreetAddressRequired StreetAddress2Enabled
  StreetAddress2Required ZipPostalCodeEnabled ZipPostalCodeRequired PasswordRequired AcceptPrivacyPolicyEnabled
  ReferralRewardEnabled`)}`;
/**
 * The settings have no record around them here, so they share one level with the customer's
 * entries: `DateOfBirthEnabled` is a switch, `DateOfBirthDay` an entry. `DefaultCountry` and
 * `CountryId` aren't optional, unlike `StateProvinceId` and `CityId`, so they arrive even when
 * empty.
 */
const registration = `${customerSettings} AvailableCountries[${textAndValue}] DefaultCountry CountryId
  ${asOptional(`CountryCode
  ReferralCode IsValidReferralCode Gender FirstName LastName DateOfBirthDay DateOfBirthMonth DateOfBirthYear Email Phone
  Password ConfirmPassword ddlTimeZone StreetAddress StreetAddress2 ZipPostalCode StateProvinceId CityId City`)}`;
/**
 * Without a picture, `CustomerAvatarModel` is still sent as an empty record: `AvatarUrl` is
 * dropped, but `sent` then returns `{}`, not undefined. Names are compared exactly, with `name in
 * given`, so irregular spellings such as `nomDateOfBirthDay` or `HowDoYoucameToknowAboutusEnabled`
 * must stay. With another spelling the field would vanish from the reduced reply.
 */
const profile = `Id CustomerRoleId AvatarMaximumSizeBytes CustomerAvatarModel{AvatarUrl?} AvailableCountries[${textAndValue}]
  AvailableStates[${textAndValue}] AvailableCities[${textAndValue}] AvailableZipPostalCodes[Id Code]
  ${addressSwitches} ${asOptional(`
  FirstName LastName Gender DateOfBirthDay DateOfBirthMonth DateOfBirthYear Email Phone Company DateOfIncorporation
  HowDoYouCameToKnowAboutUs ReferralCode UniqueCode Signature CountryId StateProvinceId CityId ZipPostalCodeId State City
  ZipPostalCode StreetAddress StreetAddress2 Latitude Longitude DateOfBirthMinimumAge nomDateOfBirthDay
  nomDateOfBirthMonth nomDateOfBirthYear GenderEnabled GenderRequired FirstNameNonEditable LastNameNonEditable
  LastNameEnabled LastNameRequired DateOfBirthEnabled DateOfBirthRequired EmailAddressEnabled EmailAddressRequired
  emailAddressNonEditable PhoneEnabled PhoneRequired PhoneNonEditable CompanyEnabled CompanyRequired CompanyNonEditable
  EditProfileReferralCodeEnabled EditProfileDateOfIncorporationEnabled EditProfileDateOfIncorporationRequired
  HowDoYoucameToknowAboutusEnabled HowDoYoucameToknowAboutusRequired SignatureEnabled EditProfileAddressEnabled
  CountryRequired StateProvinceRequired`)}`;

// ---- products, vendors and carts

const pictureFields = 'ImageUrl FullSizeImageUrl?';
/**
 * Replies with manufacturers use this form too. If `PictureModel` is null, it is left out. If it
 * is there with two empty addresses, the record is sent with the empty `ImageUrl`, and just
 * `FullSizeImageUrl` goes.
 */
const category = `${idAndName} PictureModel{${pictureFields}}`;
/**
 * Contains its own field name and brackets, so templates insert it as it stands. A product without
 * choices has no `ProductAttributes` at all. Of a value `{Id: 3, Name: 'Large', IsPreSelected:
 * false, PriceAdjustment: ''}`, all but `IsPreSelected` is sent, the empty adjustment included.
 */
const attributes = `ProductAttributes[Id ProductId Name AttributeControlType Values[${idAndName} IsPreSelected? PriceAdjustment
  PriceAdjustmentValue ColorSquaresRgb? ImageSquaresPictureModel{${pictureFields}}]]`;
/**
 * The common part of dishes and goods. It has no `ProductPrice`, because `dish` and `goods` each
 * add one with different fields. A `CartQuantity` of 0 is sent, while an empty
 * `shoppingCartItemId` is left out.
 */
const productCard = `${idAndName} ProductSubTypeId IsOutOfStock Published IsOrderEnabled IsSubscriptionEnabled DisableBuyButton IsOpen
  IsFavourite VendorId CartQuantity ShortDescription AvailableForOrderNote? shoppingCartItemId?
  DefaultPictureModel{${pictureFields}} ${attributes}`;
/**
 * In `GetMenuCategoriesAndProductsSP` the list of dishes has a `!`: if a page has no dishes,
 * `productOverviewVM` comes to nothing, then the record around it does, and `l` is missing
 * together with its `SecondaryCategories`. A client has to read a missing `l` as a page without
 * dishes.
 */
const dish = `${productCard} FullDescription ShelfLife SecondaryCategoryId VendorClosedMessage?
  ProductPrice{PriceValue Price OldPrice PercentageOff FreeTrialPrice?}`;
/**
 * Promises neither `PriceValue` nor a trial price, unlike a dish; `ProductDetails` has a price
 * record of its own that does contain `PriceValue`. In `ProductByManufacturer` and
 * `ProductByVendors` the list has a `!`, so without goods the whole `r` is missing.
 */
const goods = `${productCard} ProductPrice{Price OldPrice PercentageOff}`;
/**
 * The attributes are one level deeper than on a product card, in `productDetailsVM`. For goods
 * without attributes that record is still sent, but empty, so a client has to check for
 * `ProductAttributes` inside it.
 */
const suggestedGoods = `${idAndName} DefaultPictureModel{ImageUrl} ProductPrice{Price} IsProductOut?
  productDetailsVM{${attributes}}`;
/**
 * The list has no `!`, in contrast to `providers`. If there is no vendor, `Partners` is left out
 * but the record stays: `{PartnerCount: 0, Partners: []}` becomes `{PartnerCount: 0}`. Fields next
 * to the list, such as `HomeDeliveryEnabled`, therefore still reach the client.
 */
const vendors = `Partners[Id CompanyName ProfilePictureUrl VendorSubTypeId DistanceInKM DistanceMeter AverageRating
  ShopTypeId IsFavourite PreparationTime VendorClosedMessage? PreparationTimeString? Discounts[Name]]`;

/**
 * The first two fields are sent even if they are false, the texts only if they aren't empty, so a
 * client has to cope with a missing message. The cart and the reply to `AddProductToCart_Catalog`
 * share these fields.
 */
const minimumOrder = `ShowMinimumOrderNotAcceptMessage HideShowMinimumOrderValue MinimumOrderNotAcceptMessage?
  MinimumOrderValueMessage?`;
/**
 * Many amounts have two fields, such as `Tax` and `TaxAmount`; neither of the two is optional.
 * `TaxRates` and `Taxes` are separate lists with different fields. If packaging isn't charged,
 * `PackagingChargesEnabled` and an empty tax list disappear, but `PackagingChargesTotalAmount`
 * remains, for example as 0.
 */
const totals = `SubTotal SubTotalAmount SubTotalDiscount SubTotalDiscountAmount DisplayTaxRates Tax TaxAmount
  TaxRates[Rate Value] Taxes[${tax}] PackagingChargesEnabled? PackagingChargesTotal PackagingChargesTotalAmount
  PackagingChargesTaxRateInfo[${tax}] SecurityDepositEnabled? SecurityDepositTotal SecurityDepositTotalAmount
  SecurityDepositTaxRateInfo[${tax}] DeliveryChargesTotal DeliveryChargesTotalAmount DeliveryChargesTaxRateInfo[${tax}]
  OrderGrandTotal OrderGrandTotalAmount OrderTotal OrderTotalAmount OrderTotalDiscount OrderTotalDiscountAmount
  RedeemedRewardPoints WillEarnRewardPoints NoOfDeliveries`;
/**
 * A part of `totals`, without `SubTotal`, packaging, deposit and delivery. When a coupon is
 * applied to a meal plan, `isMealPlan(o)` selects this shorter form, so a client has to keep the
 * other amounts it already has. Removing the coupons of a meal plan promises no totals at all,
 * just `r`.
 */
const totalsChangedByCoupon = `SubTotalDiscount SubTotalDiscountAmount OrderGrandTotal OrderGrandTotalAmount OrderTotal
  OrderTotalAmount OrderTotalDiscount OrderTotalDiscountAmount Tax TaxAmount Taxes[${tax}]`;
/**
 * The `!` after `Items` removes an empty cart. With `shoppingCartModel: [{Items: [], VendorId:
 * 5}]`, `Items` comes to nothing, so the cart does too; the list then has no entries and is
 * missing from the reply.
 */
const foodCart = `Items[Id ProductId ProductName Quantity UnitPrice ProductUnitPrice SubTotal Discount AttributeInfo]!
  VendorId vendorName? ${minimumOrder} OrderTotals{${totals}} DeliveryMethods[${textAndValue} Selected]
  DiscountBox{Display AppliedDiscountsWithCodes[CouponCode Id DiscountTypeId]}`;
/**
 * Begins with the whole cart, so its rule for `Items` holds here as well.
 * `PerOrderCashbackEnabled!` ties `CashbackWalletSettings` to its switch: with false, the
 * percentage and the maximum go too. `OrderReviewData` differs: without a billing address it is
 * sent as an empty record, because `BillingAddress` has no `!`.
 */
const foodCheckout = `${foodCart} TotalTimeInMinutes DistanceInKms DeliveryCharges ShortName DiscountTypeId
  BypassPaymentMethodSelectionIfOnlyOne OrderCancellationEnabled OrderCashbacksCount OrderCashbacksTotal ${asOptional(`
  TotalPreparationTimeString CancellationNote ShortDescription VendorFarAway DifferentShopType CheckoutFileUrl`)}
  OrderReviewData{BillingAddress{${address}}}
  ShopType{${idAndName} ScheduledDeliveryEnabled CheckoutFileUploadEnabled CheckoutFileUploadRequired
    CheckoutInstructionEnabled CheckoutFileUploadTitle? CheckoutFileUploadDescription? CheckoutInstructionTitle?
    CheckoutInstructionDescription?}
  CashbackWalletSettings{PerOrderCashbackEnabled! PerOrderCashbackPercentage PerOrderCashbackUseEveryXOrder
    PerOrderMaximumCashbackAmount}
  DayOfWeekList[Date DayString DeliveryTimeSlots[FromTime ToTime TimeSlot DisableSlot]]`;
/**
 * In contrast to `totals`, an amount has no second field ending in `Amount`. No field is marked as
 * optional: `Shipping: null` is sent as null and `RequiresShipping: false` as false. `TaxRates` is
 * still left out when empty, as a list of records.
 */
const goodsTotals = `SubTotal HideShippingTotal RequiresShipping SelectedShippingMethod Shipping RedeemedRewardPoints
  SubTotalDiscount WillEarnRewardPoints DisplayTax Tax TaxRates[Rate Value] DisplayTaxRates PaymentMethodAdditionalFee
  OrderTotalDiscount OrderTotal`;
/**
 * The switches are unmarked, so `CompanyEnabled: false` is sent as false, whereas `address` leaves
 * it out. The checkout page uses this form for the billing and the shipping address; each is left
 * out on its own if it is null.
 */
const goodsCheckoutAddress = `Id Address1 Address2 City StateProvinceName ZipPostalCode CountryName Email Latitude
  Longitude Tag PhoneNumber Company? FormattedCustomAddressAttributes? CompanyEnabled StreetAddressEnabled
  StreetAddress2Enabled CityEnabled StateProvinceEnabled ZipPostalCodeEnabled CountryEnabled`;
/**
 * `checkout/BillingAddress` inserts this list into both `r` and `i`. Without saved addresses the
 * list is left out, but neither record is: `r` still has `ShipToSameAddress`, and `i` is an
 * encrypted empty record.
 */
const savedAddresses = `ExistingAddresses[Id Tag CompanyEnabled Company? Address1 City ZipPostalCode StateProvinceName
  CountryName PhoneNumber?]`;
/**
 * The cart and the checkout page share this pair, so a field added here appears in both.
 * `Messages?` has no brackets: an empty list of messages is left out, another one is passed on
 * unchanged. `Display` has no `!`, so the `DiscountBox` is sent even when it is false.
 */
const goodsTotalsAndDiscounts = `OrderTotals{${goodsTotals}}
  DiscountBox{Display AppliedDiscountsWithCodes[CouponCode Id] Messages?}`;
/**
 * Holds just the inside of a record, so the template around it supplies `Items[` and `]`. The
 * checkout page uses it alone; the cart adds `ProductId`, `Discount` and `DisableRemoval`.
 */
const goodsCartItem = 'Id ProductName Picture{ImageUrl} Quantity SubTotal AttributeInfo';
/**
 * The two `!` differ in reach. `GiftCardBox: {Display: false, Message: 'x'}` removes just the gift
 * card box, since the mark is inside that record. An empty `Items` removes the cart itself from
 * `shoppingCartModel`. `ApplyGiftCard` promises the same form, so a client can replace its cart
 * with that reply.
 */
const goodsCart = `IsEditable GiftCardBox{Display! Message} GiftCards[CouponCode Amount] ${goodsTotalsAndDiscounts}
  Items[${goodsCartItem} ProductId Discount DisableRemoval]!`;

// ---- orders

const review = 'QualityRating DeliveryTimeFrameRating PriceRating ReviewText CommunicationRating DeliveryReviewText';
/**
 * Fields are looked up by their exact names, so the mixed case of `orderStatusId` next to
 * `OrderStatus` matters. `isOrderReviewSubmitted` arrives even as false, while
 * `orderReviewViewModel` is left out if it is null. `BillingAddress` has a short list of its own
 * instead of `address`: `PhoneEnabled` is sent even if false, `PhoneNumber` only if it isn't
 * empty.
 */
const foodOrder = `Id CustomOrderNumber OrderTypeId orderStatusId OrderStatus FooddeliveryShippingStatusId CanCancelOrder
  DeliveryMethodId DeliveryMethod VendorId VendorName PaymentMethod PaymentMethodSystemName PaymentMethodStatus
  PaymentMethodStatusId CashbackAmount CashbackUsedAmount CashbackLapsedAmount DisplayTaxRates PackagingChargesValue
  SecurityDepositValue AmountToPay AmountToPayString isOrderReviewSubmitted DeliveryAgentId DeliveryAgentName
  DeliveryAgentContactNumber EWalletAmount OrderSubtotal OrderSubTotalDiscount OrderGrandTotal OrderTotalDiscount
  ${asOptional(`CancellationReason DeliveryOtp AdditionalNotes VendorContactNumber PartnerAddress FileUrl FollowupDate
  PresciptionUrl DeliveryProof ScheduledDeliveryDateString ScheduledTimeSlotAmPm CouponCodeName Tax PackagingCharges
  PackagingChargesTaxRate SecurityDeposit SecurityDepositTaxRate CashbackAmountString CashbackUsedAmountString
  CashbackLapsedAmountString EWalletAmountString`)}
  OrderInfo{DeliveryCharges DeliveryChargesString} VendorAddress{Latitude Longitude} Taxes[${tax}]
  OrderSettings{OrderCancellationIntervalInSeconds OrderCompletionInAppOtpEnabled}
  ShopType{${idAndName} CheckoutInstructionEnabled CheckoutFileUploadEnabled CheckoutInstructionTitle?}
  VendorSettings{AllowCustomersToContactVendors AllowCustomersToViewAddress}
  BillingAddress{Address1 PhoneEnabled FaxEnabled Latitude Longitude Address2? City? StateProvinceName? ZipPostalCode?
    PhoneNumber? FaxNumber?}
  orderReviewViewModel{${review}} Items[ProductName UnitPrice SubTotal Quantity AttributeInfo]`;
/**
 * An empty `PhoneNumber` is sent as an empty text, but an empty `FaxNumber` is left out. The form
 * serves both addresses of an order and the shipping address in `ShipmentDetails`.
 */
const goodsOrderAddress = `FirstName LastName Address1 Address2 City StateProvinceName CountryName ZipPostalCode Email
  PhoneEnabled PhoneNumber FaxEnabled FaxNumber?`;
/**
 * A complete field with its name, for orders and for the `Order` in `ShipmentDetails`. Of `{Id: 7,
 * TrackingNumber: '', DeliveryDate: null}` the tracking number is left out, but `DeliveryDate` is
 * sent as null, so a client has to check it before it formats the date.
 */
const shipments = 'Shipments[Id TrackingNumber? ShippedDate DeliveryDate]';
/**
 * `ShippingMethod` is optional and `ShippingAddress` is left out if it is null, so a client has to
 * cope without both; `ShippingStatus` is sent even if it is empty. `Items` has no `!` here, unlike
 * in carts: an order without items still arrives with its other fields.
 */
const goodsOrder = `Id CustomOrderNumber VendorName ShippingMethod? ShippingStatus PaymentMethod PaymentMethodStatus
  OrderStatus orderStatusId OrderSubtotal OrderShipping Tax OrderTotal isOrderReviewSubmitted
  orderReviewViewModel{${review}} BillingAddress{${goodsOrderAddress}} ShippingAddress{${goodsOrderAddress}}
  ${shipments} Items[PictureThumbnailUrl ProductName Quantity AttributeInfo SubTotal]`;

// ---- meal subscriptions

/** What a customer can choose for a new subscription. */
const subscription = `ProductId SubscriptionSettings{NumberOfDaysToSelectForMonthlySchedule}
  Product{Name VendorId DefaultPictureModel{FullSizeImageUrl} ProductPrice{Price OldPrice? FreeTrialPrice?}}
  SubscriptionTypes[${textAndValue} Selected?] SubscriptionScheduleTypes[${textAndValue} Selected?]
  ProductSubscriptionTenures[${idAndName} NoOfDays FreeTrialsEnabled SubscriptionEnabled]
  ProductSubscriptionTimeSlots[${idAndName} Available] Weekdays[id day dayName isDisabled] VendorSchedules[WeekDayId IsOpen]
  VendorHolidays[Date] CustomerVacationDates? ActiveSubscription{EndDate}
  ProductDaywiseDescriptions[Weekday ShortDescription]`;
/**
 * `DiscountBox{}` is a record without promised fields: `take` meets `}` at once and returns an
 * empty list, which still counts as `fields`, so `sent` turns a box into `{}`. Without the braces
 * the box would pass unchanged. `Weekdays` has `isChecked` here, but `dayName` and `isDisabled` in
 * `subscription`.
 */
const subscriptionQuote = `QuoteId AmountToPay SubscriptionScheduleTypeId SubscriptionScheduleType NoOfDeliveries
  EndDate SelectedDates BypassPaymentMethodSelectionIfOnlyOne? MonthSelectedDatesDays?
  CustomerAddress{Tag? Address2} VendorAddress{Address1} OrderTotals{${totals}} DiscountBox{} Weekdays[id day isChecked]
  ProductDaywiseDescriptions[Weekday ShortDescription] SubscriptionTypes[${textAndValue} Selected?]`;
/**
 * The final `!` removes the entire `r` for a customer without subscriptions: `{TotalCount: 0,
 * CustomerSubscriptions: []}` comes to nothing, the count included. `SubscriptionHistory` encodes
 * the record twice; `sent` keeps that, as it calls itself on the parsed text and applies
 * `JSON.stringify` at both levels. `DeliveryChargesTaxInfo` is named differently from
 * `DeliveryChargesTaxRateInfo` in `totals`, and both names have to match the replies.
 */
const placedSubscriptions = `CustomerSubscriptions[Id InvoiceNo SubscriptionTypeId SubscriptionType FreeTrialsEnabled?
  SubscriptionScheduleTypeId SubscriptionScheduleType SubscriptionTenure SubscriptionTimeSlot StartDate EndDate
  SelectedDates Weekdays[day isChecked] MonthlyScheduleDays? Quantity UnitPrice NoOfDeliveries PendingDeliveries IsPaused?
  PausedMessage? CanCancel? AllowCustomerToPauseIndividualSubscription? StatusId Status CancellationReason? PaymentMethod
  PaymentMethodStatusId SubtotalExclTax DisplayTaxRates? Tax? TaxValue Taxes[${tax}] PackagingChargesInclTax?
  PackagingChargesInclTaxValue PackagingChargesTaxRateInfo[${tax}] SecurityDepositInclTax? SecurityDepositInclTaxValue
  SecurityDepositTaxRateInfo[${tax}] DeliveryChargesInclTax? DeliveryChargesInclTaxValue DeliveryChargesTaxInfo[${tax}]
  GrandTotal GrandTotalValue Ewallet? EwalletValue Discount? DiscountCouponCode? AmountToPay AmountToPayValue
  Product{Name VendorName} PictureModel{FullSizePictureUrl} ShippingAddress{Tag? Address2}]!`;
/**
 * `Active` has no `?`, so a vacation that is off arrives with false. Reading and setting a
 * vacation promise the same record; cancelling promises `r` as a plain value.
 */
const vacation = 'Id Active StartDate EndDate';

// ---- service booking

const serviceCategory = `${idAndName} Description PictureThumbnailUrl`;
/**
 * Two replies add a description to this form, one as `ShortDescription`, the other as
 * `Description`. `isWishlisted` is left out when false, but `IsInCall` and `IsOutCall` are not.
 * The wishlist replies don't use the form and promise none of these switches.
 */
const service = `${idAndName} PictureThumbnailUrl isWishlisted? IsInCall IsOutCall`;
/**
 * The `!` empties the reply if nobody is found: `Partners: []` comes to nothing, then the record
 * in `r` does, and in the mood `least` the client gets `{}`. It has to treat a missing `r` as an
 * empty result.
 */
const providers = `Partners[Id ProfilePictureUrl IsVerified? AverageRating CompanyName Address customerServicesCount
  DistanceInKM]!`;
/**
 * A review without words lacks `ReviewText`, but its four ratings are sent, even 0. Food vendors
 * and service providers share the form. For food vendors, `l` is missing if there are no reviews,
 * while the average in `r` remains.
 */
const vendorReview = `ByCustomerName CreatedOnDateLocal QualityRating PriceRating DeliveryTimeFrameRating
  CommunicationRating ReviewText?`;
/**
 * `Shifts` and the two attachment lists have no brackets, so `sent` leaves them out when empty and
 * otherwise passes them on whole, with all that their entries contain. `Services` has no `!`, so a
 * cart without services still arrives with its `TempOrderNo` and `PartnerId`.
 */
const serviceCart = `TempOrderNo PartnerId CompanyName PartnerAddress IsInCall BookingTypeId AdditionalInformation? NetAmount
  PaidAmount CustomerAddress1? CustomerAddress2? CustomerCity? CustomerStateProvince? CustomerCountry?
  CustomerZipPostalCode? OrderAttachmentPhotographsList? OrderAttachmentVideosList? Shifts?
  Services[ServiceId ServiceName ServicePrice IsFixedPrice]`;
/**
 * The list of bookings and the details of one booking extend this form with differently named
 * fields: the list adds `CreatedDatesUTC`, the details `CreatedDateUTC`. `AdditionalInformation`
 * is sent even if it is empty, whereas `serviceCart` leaves it out.
 */
const booking = `OrderNo OrderStatusId OrderStatusName BookingDateUTC CustomerName BookingTypeName OrderTotal
  AdditionalInformation`;

/**
 * Heads four wallet reports: the account and cashback statements, the encashment report and the
 * add-money report. Their lists have no `!`, so a customer without entries still gets the
 * balances, and a balance of 0 is sent as 0.
 */
const balances = 'PasswordEnabled? AccountBalance ActualBalance PendingEncash';

/** The fields of each reply. If they depend on the request, a function returns them. */
export const replyFormats: Record<ActionName, string | ((request: never) => string)> = {
  // start-up, account, addresses
  'GET Common/GetAppLoadInformation': `a*{DefaultLatitude DefaultLongitude AllowCustomerToPauseIndividualSubscription
    StoreName CompanyName CompanyAddress CompanyContact CompanyUrl AdminLogoUrl IsMultiLingual IsMultiCurrency
    AllowCustomersToUploadAvatars LanguageList[${idAndName} Rtl] CurrencyList[${idAndName} Symbol] ShopTypeList[${shopType}]}`,
  'GET Common/FetchLocaleResources': 'r*[key value]',
  'GET Common/GetAppLinkData': 'r*[AppIcon AppName Status PlayStoreUrl IosUrl]',
  'POST Common/SetLanguage': 'r*{Name} h',
  'POST Common/SetCurrency': 'Status',
  'POST Common/GetAllShopTypes': `r*[${shopType}]`,
  'POST Common/GenerateAndSendSendOTP': 'r:notEmptyIfSent',
  'GET Common/GetStatesByCountryId': `([${textAndValue} id name])`,
  'POST Common/GetCitiesByStateId': `Status r*[${textAndValue}]`,
  'POST Common/GetZipPostalCodesByStateOrCityId': 'Status r*[Id Code]',
  'POST Common/NumberOfDaysForOrdersCalendar': 'h:days',
  'GET Common/SearchDownlineMemAutoComplete': 'r*[Name MJD_MemNo]',
  'POST Customer/GetLogin': `r*{customerSettings{${customerSettings}} AvailableCountries[${textAndValue}]}`,
  'POST Customer/PostLogin': `Status r*{${signInFields}}`,
  'POST Customer/CheckIsUserExist': `Status r*{${signInFields}}`,
  'POST Customer/GetRegister': `r*{${registration}}`,
  'POST Customer/PostRegister': 'Status r',
  'POST Customer/Logout': '(nothing)',
  'POST customer/PasswordRecoverySend': 'Status r l*:resetId',
  'POST customer/ResetPassword': 'r',
  'GET Customer/GetCustomerMenuInfo': 'r*{Username FullName}',
  'GET Customer/GetInfo': `r*{${profile}}`,
  'POST Customer/PostInfo': '',
  'POST Customer/RemoveAvatar': 'Status',
  'POST Customer/PostAvatarWeb': 'Status r*{AvatarUrl}',
  'GET Customer/GetDeleteAccountRequest': `g:daysUntilDeletion r*{Id CreatedOnUtc Description} h*[${idAndName} Key]`,
  'POST Customer/DeleteAccountRequest': 'r',
  'POST Customer/CancelDeleteAccountRequest': 'r',
  'POST Customer/DeleteAddress': 'Status',
  'POST Customer/SetCustomerDefaultAddress': '',
  'POST customer/PostChangePassword': 'r l:newLoginToken',
  'GET customer/GetMemberNo': '(text)',
  'POST customer/Addresses': `r*{Addresses[${address}]!}`,
  'GET customer/GetAddAddress': `r*{Address{${address}}}`,
  'POST customer/PostAddAddress': `r{${address}}:jsonText`,
  'POST customer/PostEditAddress': '',
  'GET Notifications/NotificationCount': 'r*{notificationCount}',
  'GET Notifications/GetAllNotificationByCustomerId': 'Status r*[Id CreatedOnUtc Message]',
  'GET Notifications/DeleteNotification': 'Status SuccessMessage',

  // storefront, vendors, food cart
  'POST FoodDeliveryHome/GetHomepageBanners': 'r*[BannerUrl RedirectionId VendorId? ExternalUrl?]',
  'POST FoodDeliveryHome/GetFoodDeliveryNearByVendor': `b:isOnHomePage r*{PartnerCount DeliveryMethodId HomeDeliveryEnabled
    PickupInStoreEnabled ShowDeliveryMethodsOnHomepage ${vendors}}`,
  'POST FoodDeliveryHome/GetFoodDeliveryPreferredVendors': `r*{PartnerCount ${vendors}}`,
  'POST FoodDeliveryHome/GetFoodDeliveryPreferredProducts': `r*{NumberOfRecords productOverviewVM[${dish}]}`,
  'POST FoodDeliveryHome/GetSubCategoriesById': `r*[${category}]`,
  'POST FoodDeliveryHome/AddDeleteVendorBookmark': '(nothing)',
  'POST FoodDeliveryHome/AddDeleteProductBookmark': '(nothing)',
  'POST FoodDeliveryDetails/GetVendorViewDetails': `r*{PartnerId PartnerName PartnerAddress Latitude Longitude IsVerified
    IsFavourite VendorSubTypeId ProfilePictureUrl MinimumOrderValue Description VendorClosedMessage PreparationTimeString?
    VendorSettings{AllowCustomersToViewAddress AllowCustomersToViewLocationInMap} Discounts[CouponCode Name]
    ShopType{OrderPreparationTimeEnabled} VendorSchedule[OpenTimeUtc CloseTimeUtc]
    VendorSchedulesSlots[StartTimeUtcString EndTimeUtcString]}`,
  'POST FoodDeliveryDetails/GetVendorPhotoes': 'r*[PictureUrl]',
  'POST FoodDeliveryDetails/GetVendorReviewsDetails': `r*:averageRating l*[${vendorReview}]`,
  // `NumberOfRecords` isn't the number of dishes: it becomes the page size `rc` of the next request.
  'POST FoodDeliveryDetails/GetMenuCategoriesAndProductsSP': `l*{NumberOfRecords productOverviewVM[${dish}]!
    SecondaryCategories[${idAndName} AssociatedProductsCount]}`,
  'POST FoodDeliveryDetails/GetVendorMenuProductById': `l*{${dish}}`,
  'POST Catalog/GetHomepageCategories': `r*[${category}] l*:count`,
  'POST Catalog/HomepageProductCategories': `r*[${category}]`,
  'POST Catalog/GetHomepageCategoriesWithProducts': `r*[${category} Products[${dish}]]`,
  'POST Catalog/GetHomepageProducts': `r*[${dish}]`,
  'POST Catalog/GetHomepageBrands': `r*[${idAndName} PictureUrl] l*:count`,
  'POST Catalog/SearchCategoryProductsVendor': `h*[${idAndName}]:vendors r*[${idAndName}]:brands
    g*[${category}]:categories l*[${idAndName} VendorId CartQuantity IsFavourite]:products`,
  'POST Catalog/ManufacturerAll': `r*[${category}]`,
  'POST Catalog/HomePageManufacturers': `Status r*[${category}]`,
  'POST Catalog/ProductByManufacturer': `r*{Products[${goods}]!}`,
  'POST Catalog/ProductByVendors': `r*{Products[${goods}]!}`,
  'POST Category/GetAllCategory': `r*{CategoryModel[${category}]!
    CommonSettings{ShowProductCategoriesWithProductsOnHomepage}}`,
  'POST FoodDeliveryShoppingCart/AddProductToCart_Catalog': `ClearCartErrorMessage?
    shoppingCart[shoppingCartItemId customerId ${minimumOrder}]`,
  'POST FoodDeliveryShoppingCart/FoodDeliveryAddProductToCartDetails': `r h:question
    g*{shoppingCartItemId ShowMinimumOrderNotAcceptMessage MinimumOrderNotAcceptMessage?}`,
  'GET FoodDeliveryShoppingCart/ShoppingCartlistCount': '(number)',
  'GET FoodDeliveryShoppingCart/FoodeDeliveryCart': `ClearCartErrorMessage? shoppingCartModel[${foodCart}]`,
  'POST FoodDeliveryShoppingCart/AvailableDiscounts': `ResponseStatus a*{CouponcodeDetailsList[CouponId Couponcode Name
    DiscountTypeId DeliveryMethodId UsePercentage DiscountPercentage? MaximumDiscountAmount EndDate MinOrderSubTotal
    MinOrderTotal]!}`,
  'POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode': ({ o }: { o: OrderType }) => `
    r*{DiscountBox{IsApplied Messages AppliedDiscountsWithCodes[DiscountTypeId]}}
    l*{${isMealPlan(o) ? totalsChangedByCoupon : totals}}`,
  'POST FoodDeliveryShoppingCart/RemoveAllDiscountCoupons': ({ o }: { o: OrderType }) =>
    isMealPlan(o) ? 'r*:true' : `r*:true l*{${totals}}`,

  // food checkout and orders
  'POST FoodDeliveryCheckout/VerifyAddress': 'Status',
  'GET FoodDeliveryCheckout/BillingAddress': `r*{ExistingAddresses[${address}]}`,
  'POST FoodDeliveryCheckout/SelectBillingAddress': 'ResponseStatus',
  'GET FoodDeliveryCheckout/Checkout': `ClearCartErrorMessage? shoppingCartModel[${foodCheckout}]`,
  // If the customer pays online, `r` is the encrypted text for the payment page. See "Paying online" in INTERFACE.md.
  'POST FoodDeliveryCheckout/Checkout': 'r*{checkoutCompletedModels[OrderId]}',
  'POST FoodDeliveryCheckout/ClearCart': 'Status',
  'GET FoodDeliveryCheckout/GetPaymentMethods': `r*{EwalletPasswordEnabled? EwalletBalance MaximumPayAmount
    MinimumOrderSubTotalAmount DisplayRewardPoints RewardPointsBalance RewardPointsAmount UseRewardPoints
    PaymentMethods[PaymentMethodSystemName Name ShortName Selected?]} s*{BypassPaymentMethodSelectionIfOnlyOne}`,
  'POST FoodDeliveryCheckout/SelectPaymentMethod': 'ResponseStatus',
  'GET FoodDeliveryCheckout/GetShippingMethods': `Status r*{PasswordEnabled
    ShippingMethods[Name Fee ShippingRateComputationMethodSystemName Selected?]}`,
  'POST FoodDeliveryCheckout/SelectShippingMethod': 'ResponseStatus',
  'POST FoodDeliveryCheckout/CheckEwalletCredential': 'Status',
  'POST FoodDeliveryCheckout/PlacedOrderNotifications': '(nothing)',
  'POST FoodDeliveryCheckout/UploadCheckoutDocumentWeb': 's?:Success d?:url SuccessMessage?',
  'POST FoodDeliveryOrder/CustomerOrders': `Status r*{Orders[Id CustomOrderNumber OrderType OrderTypeId IsFreeTrial
    AmountToPayString OrderStatusId OrderStatus CreatedDate ScheduledDateTime ShopType{${idAndName}}]!}`,
  'POST FoodDeliveryOrder/Details': `Status r*{${foodOrder}}`,
  // The application asks for a preview once more just before it cancels. Refuse it if nothing can be cancelled any more.
  'POST FoodDeliveryOrder/CancelOrderPreview': `r*{OrderCancellationEnabled RefundAmount CancellationNote
    ReturnRequestReasons[${idAndName}]}`,
  'POST FoodDeliveryOrder/CancelOrder': 'r',
  'GET FoodDeliveryOrder/CancelOrder': 'Status r',
  'GET FoodDeliveryOrder/GetPdfInvoice': 'r*:url',
  'POST FoodDeliveryOrder/SubmitOrderReview': 'Status r*:emptyRecord',
  'POST Order/SubmitOrderReview': 'Status r*:emptyRecord',
  'POST DeliveryAgentOrder/TrackDeliveryAgent': `r*{OrderStatusId OrderStatus ShipmentStatusId DeliveryAgentId
    DeliveryAgentName durationInMinutes distanceInKms Latitude Longitude PaymentMethodStatus? DeliveryOtp?}`,

  // general shop
  'GET Home/GetBannerAdvertisements': 'r*[PictureUrl]',
  'POST Product/GetHomepageProducts': `r*[${goods}]`,
  'POST Product/GetHomepageBestSellers': `Status r*[${goods}]`,
  'POST Product/GetProductsByCategories': `Products[${goods} MinPrice MaxPrice] SubCategories[${category}]`,
  'POST Product/ProductDetails': `r*{Name SeName PageShareCode AddToCart{DisableWishlistButton DisableBuyButton} Sku? IsFreeShipping? DeliveryDate?
    StockAvailability? ShortDescription FullDescription Warranty IsWarrantyEnabled DataSheetUrl IsDataSheetEnabled
    ShippingPolicy IsShippingPolicyEnabled ReturnPolicy IsReturnPolicyEnabled VendorModel{${idAndName}}
    PictureModels[ImageUrl] DefaultPictureModel{ImageUrl} ProductPrice{Price PriceValue} ${attributes}
    ProductReviewOverview{AllowCustomerReviews RatingSum TotalReviews}}`,
  'POST Product/RelatedProducts': `r*[${suggestedGoods}]`,
  'POST Product/ProductsAlsoPurchased': `r*[${suggestedGoods}]`,
  'POST Product/ProductReviews': 'r*{ProductName Items[CustomerName WrittenOnStr Rating ReviewText]}',
  'POST Product/ProductReviewsAdd': 'Status r*{AddProductReview{Result}}',
  'GET Product/GetEmailAFriend': 'YourEmailAddress',
  'POST Product/ProductEmailAFriendSend': 'r*{SuccessfullySent Result}',
  'POST ShoppingCart/AddProductToCart_Catalog': 'shoppingCart[ProductId]',
  'POST ShoppingCart/AddProductToCart_Details': 'r',
  'GET ShoppingCart/Cart': `shoppingCartModel[${goodsCart}]`,
  'GET ShoppingCart/ShoppingCartlistCount': '(number)',
  'GET ShoppingCart/WishlistCount': '(number)',
  'POST ShoppingCart/ApplyGiftCard': `shoppingCartModel[${goodsCart}]`,
  'GET ShoppingCart/RemoveProductFromCart': '(nothing)',
  'POST ShoppingCart/ApplyDiscountCouponCode': `r*{DiscountBox{IsApplied Messages}} l*{${goodsTotals}}`,
  'POST ShoppingCart/RemoveDiscountCoupon': `r*:true l*{${goodsTotals}}`,
  'POST ShoppingCart/GetWishlist': 'r*{Items[ProductId ProductName Picture{ImageUrl} UnitPrice Quantity]!}',
  'POST ShoppingCart/UpdateWishList': 'r*:true',
  'GET ShoppingCart/UpdateWishlistItem': '(nothing)',
  'GET checkout/BillingAddress': `r*{ShipToSameAddress ShipToSameAddressAllowed ${savedAddresses}}:billing
    i*{${savedAddresses}}:shipping`,
  'POST checkout/SelectBillingAddress': 's:notEmptyIfSaved',
  'GET checkout/Checkout': `shoppingCartModel[Items[${goodsCartItem}]! ${goodsTotalsAndDiscounts}
    paymentMethodSystemName PaymentInfo OrderReviewData{PaymentMethod ShippingMethod
    BillingAddress{${goodsCheckoutAddress}} ShippingAddress{${goodsCheckoutAddress}}}]`,
  'POST checkout/Checkout': 'r*{checkoutCompletedModels[OrderId]}',
  'GET Order/CustomerOrders': 'Status r*{Orders[Id CustomOrderNumber OrderTotal OrderStatusId CreatedDate]!}',
  'POST Order/Details': `Status r*{${goodsOrder}}`,
  'GET Order/CancelOrder': 'Status r',
  'GET Order/GetPdfInvoice': 'r*:url',
  'POST Order/ShipmentDetails': `r*{Id ShippedDate DeliveryDate
    Order{OrderShipping OrderTotal ShippingMethod ShippingAddress{${goodsOrderAddress}} ${shipments}}
    Items[ProductName AttributeInfo? QuantityOrdered QuantityShipped]}`,
  'POST Order/CustomerRewardPoints': `Status r*{RewardPointsBalance RewardPointsAmount MinimumRewardPointsBalance
    MinimumRewardPointsAmount RewardPoints[CreatedOn Points PointsBalance Message]}`,
  'GET Order/GetDownloadFile': 'r:base64',
  'POST ReturnRequest/ReturnRequest': `Status r*{ReturnRequestsFileMaximumSize AllowFiles
    Items[Id ProductName UnitPrice Quantity] AvailableReturnReasons[${idAndName}] AvailableReturnActions[${idAndName}]}`,
  'POST ReturnRequest/ReturnRequestSubmit': 'Status',
  'POST ReturnRequest/CustomerReturnRequests': `Status r*[CustomNumber ReturnRequestStatus ProductId ProductName Quantity
    OrderId CustomOrderNumber? ReturnReason ReturnAction CreatedOn UploadedFileGuid Comments? StaffNote?]`,

  // meal subscriptions
  'POST Subscription/GetSubscriptionInfo': `r*{${subscription}}`,
  'POST Subscription/GetReviewSubscriptionInfo': `r*{${subscriptionQuote}}`,
  // If the customer pays online, `r` is the encrypted text for the payment page.
  'POST Subscription/CustomerSubscription': `r*{Id InvoiceNo StatusId SubscriptionTypeId StartDate EndDate Product{Name}}`,
  'POST Subscription/CustomerSubscriptionNotifications': '(nothing)',
  // `r` is encoded as JSON twice: it is the JSON of a text that contains the JSON of the record.
  'POST Subscription/SubscriptionHistory': `r*{TotalCount ${placedSubscriptions}}`,
  'POST Subscription/CancelCustomerSubscription': '',
  'POST Subscription/CancelCustomerSubscriptionPreview': `r*{OrderCancellationEnabled? RefundAmount CancellationNote?
    TotalOrders DeliveredOrders CancelledOrders InProgressOrders UnDeliveredOrders ReturnRequestReasons[${idAndName}]}`,
  'GET Subscription/GetCustomerVacation': `r*{${vacation}}`,
  'POST Subscription/SetCustomerVacation': `r*{${vacation}}`,
  'POST Subscription/CancelCustomerVacation': 'r',
  'GET PrioritySubscriptionService/GetPrioritySubscription': `r*{BuySubscription? PurchaseDateUtc ValidTillUtc
    SubscriptionList[${idAndName} Code Amount DaysOfValidity CreatedOnUtc UpdatedOnUtc]}`,
  'GET PrioritySubscriptionService/BuyPrioritySubscription': 'a*{ResponseStatus ErrorMesage?}',

  // wallet
  'GET EWallet/GetFundTransfer': 'Status r*{lblBalanceAmount lblbal}',
  'POST EWallet/FundTransfer': 'Status r', // `Status` -1: the application asks for the wallet's password again
  'POST EWallet/EwalletSetPassword': 'Status',
  'POST EWallet/EwalletPasswordStatus': 'Status',
  'POST EWallet/EWalletChangePassword': 'Status',
  'POST EWallet/EWalletForgotPassword': 'Status r',
  'POST EWallet/FetchAccountStatement': `Status r*{${balances} DataList[CreatedOnUtc IsDebit Amount Remarks
    TransactionBy?]}`,
  'POST EWallet/FetchCashbackWalletAccountStatement': `Status r*{${balances} DataList[CreatedOnUtc IsDebit IsUsed IsExpired
    Amount Remarks ExpiryDateUtc? UsedInCustomOrderNumber?]}`,
  'POST EWallet/EwalletEncashmentReportModel': `Status r*{${balances} dataTable[ID RequestedDateTime RequestedAmount
    ConfirmedAmount ConfirmeRejectedDate Status Action Remark]}`,
  'POST EWallet/EwalletEncashRequestCancle': 'Status',
  'GET EWallet/EwalletFetchDetailsToEncash': 'r*{lblactbal MinimumAddMoneyAmount MiniEncashAmtWithCurrencySymbol}',
  'POST EWallet/EwalletAmountRequestTransaction': 'Status',
  'POST EWallet/EwalletAddMoneyReport': `Status r*{${balances} PaymodeList[${textAndValue}] dataTable[ID RequestDatetime Status
    RequestAmount Paymode Action Remarks PictureThumbnailUrl?]}`,
  'POST EWallet/CancelAddMoneyRequest': 'Status',
  'GET EWallet/MemberAddMoney': `Status r*{AccountBalance MinimumAddMoneyAmount PaymodeList[${textAndValue}]
    bankInfoList}`,
  'POST EWallet/EWalletMemberAddMoney': '',
  'POST EWallet/AddMoneyBankTransferProofWeb': 'Status r*{PictureId}',

  // service booking
  'GET ServiceBooking/GetServiceBookingSettings': 'Status r*:ServiceBookingSettings',
  'GET ServiceBooking/GetChatTopics': `a*{Topics[${idAndName} Description]}`,
  'POST ServiceBooking/GetVendor': `r*{${providers}}`,
  'POST ServiceBookingHome/GetServiceBookingNearByVendor': `r*{${providers}}`,
  'POST ServiceBooking/GetVendorViewDetails': `r*{ResponseStatus ErrorMessage? PartnerName ProfilePictureUrl AverageRating
    IsVerified? ServiceCount PartnerAddress Description Latitude Longitude customerVendorId}`,
  'POST ServiceBooking/GetVendorServiceReviwsDetails': `l*[${vendorReview}]`,
  'GET ServiceBookingHome/GetPromotionalAdvertisements': 'r*[PictureUrl]',
  'GET ServiceBookingHome/GetHomeServiceCategories': `r*[${serviceCategory}]`,
  'GET ServiceBookingHome/GetServiceHomeServices': `r*[${service}]`,
  'GET CustomerCatalogServices/GetServiceCategories': `r*[${serviceCategory}]`,
  'GET CustomerCatalogServices/GetChildServiceCategoryFromServiceCategoryId': `r*[${serviceCategory}]`,
  'GET CustomerCatalogServices/GetCustomerServicesFromServiceCategoryId': `r*[${service} ShortDescription]`,
  'GET CustomerCatalogServices/GetServiceBySearchKeyword': `Status r*[${service} Description]`,
  'POST VendorCatalogService/AdditionalServicesOfVendor': `l*{Services[ServiceId ServiceImageUrl ServiceName
    ServiceDescription ServicePrice IsFixedPrice?]}`,
  'POST ServiceBooking/addDataToCart': 'l*{SuccessMessage}',
  'POST ServiceBooking/PostServiceBookingCardAddAddress': `l*{${address}}`,
  'GET ServiceBookingHome/ServiceCartlistCount': '(number)',
  'POST ServiceBookingHome/AddDeleteHomeServiceWishlist': '(nothing)',
  'GET CustomerCatalogServices/GetCustomerServiceWishlist': `r*[${idAndName} ShortDescription PictureThumbnailUrl]`,
  'GET CustomerCatalogServices/DeleteCustomerServiceWishlistItem': `r*[${idAndName} ShortDescription PictureThumbnailUrl]`,
  'POST ServiceOrders/CustomerCartOverView': `ResponseStatus a*{${serviceCart}}`,
  'POST ServiceOrders/AddServicesIntoCart': 'a*:emptyRecord',
  'POST ServiceOrders/DeleteOrderAttachmentImage': 'a*:message',
  'POST ServiceOrders/ClearServiceBookingCart': 'Status',
  'POST ServiceOrders/ProceedServiceBooking': 'Status ResponseStatus a*{ResponseStatus BookingId ErrorMessage?}',
  'POST ServiceOrders/UploadOrderAttachment': 'a*{Id ImageUrl PictureId SuccessMessage}',
  'POST ServiceOrders/UploadOrderVideoAttachment': 'a*{Id VideoThumbnailUrl FileUrl SuccessMessage}',
  'GET VendorDashboard/GetVendorDashBoardData': `a*{ResponseStatus ErrorMessage? TotalEarning IsSubscriptionActive?
    IsSubscriptionpurchased? SubscriptionData? IsAvailable? TotalBooking CompletedBooking AcceptedBooking ThisWeakBooking}`,
  'GET VendorDashboard/UpdateServiceAvailableStatus': '(nothing)',
  'POST VendorOrderService/GetNewBookingHistory': `a*[${booking} CreatedDatesUTC TotalService]`,
  'POST VendorOrderService/GetBookingDetails': `a*{${booking} CreatedDateUTC LookingFor RejectionReason VendorCustomerId
    CustomerId}`,
  'POST VendorOrderService/GetBookingServiceDetails': 'a*[Name Quantity PriceTotal]',
  'POST VendorOrderService/GetOrderServiceBookingAttachment': 'a*[IsVideo ImageUrl? FileUrl?]',
  'POST VendorOrderService/GetServiceBookingReviews': `a*{isServiceReviewSubmitted! QualityRating DeliveryTimeFrameRating
    PriceRating CommunicationRating ReviewText}`,
  'POST VendorOrderService/GetBookingStatusTracking': 'a*{OrderTrackingStatusList[OrderStatus StatusDateLocalString]}',
  'POST VendorOrderService/GetVendorOrderServiceHoliday': 'r*[Date]',
  'POST VendorOrderService/RescheduleBooking': 'a*:notEmptyIfMoved',
  'POST VendorOrderService/CancelServiceBooking': 'a*{ResponseStatus ErrorMessage?}',
  'POST VendorOrderService/SubmitServiceReview': 'Status',

  // chat, tickets, enquiries
  'POST BookingChat/SendNewChatNotification': '(nothing)',
  'POST BookingChat/UploadChatImageAttachment': 'a:url',
  'POST BookingChat/UploadChatVideoAttachment': 'a:url',
  'POST BookingChat/UploadChatFilesAttachment': 'a:url',
  'POST Tickets/GetTickets': 'ResponseStatus a*{Tickets[Id Subject TicketStatus CreatedOn]!}',
  'POST Tickets/GetTicketDetail': `ResponseStatus a*{Ticket{Id Subject TicketStatus CreatedOn Body Deparment? AttachmentId?
    Attachment? TicketCustomerLines[CreatedOn User Attachment Body]}}`,
  'GET Tickets/GetAddNewTicket': `a*{AvailableDepartments[${textAndValue}]}`,
  'POST Tickets/PostAddNewTicket': 'Status s',
  'POST Tickets/PostResponse': 'Status s',
  'POST Tickets/PostUploadAttachment': 'c:attachmentId',
  'POST Tickets/PostUploadAttachmentWeb': 'c:attachmentId',
  'GET Enquiry/GetEnquirySubject': `Status r*[${idAndName}]`,
  'GET Enquiry/GetTopicReport': 'Status r*{Title Body}',
  'POST Enquiry/EnquiryOfUser': 'Status l',
  'GET Enquiry/GetEnquirySubjectReport': 'Status r*[Subject CreatedOnUtc Description IsReplied ReplyText?]',

  // uploaded files
  'POST Customer/PostAvatar': 'Status r*{AvatarUrl}',
  'POST FoodDeliveryCheckout/UploadCheckoutDocument': 's?:Success d?:url SuccessMessage?',
  'POST ReturnRequest/UploadFileReturnRequest': 'Status r l:guid',
  'POST EWallet/AddMoneyBankTransferProof': 'Status r*{PictureId}',
};

/**
 * `subCategory` isn't part of this fragment, because a constant can't contain itself;
 * `configurationFormat` writes it out, which gives three levels of entries. A fourth level would
 * be cut off, as the third has no `subCategory` in its form. Of `{key: 'a', name: 'Home',
 * iconName: '', isTab: false}` the first three fields are sent, the empty icon name included, and
 * `isTab` is left out.
 */
const menuEntry = 'key name iconName description? url? isTab? isEnabled? alwaysShow? requireSignIn? showMenu?';

/** The fields that every operator's configuration document has. The app has default values for all other settings. */
export const configurationFormat = `SupportWhatsAppNumber MinimumYearsForDOB ThemeId TemplateId CustomerAppId
  LanguageVersion CountryEnum AppMenu[${menuEntry} subCategory[${menuEntry} subCategory[${menuEntry}]]]
  CustomerAppAppleStoreVersion IOSAppId CustomerAppAppleIsUpdateMandatory CustomerAppAppleServiceStatus
  CustomerAppAppleServiceDownMessage CustomerAppAndroidStoreVersion CustomerAppAndroidIsUpdateMandatory
  CustomerAppAndroidServiceStatus CustomerAppAndroidServiceDownMessage CustomerAppIOSStoreUrl CustomerAppAndroidStoreUrl
  AppUpdateNote GoogleMapApiKey IsGoogleMapEnabled orderDetailsTrackingInterval maxSizeInBytes maxSizeAddMoneyBankReceipt
  PlaceOrderFromWebEnabled CustomerAppStatusbarBackgroundColorByHexString CustomerAppFirstPagePathWithTab
  CustomerAppFirstPagePath OneSignalAppId IOSOneSignalAppId ShowAppOnBoarding IsChatAttachmentAllowed ClearStorage`;
