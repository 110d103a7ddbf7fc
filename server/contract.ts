/**
 * All actions of the operator's server, with the fields of their requests. `INTERFACE.md` describes what holds for all of
 * them, such as the encryption, the login and how days are written.
 *
 *   field       a plain value
 *   field*      an encrypted text
 *   field*{}    encrypted JSON: a record, a list or a single value
 *   field*{R}   an encrypted record, which contains another record in its field R
 *   field+      a file; the request is multipart
 *   field…#     the id of something that belongs to one customer, or a record with such an id
 *   field…?     the field may be missing or null
 *   field…:M    M is what the field means, if its name doesn't say so
 *
 * If M begins with a capital letter, it is a type in `src/records/`, where the fields of the record are described. The
 * numbers in them are explained in `src/common/enums.ts`. Some other meanings:
 *
 *   page0, page1         the number of a page in a list; the first page is 0, or 1
 *   empty, false, null   always this value
 *   roleId               a `CustomerRole`, usually that of registered customers
 *
 * `l` and `languageId` are the id of the language. `cid`, `customerId` and `CustomerId` are the customer's id. The server
 * ignores it: the login token says who the customer is.
 *
 * A body without fields is written in round brackets: "([])" is an empty list, "([[]])" is any list, and "(nothing)" is
 * an empty body.
 */

