/*
 * Adds the requests for the wishlist, orders, returns, rewards, booked services, tickets and
 * uploads to the account requests it inherits, so callers reach both through one service. A method
 * encrypts the fields its action wants encrypted, adds the customer's id in the form that action
 * accepts, and names the lists of the reply with `fillMissing`, so that callers can loop over them
 * without a check. Replies keep their content under `r`, `a`, `s` or at the top level, depending
 * on the action, so the reply type has to be checked before a field is read.
 */
import { Service } from '@angular/core';
import type { ServiceOverview, ServiceCategory, ServiceSearch } from '../../records/booking.ts';
import type { BrowserFileUpload, ReplyWith, TextReply } from '../../records/envelope.ts';
import type { CouponcodeDetails, DocumentUploadReply } from '../../records/food-order.ts';
import type {
  CustomerOrder,
  CustomerOrderDetail,
  ReturnRequestModel,
  ShipmentDetail,
  SubmitReturnRequestModel,
} from '../../records/orders.ts';
import type { AddProductReview, Wishlist, WishlistRemoval } from '../../records/shop.ts';
import type { PrioritySubscriptionInfo } from '../../records/subscription.ts';
import {
  ticketFieldsToFill,
  type ChatTopic,
  type NewTicket,
  type NewTicketForm,
  type Ticket,
  type TicketListRequest,
  type TicketReplyRequest,
} from '../../records/support.ts';
import type { RewardPoints } from '../../records/wallet.ts';
import { AccountApi } from './account-api.ts';

/**
 * The actions that `getServiceList` may call. They share the same three query fields, and another
 * action belongs here only if it takes those as well.
 */
type ServiceListAction =
  | 'GetChildServiceCategoryFromServiceCategoryId'
  | 'GetCustomerServicesFromServiceCategoryId'
  | 'GetCustomerServiceWishlist';

/** Requests to the server that have no class of their own, such as those for rewards, chat and tickets. */
@Service()
export class AppApiService extends AccountApi {
  // ---- general shop

  getWishlist() {
    // For a guest the id 0 becomes undefined in `getCustomerId` and null here. The difference
    // matters: JSON leaves out an undefined field, but this action gets `cid: null`.
    return this.post<ReplyWith<Wishlist>>('ShoppingCart', 'GetWishlist', {
      cid: this.getCustomerId() ?? null,
    }).fillMissing({ r: { Items: [] } });
  }

  removeFromWishlist(removal: WishlistRemoval) {
    return this.post<ReplyWith<unknown>>('ShoppingCart', 'UpdateWishList', {
      s: this.encryptJson(removal),
      cid: this.getCustomerId() ?? null,
    });
  }

  postAddReview(review: { AddProductReview: AddProductReview }, productId: number) {
    // Both the record and its `Result` can be null, so a caller has to check the two before using
    // the text.
    type Reply = ReplyWith<{ AddProductReview: { Result: string | null } | null }>;
    return this.post<Reply>('Product', 'ProductReviewsAdd', {
      s: this.encryptJson(review),
      cid: this.getCustomerId(),
      r: this.encryptText(productId),
    });
  }

  AvailableDiscounts(vendorId: number, deliveryMethodId: number, discountTypeId: number) {
    // The coupons come under `a`, so `fillMissing` has to name `a` too. The address id sent along
    // is 0 if the place of delivery isn't a saved address.
    type Reply = ReplyWith<{ CouponcodeDetailsList: CouponcodeDetails[] }, 'a'>;
    return this.post<Reply>('FoodDeliveryShoppingCart', 'AvailableDiscounts', {
      c: this.encryptText(this.getCustomerId()),
      v: this.encryptText(vendorId),
      a: this.encryptText(this.getSelectedAddressId()),
      d: this.encryptText(deliveryMethodId),
      t: this.encryptText(discountTypeId),
    }).fillMissing({ a: { CouponcodeDetailsList: [] } });
  }

  // ---- orders of the general shop, shipments and returns

  getOrderlist(page: number, pageSize: number) {
    // `page` goes out as `StartIndex` without being multiplied by the page size: page 1 with size
    // 10 sends 1 and 10, not 10 and 10. The service lists below do the same.
    return this.get<ReplyWith<{ Orders: CustomerOrder[] }>>('Order', 'CustomerOrders', {
      cid: this.values.customerId,
      StartIndex: page,
      Length: pageSize,
    }).fillMissing({ r: { Orders: [] } });
  }

  getOrderDetail(orderId: number | string) {
    return this.post<ReplyWith<CustomerOrderDetail>>('Order', 'Details', this.orderFields(orderId)).fillMissing({
      r: { Items: [], Shipments: [] },
    });
  }