/** Actions that need no login. If a login has ended, the server treats the customer as a guest. */
const publicActions = {
  // start-up, account, addresses
  'GET Common/GetAppLoadInformation': '',
  'GET Common/FetchLocaleResources': 'l',
  'GET Common/GetAppLinkData': '',
  'POST Common/SetLanguage': 'r*{}:languageId cid?',
  'POST Common/SetCurrency': 'r*:currencyId l*{}',
  'POST Common/GetAllShopTypes': 'l*',
  'POST Common/GenerateAndSendSendOTP': 's*{}:OtpRequest',
  'GET Common/GetStatesByCountryId': 'countryId addSelectStateItem',
  'POST Common/GetCitiesByStateId': 'a*:stateId',
  'POST Common/GetZipPostalCodesByStateOrCityId': 's*:cityId a*:stateId',
  'POST Common/NumberOfDaysForOrdersCalendar': '({})',
  'GET Common/SearchDownlineMemAutoComplete': 'term',
  'POST Customer/GetLogin': 's*:false a*:roleId',
  'POST Customer/PostLogin': 's*{}:LoginRequest l*',
  'POST Customer/CheckIsUserExist': 's*{}:SocialLoginRequest',
  'POST Customer/GetRegister': 'a*:roleId c*:referralCode',
  'POST Customer/PostRegister': 's*{}:RegistrationData l*',
  'POST Customer/Logout': 'a:pushId cid?',
  'POST customer/PasswordRecoverySend': 's*{}:PasswordRecovery',
  'POST customer/ResetPassword': 's*{}:NewPassword cid:resetId',
  // storefront, vendors
  'POST FoodDeliveryHome/GetHomepageBanners': 'd*:shopTypeId a*:addressId c*:customerId b*:latitude f*:longitude',
  'POST FoodDeliveryHome/GetFoodDeliveryNearByVendor': 'a*{}:FetchServiceProviderOptionModel cid? l d:shopTypeId',
  'POST FoodDeliveryHome/GetFoodDeliveryPreferredVendors': 'a*{}:FetchServiceProviderOptionModel cid?',
  'POST FoodDeliveryHome/GetFoodDeliveryPreferredProducts': 'a*{}:FetchServiceProviderOptionModel cid?',
  'POST FoodDeliveryHome/GetSubCategoriesById': 'r*{}:categoryId',
  'POST FoodDeliveryDetails/GetVendorViewDetails': 'a*{}:vendorId c*{}:customerId l b*{}:addressId',
  'POST FoodDeliveryDetails/GetVendorPhotoes': 'a*{}:vendorId',
  'POST FoodDeliveryDetails/GetVendorReviewsDetails': 'a*{}:vendorId l',
  'POST FoodDeliveryDetails/GetMenuCategoriesAndProductsSP': 'a*{}:vendorId s*{}:customerId l pi:page0 rc:pageSize',
  'POST FoodDeliveryDetails/GetVendorMenuProductById': 'a*{}:vendorId s*{}:customerId l p*{}:productId',
  'POST Catalog/GetHomepageCategories': 'a:empty cid l d?:shopTypeId',
  'POST Catalog/HomepageProductCategories': 'a:empty cid l d:shopTypeId',
  'POST Catalog/GetHomepageCategoriesWithProducts': 'a:empty s:customerId l d:shopTypeId',
  'POST Catalog/GetHomepageProducts': 's*:customerId d*:shopTypeId a*:page0 b*:pageSize l*',
  'POST Catalog/GetHomepageBrands': 'h:isHomePage cid l d:shopTypeId',
  'POST Catalog/SearchCategoryProductsVendor':
    'r*:keyword a*?:latitude c*?:longitude l*? d*?:shopTypeId b*?:addressId o*?:customerId',
  'POST Catalog/ManufacturerAll': '([])',
  'POST Catalog/HomePageManufacturers': '([])',
  'POST Catalog/ProductByManufacturer': 's*{}:ProductPaging r*:manufacturerId',
  'POST Catalog/ProductByVendors': 's*{}:ProductPaging r*:vendorId',
  'POST Category/GetAllCategory': 's*{}:ProductPaging l d*:shopTypeId',
  // general shop
  'GET Home/GetBannerAdvertisements': '',
  'POST Product/GetHomepageProducts': 's*:currencyId',
  'POST Product/GetHomepageBestSellers': '([])',
  'POST Product/GetProductsByCategories': 'o*:customerId s*{}:PriceFilter a:categoryId c:page1',
  'POST Product/ProductDetails': 'r*:productId cid c*:0',
  'POST Product/RelatedProducts': 'r*:productId cid c*:0',
  'POST Product/ProductsAlsoPurchased': 'r*:productId cid c*:0',
  'POST Product/ProductReviews': 'r*:productId cid',
  'POST Product/ProductReviewsAdd': 's*{}:AddProductReview cid? r*:productId',
  'GET Product/GetEmailAFriend': 'productId customerId',
  'POST Product/ProductEmailAFriendSend': 's*{}:ProductRecommendation a:customerId',
  // service booking
  'GET ServiceBooking/GetServiceBookingSettings': '',
  'GET ServiceBooking/GetChatTopics': '',
  'POST ServiceBooking/GetVendor': 'a*{}:ProviderSearch cid?',
  'POST ServiceBookingHome/GetServiceBookingNearByVendor': 'a*{}:ProviderSearch cid?',
  'POST ServiceBooking/GetVendorViewDetails': 'a*:providerId cid?',
  'POST ServiceBooking/GetVendorServiceReviwsDetails': 'a*{}:ServiceCriteria',
  'GET ServiceBookingHome/GetPromotionalAdvertisements': '',
  'GET ServiceBookingHome/GetHomeServiceCategories': '',
  'GET ServiceBookingHome/GetServiceHomeServices': 'categoryId StartIndex:page1 Length',
  'GET CustomerCatalogServices/GetServiceCategories': 'StartIndex:page1 Length',
  'GET CustomerCatalogServices/GetChildServiceCategoryFromServiceCategoryId': 'categoryId StartIndex:page1 Length',
  'GET CustomerCatalogServices/GetCustomerServicesFromServiceCategoryId': 'categoryId StartIndex:page1 Length',
  'GET CustomerCatalogServices/GetServiceBySearchKeyword': 'categoryId StartIndex:page0 Length searchkeyword',
  'POST VendorCatalogService/AdditionalServicesOfVendor': 'a*{}:ServiceCriteria',
  // enquiries, information texts
  'GET Enquiry/GetEnquirySubject': 'languageId r:roleId',
  'GET Enquiry/GetTopicReport': 'systemName l',
} as const;

/** Actions for signed-in customers. If the login has ended, the server answers with HTTP 401. */
const personalActions = {
  // account, addresses, notifications
  'GET Customer/GetCustomerMenuInfo': '',
  'GET Customer/GetInfo': 's*{}:idAndRoleId cid languageId',
  'POST Customer/PostInfo': 's*{}:CustomerInfo cid?',
  'POST Customer/RemoveAvatar': 's*:false',
  'POST Customer/PostAvatarWeb': 's*{}:BrowserFileUpload',
  'GET Customer/GetDeleteAccountRequest': 'id*:customerId lid* rid*:roleId',
  'POST Customer/DeleteAccountRequest': 'c*:customerId l* r*:roleId a*:reasonKey',
  'POST Customer/CancelDeleteAccountRequest': 'c*:customerId l* r*:roleId e*#:requestId',
  'POST Customer/DeleteAddress': 'c*#:addressId cid',
  'POST Customer/SetCustomerDefaultAddress': 's*#:addressId',
  'POST customer/PostChangePassword': 's*{}:PasswordChange cid',
  'GET customer/GetMemberNo': 'customerId',
  'POST customer/Addresses': 'cid',
  'GET customer/GetAddAddress': 'cid',
  'POST customer/PostAddAddress': 's*{Address}:CustomerAddress cid',
  'POST customer/PostEditAddress': 's*{Address}:CustomerAddress c#:addressId cid',
  'GET Notifications/NotificationCount': '',
  'GET Notifications/GetAllNotificationByCustomerId': 'CustomerId pageIndex:page0 pageSize',
  'GET Notifications/DeleteNotification': 'notificationId# languageId',
  // favourites, food cart
  'POST FoodDeliveryHome/AddDeleteVendorBookmark': 'r*{}:BookmarkRequest',
  'POST FoodDeliveryHome/AddDeleteProductBookmark': 'r*{}:BookmarkRequest',
  'POST FoodDeliveryShoppingCart/AddProductToCart_Catalog': 'a*{}#:AddToCartRequest cid l',
  'POST FoodDeliveryShoppingCart/FoodDeliveryAddProductToCartDetails':
    'c*:quantity cid r*:productId s*{}:ProductAttributeSelection l',
  'GET FoodDeliveryShoppingCart/ShoppingCartlistCount': 'customerId',
  'GET FoodDeliveryShoppingCart/FoodeDeliveryCart': 'customerId l shopTypeId',
  'POST FoodDeliveryShoppingCart/AvailableDiscounts':
    'c*:customerId v*:vendorId a*:addressId d*:deliveryMethodId t*:discountTypeId',
  'POST FoodDeliveryShoppingCart/ApplyDiscountCouponCode':
    'a:code s:null cid:productId l b:subTotal c:orderTotal d:deliveryCharges o:orderType h:quantity g:deliveries f:addressId',
  'POST FoodDeliveryShoppingCart/RemoveAllDiscountCoupons': 'cid d:deliveryCharges o:orderType t:isFromPaymentPage',
  // food checkout and orders
  'POST FoodDeliveryCheckout/VerifyAddress': 'a*{}#:AddressCheck l',
  'GET FoodDeliveryCheckout/BillingAddress': 'customerId',
  'POST FoodDeliveryCheckout/SelectBillingAddress':
    'cid b?:orderTotal a#:billingAddressId i:shippingAddressId f:isSame',
  'GET FoodDeliveryCheckout/Checkout': 'customerId l d:shopTypeId dm:deliveryMethodId vendorId',
  'POST FoodDeliveryCheckout/Checkout': 'a*{}#:CheckoutModel l*',
  'POST FoodDeliveryCheckout/ClearCart': '(nothing)',
  'GET FoodDeliveryCheckout/GetPaymentMethods': 'customerId l co:orderType',
  'POST FoodDeliveryCheckout/SelectPaymentMethod': 'cid a?:systemName i:usesRewardPoints',
  'GET FoodDeliveryCheckout/GetShippingMethods': 'customerId l',
  'POST FoodDeliveryCheckout/SelectShippingMethod': 'cid a:name___systemName',
  'POST FoodDeliveryCheckout/CheckEwalletCredential': 's?:memberNumber a?:password cid',
  'POST FoodDeliveryCheckout/PlacedOrderNotifications': 'c*:customerId l* o*{}#:orderId',
  'POST FoodDeliveryCheckout/UploadCheckoutDocumentWeb': 's*{}:BrowserFileUpload',
  'POST FoodDeliveryOrder/CustomerOrders': 'a*:page0 b*:pageSize c*:customerId l* s*:shopTypeId o*:orderType d*?:day',
  'POST FoodDeliveryOrder/Details': 'c*:customerId l* o*#:orderId',
  'POST FoodDeliveryOrder/CancelOrderPreview': 'c*:customerId l* o*#:orderId',
  'POST FoodDeliveryOrder/CancelOrder': 'c*:customerId l* o*#:orderId a*:reason',
  'GET FoodDeliveryOrder/CancelOrder': 'orderId# cid cancelMessage',
  'GET FoodDeliveryOrder/GetPdfInvoice': 'orderId# cid l',
  'POST FoodDeliveryOrder/SubmitOrderReview': 's*{AddOrderReview}#:AddOrderReview cid',
  'POST Order/SubmitOrderReview': 's*{AddOrderReview}#:AddOrderReview cid',
  'POST DeliveryAgentOrder/TrackDeliveryAgent': 'a*:agentId i*#:orderId l*',
  // general shop
  'POST ShoppingCart/AddProductToCart_Catalog': 'a*{}#:AddToCartRequest cid',
  'POST ShoppingCart/AddProductToCart_Details': 'c*:quantity cid r*:productId s*{}:GoodsOptionChoice',
  'GET ShoppingCart/Cart': 'customerId',
  'GET ShoppingCart/ShoppingCartlistCount': 'customerId',
  'GET ShoppingCart/WishlistCount': 'customerId',
  'POST ShoppingCart/ApplyGiftCard': 'discountInfoModel',
  'GET ShoppingCart/RemoveProductFromCart': 'shoppingCartItemModelId# customerId',
  'POST ShoppingCart/ApplyDiscountCouponCode': 'a:code s:null cid l',
  'POST ShoppingCart/RemoveDiscountCoupon': 'a:couponId cid',
  'POST ShoppingCart/GetWishlist': 'cid',
  'POST ShoppingCart/UpdateWishList': 's*{}:WishlistRemoval cid',
  'GET ShoppingCart/UpdateWishlistItem': 'productId customerId',
  'GET checkout/BillingAddress': 'customerId',
  'POST checkout/SelectBillingAddress': 'cid b?:orderTotal a#:billingAddressId i:shippingAddressId f:isSame',
  'GET checkout/Checkout': 'customerId l',
  'POST checkout/Checkout': 'a*{}:GoodsCheckoutModel l*',
  'GET Order/CustomerOrders': 'cid StartIndex:page1 Length',
  'POST Order/Details': 'c*#:orderId cid',
  'GET Order/CancelOrder': 'orderId# cid cancelMessage',
  'GET Order/GetPdfInvoice': 'orderId# cid',
  'POST Order/ShipmentDetails': 'c*#:shipmentId',
  'POST Order/CustomerRewardPoints': 'c*:page1',
  'GET Order/GetDownloadFile': 'downloadId#',
  'POST ReturnRequest/ReturnRequest': 'c*#:orderId cid',
  'POST ReturnRequest/ReturnRequestSubmit': 's*{}#:SubmitReturnRequestModel cid',
  'POST ReturnRequest/CustomerReturnRequests': '([[]])',
  // meal subscriptions, priority packages of providers
  'POST Subscription/GetSubscriptionInfo': 'c*:productId',
  'POST Subscription/GetReviewSubscriptionInfo': 'c*{}#:ChosenSubscription',
  'POST Subscription/CustomerSubscription': 'c*{}#:ReviewedSubscription',
  'POST Subscription/CustomerSubscriptionNotifications': 'c*:customerId l* o*#:subscriptionId',
  'POST Subscription/SubscriptionHistory': 's*{}:page0 a*{}:pageSize c*:customerId b*:isActive',
  'POST Subscription/CancelCustomerSubscription': 'c*#:subscriptionId s*:reason',
  'POST Subscription/CancelCustomerSubscriptionPreview': 'c*#:subscriptionId s*:reason',
  'GET Subscription/GetCustomerVacation': 'id#:subscriptionId',
  'POST Subscription/SetCustomerVacation': 's*{}#:VacationForm',
  'POST Subscription/CancelCustomerVacation': 's*#:subscriptionId',
  'GET PrioritySubscriptionService/GetPrioritySubscription': '',
  'GET PrioritySubscriptionService/BuyPrioritySubscription': 'SubscriptionId',
  // wallet
  'GET EWallet/GetFundTransfer': '',
  'POST EWallet/FundTransfer': 's*{}:FundTransferModel',
  'POST EWallet/EwalletSetPassword': 's*{}:NewWalletPassword cid',
  'POST EWallet/EwalletPasswordStatus': 's*{}:WalletLogin cid',
  'POST EWallet/EWalletChangePassword': 's*{}:WalletPasswordChange cid',
  'POST EWallet/EWalletForgotPassword': 'a*:customerId cid?',
  'POST EWallet/FetchAccountStatement': 's*{}:WalletStatementRequest cid',
  'POST EWallet/FetchCashbackWalletAccountStatement': 's*{}:WalletStatementRequest cid',
  'POST EWallet/EwalletEncashmentReportModel': 's*{}:EncashReportRequest cid l*',
  'POST EWallet/EwalletEncashRequestCancle': 's*#:requestId cid',
  'GET EWallet/EwalletFetchDetailsToEncash': 'cid languageId',
  'POST EWallet/EwalletAmountRequestTransaction': 's*{}:EncashRequest cid l*',
  'POST EWallet/EwalletAddMoneyReport': 'StartIndex:page0 Length Paymode Status CustomerId languageId',
  'POST EWallet/CancelAddMoneyRequest': 's*#:requestId cid l*',
  'GET EWallet/MemberAddMoney': 'cid languageId',
  'POST EWallet/EWalletMemberAddMoney': 's*{}#:AddEWalletMoneyModel cid l*',
  'POST EWallet/AddMoneyBankTransferProofWeb': 's*{}:BrowserFileUpload',
  // service booking
  'POST ServiceBooking/addDataToCart': 'a*{}#:ServiceCartRequest cid?',
  'POST ServiceBooking/PostServiceBookingCardAddAddress': 's*{Address}:CustomerAddress cid',
  'GET ServiceBookingHome/ServiceCartlistCount': 'customerId',
  'POST ServiceBookingHome/AddDeleteHomeServiceWishlist': 'r*{}:ServiceWishlistToggle',
  'GET CustomerCatalogServices/GetCustomerServiceWishlist': 'categoryId StartIndex:page1 Length',
  'GET CustomerCatalogServices/DeleteCustomerServiceWishlistItem': 'serviceId',
  'POST ServiceOrders/CustomerCartOverView': '(true)',
  'POST ServiceOrders/AddServicesIntoCart': 'a*{}#:AddServicesRequest',
  'POST ServiceOrders/DeleteOrderAttachmentImage': 'a*#:attachmentId',
  'POST ServiceOrders/ClearServiceBookingCart': '(true)',
  'POST ServiceOrders/ProceedServiceBooking': 'a*{}?:information s*{}:paymentMethod i*:walletPassword',
  'POST ServiceOrders/UploadOrderAttachment': 'image+',
  'POST ServiceOrders/UploadOrderVideoAttachment': 'video+',
  'GET VendorDashboard/GetVendorDashBoardData': 'customerId',
  'GET VendorDashboard/UpdateServiceAvailableStatus': 'customerId isAvailable',
  'POST VendorOrderService/GetNewBookingHistory': 'a*{}:BookingRequest',
  'POST VendorOrderService/GetBookingDetails': 'a*{}#:BookingRequest',
  'POST VendorOrderService/GetBookingServiceDetails': 'a*{}#:BookingRequest',
  'POST VendorOrderService/GetOrderServiceBookingAttachment': 'a*{}#:BookingRequest',
  'POST VendorOrderService/GetServiceBookingReviews': 'a*{}#:BookingRequest',
  'POST VendorOrderService/GetBookingStatusTracking': 'a*#:orderNumber',
  'POST VendorOrderService/GetVendorOrderServiceHoliday': 'a*{}#:BookingRequest',
  'POST VendorOrderService/RescheduleBooking': 'a*{}#:BookingRequest',
  'POST VendorOrderService/CancelServiceBooking': 'a*{}#:BookingCancellation',
  'POST VendorOrderService/SubmitServiceReview': 's*{}#:ServiceReview cid?',
  // chat, tickets, enquiries
  'POST BookingChat/SendNewChatNotification': 'a*:providerId',
  'POST BookingChat/UploadChatImageAttachment': 'image+',
  'POST BookingChat/UploadChatVideoAttachment': 'video+',
  'POST BookingChat/UploadChatFilesAttachment': 'document+',
  'POST Tickets/GetTickets': 's*{}:TicketListRequest l*',
  'POST Tickets/GetTicketDetail': 's*#:ticketId l*',
  'GET Tickets/GetAddNewTicket': 'l',
  'POST Tickets/PostAddNewTicket': 's*{}#:NewTicket l*',
  'POST Tickets/PostResponse': 's*{}#:TicketReplyRequest l*',
  'POST Tickets/PostUploadAttachment': 'file+',
  'POST Tickets/PostUploadAttachmentWeb': 's*{}:BrowserFileUpload',
  'POST Enquiry/EnquiryOfUser': 'r*{}:EnquiryRequest cid? l*',
  'GET Enquiry/GetEnquirySubjectReport': 'CustomerId pageIndex:page0 pageSize l',
  // other uploads
  'POST Customer/PostAvatar': 'file+',
  'POST FoodDeliveryCheckout/UploadCheckoutDocument': 'file+ reqbody*{}:CheckoutModel',
  'POST ReturnRequest/UploadFileReturnRequest': 'file+',
  'POST EWallet/AddMoneyBankTransferProof': 'file+ reqbody*{}:AddEWalletMoneyModel',
} as const;