  cancelOrder(orderId: number, message: string) {
    // This is a GET, so the customer's free text travels in the query and relies on being escaped
    // there. The spec checks this with a message that contains `&`, `=` and `#`.
    return this.get<TextReply>('Order', 'CancelOrder', {
      orderId,
      cid: this.values.customerId,
      cancelMessage: message,
    });
  }

  /** The reply's `r` is the URL of the PDF file. */
  OrderDownloadPFDDocument(orderId: number) {
    return this.get<ReplyWith<string>>('Order', 'GetPdfInvoice', {
      orderId,
      cid: this.values.customerId,
    });
  }

  getShipmentDetails(shipmentId: number | string) {
    return this.post<ReplyWith<ShipmentDetail>>('Order', 'ShipmentDetails', {
      c: this.encryptText(shipmentId),
    }).fillMissing({ r: { Items: [], 'Order?': { Shipments: [] } } });
  }

  getReturnRequestDetail(orderId: number | string) {
    // Uses the same fields as `getOrderDetail`. The three lists filled below are the items and the
    // choices of reasons and actions for a return.
    const body = this.orderFields(orderId);
    return this.post<ReplyWith<ReturnRequestModel>>('ReturnRequest', 'ReturnRequest', body).fillMissing({
      r: { Items: [], AvailableReturnReasons: [], AvailableReturnActions: [] },
    });
  }

  postReturnRequest(request: SubmitReturnRequestModel) {
    return this.post('ReturnRequest', 'ReturnRequestSubmit', {
      s: this.encryptJson(request),
      cid: this.values.customerId,
    });
  }

  /**
   * The order id is encrypted and the customer's id is not. Both order details and return requests
   * use this, so a change affects the two actions together.
   */
  private orderFields(orderId: number | string) {
    return { c: this.encryptText(orderId), cid: this.values.customerId };
  }

  // ---- wallet and rewards

  ewalletFrogetPassword() {
    // The customer's id is sent twice, encrypted in `a` and plain in `cid`.
    return this.post<TextReply>('EWallet', 'EWalletForgotPassword', {
      a: this.encryptText(this.getCustomerId()),
      cid: this.getCustomerId(),
    });
  }

  getRewardPoints({ PageNumber }: { PageNumber: number }) {
    // Only the page number is sent, so the caller can't choose how many entries a page has.
    return this.post<ReplyWith<RewardPoints>>('Order', 'CustomerRewardPoints', {
      c: this.encryptText(PageNumber),
    }).fillMissing({ r: { RewardPoints: [] } });
  }

  // ---- booked services

  getServicescategory(page: number, pageSize: number) {
    return this.get<ReplyWith<ServiceCategory[]>>('CustomerCatalogServices', 'GetServiceCategories', {
      StartIndex: page,
      Length: pageSize,
    }).fillMissing({ r: [] });
  }

  getChildServiceCategory(categoryId: number, page: number, pageSize: number) {
    return this.getServiceList<ReplyWith<ServiceCategory[]>>(
      'GetChildServiceCategoryFromServiceCategoryId',
      categoryId,
      page,
      pageSize,
    ).fillMissing({ r: [] });
  }

  getCustomerServicesFromCategoryId(categoryId: number, page: number, pageSize: number) {
    return this.getServiceList<ReplyWith<ServiceOverview[]>>(
      'GetCustomerServicesFromServiceCategoryId',
      categoryId,
      page,
      pageSize,
    ).fillMissing({ r: [] });
  }

  getSercviceHomeWishlist(categoryId: number, page: number, pageSize: number) {
    return this.getServiceList<ReplyWith<ServiceOverview[]>>(
      'GetCustomerServiceWishlist',
      categoryId,
      page,
      pageSize,
    ).fillMissing({ r: [] });
  }

  /**
   * `Reply` is still open here, so the result can't be subscribed to yet. Each caller names its
   * reply type and then calls `fillMissing` itself.
   */
  private getServiceList<Reply>(action: ServiceListAction, categoryId: number, page: number, pageSize: number) {
    return this.get<Reply>('CustomerCatalogServices', action, { categoryId, StartIndex: page, Length: pageSize });
  }

  /** If nothing is found, the reply's `r` is not a list, but a record with the reason. */
  getVendorAndServicesBySearch({ PageNo, RecordCount, SearchKeyword }: ServiceSearch) {
    // `r` can be a list or a record, so there is no `fillMissing` here and nothing is filled in.
    // Callers have to test for a list before they loop over it. The category is fixed at 0 for the
    // search.
    type Reply = ReplyWith<ServiceOverview[] | { ErrorMessage: string }>;
    return this.get<Reply>('CustomerCatalogServices', 'GetServiceBySearchKeyword', {
      categoryId: 0,
      StartIndex: PageNo,
      Length: RecordCount,
      searchkeyword: SearchKeyword,
    });
  }