/**
 * Joins both lists, with the meanings still in the field texts; `contract` is derived from this
 * object by cutting each colon and the word after it. So `a*{}:vendorId c*{}:customerId l
 * b*{}:addressId` becomes `a*{} c*{} l b*{}`, while `s*{Address}:CustomerAddress cid` keeps its
 * braces and becomes `s*{Address} cid`. A meaning may hold only letters, digits and underscores,
 * as in `a:name___systemName`: a hyphen or dot would end the match and leave the rest in the field
 * text. An action belongs in one list only; if it were in both, the fields from `personalActions`
 * would win, because that list is spread last.
 */
const describedContract = { ...publicActions, ...personalActions };
/**
 * The HTTP method is part of a name, so `GET checkout/Checkout` and `POST checkout/Checkout` are
 * two actions with different fields. Case counts as well: `POST customer/Addresses` is a name, but
 * `POST Customer/Addresses` is not. A line added to either list extends this type without further
 * work, and a misspelt literal fails the type check. The cast of `contract` to a record of these
 * names holds because its `map` returns one pair for each entry and changes only the value; a
 * filter in that chain would make the type promise keys that are absent at run time.
 */
export type ActionName = keyof typeof describedContract;

/** The contract without the meanings of the fields. */
export const contract = Object.fromEntries(
  Object.entries(describedContract).map(([name, fields]) => [name, fields.replace(/:\w+/g, '')]),
) as Record<ActionName, string>;

/**
 * Only the list that holds an action decides the result; the field texts play no part. `POST
 * Order/Details` gives true and `POST Product/ProductDetails` gives false, so moving a line
 * between the lists changes the answer for that action. The lookup is by exact key, including the
 * method and the case. False means "public" only for a name that is in the contract, since an
 * unknown name gives false too. The parameter type ensures this for checked code, but a name that
 * comes from a request and is merely cast needs its own test, such as a lookup in `contract`,
 * first.
 */
export const isPersonal = (name: ActionName) => name in personalActions;