  /** The reply's `r` is the list of the remaining entries. */
  deleteWishlistedItem(serviceId: number) {
    return this.get<ReplyWith<ServiceOverview[]>>('CustomerCatalogServices', 'DeleteCustomerServiceWishlistItem', {
      serviceId,
    }).fillMissing({ r: [] });
  }

  getAvailableSubscriptions() {
    return this.get<ReplyWith<PrioritySubscriptionInfo>>(
      'PrioritySubscriptionService',
      'GetPrioritySubscription',
    ).fillMissing({ r: { SubscriptionList: [] } });
  }

  upgradeSubscriptionPackageTransaction(packageId: number) {
    // The outcome is under `a`, not `r`. Keep the spelling `ErrorMesage`, because the field is
    // read from the reply by exactly this name.
    type Reply = ReplyWith<{ ResponseStatus: boolean; ErrorMesage: string }, 'a'>;
    return this.get<Reply>('PrioritySubscriptionService', 'BuyPrioritySubscription', {
      SubscriptionId: packageId,
    });
  }

  // ---- chat and tickets

  getChatTopics() {
    return this.get<ReplyWith<{ Topics: ChatTopic[] }, 'a'>>('ServiceBooking', 'GetChatTopics').fillMissing({
      a: { Topics: [] },
    });
  }

  sentChatMessageNotification(providerId: number) {
    return this.post('BookingChat', 'SendNewChatNotification', { a: this.encryptText(providerId) });
  }

  getTicketsDataList(request: TicketListRequest) {
    // The entry in the brackets describes the fields to complete within the tickets. It is not a
    // default ticket: a list that the server leaves out still becomes empty.
    return this.post<ReplyWith<{ Tickets: Ticket[] }, 'a'>>('Tickets', 'GetTickets', {
      s: this.encryptJson(request),
      l: this.encryptText(this.languageId),
    }).fillMissing({ a: { Tickets: [ticketFieldsToFill] } });
  }

  getTicketsDetails(ticketId: number | string) {
    // The id is encrypted as plain text, not JSON, so an id given as a string gets no quotes
    // around it.
    return this.post<ReplyWith<{ Ticket: Ticket }, 'a'>>('Tickets', 'GetTicketDetail', {
      s: this.encryptText(ticketId),
      l: this.encryptText(this.languageId),
    }).fillMissing({ a: { Ticket: ticketFieldsToFill } });
  }

  getAddNewTicket() {
    // Unlike the other ticket requests, this one sends the language unencrypted, in the query.
    return this.get<ReplyWith<NewTicketForm, 'a'>>('Tickets', 'GetAddNewTicket', { l: this.languageId }).fillMissing({
      a: { AvailableDepartments: [] },
    });
  }

  addNewTicket(ticket: NewTicket) {
    // The server's text comes under `s` here, as it does in `saveTicketResponse`, while most text
    // replies of this class use `r`.
    return this.post<TextReply<'s'>>('Tickets', 'PostAddNewTicket', {
      s: this.encryptJson(ticket),
      l: this.encryptText(this.languageId),
    });
  }

  saveTicketResponse(response: TicketReplyRequest) {
    return this.post<TextReply<'s'>>('Tickets', 'PostResponse', {
      s: this.encryptJson(response),
      l: this.encryptText(this.languageId),
    });
  }

  // ---- uploads from a browser

  /** The reply's `d` is the file's URL. */
  uploadPrescriptionImageFromBrowser(file: BrowserFileUpload) {
    return this.postFile<DocumentUploadReply>('FoodDeliveryCheckout', 'UploadCheckoutDocumentWeb', file);
  }

  uploadBankReceiptImageFromBrowser(file: BrowserFileUpload) {
    // The reply gives the picture's id instead of a URL, unlike the prescription upload above.
    return this.postFile<ReplyWith<{ PictureId: number }>>('EWallet', 'AddMoneyBankTransferProofWeb', file);
  }

  uploadTicketImageFromBrowser(file: BrowserFileUpload) {
    // This reply has no `r`; its fields sit at the top level. Either can be absent, and `e` can
    // also be null, so check `c` before using it.
    type Reply = { c?: number; e?: string | null };
    return this.postFile<Reply>('Tickets', 'PostUploadAttachmentWeb', file);
  }
}
