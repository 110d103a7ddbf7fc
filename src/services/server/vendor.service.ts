/*
 * Sends each request through the inherited `post` or `get`, except for the two uploads, which go
 * through `FileService` and describe the file in headers. The payload of a reply is in `r`, `l` or
 * `a`, depending on the action. The letter in the reply's type and the key in the `fillMissing`
 * template therefore have to agree, or the defaults land in a field that callers don't read.
 */
import { Service, inject } from '@angular/core';
import type {
  OrderPicture,
  OrderVideo,
  ServiceOffer,
  ProviderDashboard,
  AddServicesRequest,
  ServiceBookingResult,
  ServiceCartOverview,
  ServiceCriteria,
} from '../../records/booking.ts';
import type { ReplyWith, TextReply } from '../../records/envelope.ts';
import { productFieldsToFill } from '../../records/storefront.ts';
import {
  vendorFieldsToFill,
  type VendorPhoto,
  type VendorProductMenuCategory,
  type VendorReview,
  type VendorViewDetails,
} from '../../records/vendor.ts';
import { FileService } from '../files/file.service.ts';
import { ApiService } from './api-service.ts';

/** Requests for a food vendor, for the cart of services, and for the dashboard of service providers. */
@Service()
export class VendorService extends ApiService {
  private readonly files = inject(FileService);

  /**
   * Besides the vendor, the request names the customer, the language and the selected address, so
   * call it again when one of them changes.
   */
  getFoodDeliveryVendorDetails(vendorId: number) {
    return this.post<ReplyWith<VendorViewDetails>>('FoodDeliveryDetails', 'GetVendorViewDetails', {
      a: this.encryptJson(vendorId),
      c: this.encryptJson(this.values.customerId),
      l: this.languageId,
      b: this.encryptJson(this.getSelectedAddressId()),
    }).fillMissing({ r: vendorFieldsToFill });
  }

  getFoodDeliveryVendorPhotos(vendorId: number) {
    return this.post<ReplyWith<VendorPhoto[]>>('FoodDeliveryDetails', 'GetVendorPhotoes', {
      a: this.encryptJson(vendorId),
    }).fillMissing({ r: [] });
  }

  /** The reply's `r` is the average rating, `l` is the list of reviews. */
  getFoodDeliveryVendorDetailsReviews(vendorId: number) {
    // The type joins two payloads, because this reply uses two fields at once. The template names
    // only `l`, so a missing rating gets no default.
    return this.post<ReplyWith<number> & ReplyWith<VendorReview[], 'l'>>(
      'FoodDeliveryDetails',
      'GetVendorReviewsDetails',
      { a: this.encryptJson(vendorId), l: this.languageId },
    ).fillMissing({ l: [] });
  }

  /**
   * Here the payload is in `l`, while `l` in the request is the language. Products are completed
   * field by field from the template entry, but for the secondary categories only the list itself
   * is filled in.
   */
  getFoodDeliveryVendorMenuCategoriesAndProductsOptimized(vendorId: number, pageIndex: number, rowCount: number) {
    return this.post<ReplyWith<VendorProductMenuCategory, 'l'>>(
      'FoodDeliveryDetails',
      'GetMenuCategoriesAndProductsSP',
      {
        a: this.encryptJson(vendorId),
        s: this.encryptJson(this.values.customerId),
        l: this.languageId,
        pi: pageIndex,
        rc: rowCount,
      },
    ).fillMissing({ l: { SecondaryCategories: [], productOverviewVM: [productFieldsToFill] } });
  }

  // ---- service cart

  getCustomerCartOverView() {
    // The action takes no arguments, so `true` stands in as the body, as in
    // `clearServiceBookingCart`. The four lists of the cart are empty if the server leaves them
    // out.
    return this.post<ReplyWith<ServiceCartOverview, 'a'>>('ServiceOrders', 'CustomerCartOverView', true).fillMissing({
      a: { Services: [], Shifts: [], OrderAttachmentPhotographsList: [], OrderAttachmentVideosList: [] },
    });
  }

  /**
   * Unlike the cart requests around it, this one has its payload in `l`.
   */
  partnerServicesForSelectedCriteria(criteria: ServiceCriteria) {
    type Reply = ReplyWith<{ Services: ServiceOffer[] }, 'l'>;
    return this.post<Reply>('VendorCatalogService', 'AdditionalServicesOfVendor', {
      a: this.encryptJson(criteria),
    }).fillMissing({ l: { Services: [] } });
  }

  addServicesIntoCart(addition: AddServicesRequest) {
    return this.post<ReplyWith<unknown, 'a'>>('ServiceOrders', 'AddServicesIntoCart', {
      a: this.encryptJson(addition),
    });
  }

  deleteOrderAttachmentImage(attachmentId: number) {
    return this.post<TextReply<'a'>>('ServiceOrders', 'DeleteOrderAttachmentImage', {
      a: this.encryptText(attachmentId),
    });
  }

  /**
   * The field `i` is sent even without a wallet password, because an omitted one is replaced
   * before it is encrypted.
   */
  proceedToPlaceOrder(information: string | null | undefined, paymentMethod: number, walletPassword?: string) {
    return this.post<ReplyWith<ServiceBookingResult, 'a'>>('ServiceOrders', 'ProceedServiceBooking', {
      a: this.encryptJson(information),
      s: this.encryptJson(paymentMethod),
      i: this.encryptText(walletPassword ?? ''),
    });
  }

  clearServiceBookingCart() {
    return this.post('ServiceOrders', 'ClearServiceBookingCart', true);
  }

  /**
   * Uploads a picture for the service cart. To replace a picture, pass its `id` and `pictureId`. Both are 0 for a new
   * picture.
   */
  uploadOrderAttachment(path: string, orderNumber: number | string, name: string, id = 0, pictureId = 0) {
    type Reply = ReplyWith<OrderPicture & { SuccessMessage: string }, 'a'>;
    // The shared headers carry `id`, and `PictureId` is added for pictures only. A call without
    // the last two arguments sends `Id: 0` and `PictureId: 0`, which means a new picture.
    const headers = { ...this.attachmentHeaders(orderNumber, name, id), PictureId: pictureId };
    // The type is fixed and isn't derived from `name`, so `path` should lead to a JPEG picture.
    const file = { path, name, type: 'image/jpeg', key: 'image', headers };
    return this.files.upload<Reply>('ServiceOrders', 'UploadOrderAttachment', file);
  }

  /**
   * Uploads a video for the service cart. To replace a video, pass its `id` and `url`. For a new video, they are 0 and
   * empty. `thumbnail` is a picture of the video as a "data:" URL.
   */
  uploadOrderVideosAttachment(
    path: string,
    orderNumber: number | string,
    name: string,
    id: number,
    url: string,
    thumbnail: string,
  ) {
    type Reply = ReplyWith<OrderVideo & { SuccessMessage: string }, 'a'>;
    // A video to be replaced is named by `Id` and `FileUrl`, where a picture has `Id` and
    // `PictureId`. The thumbnail travels as a header too, so one request carries both the video
    // and its picture.
    const headers = { ...this.attachmentHeaders(orderNumber, name, id), FileUrl: url, videoThumbnail: thumbnail };
    const file = { path, name, type: 'video', key: 'video', headers };
    return this.files.upload<Reply>('ServiceOrders', 'UploadOrderVideoAttachment', file);
  }

  /**
   * Both uploads start from these headers, so a change here affects pictures and videos alike. The
   * spelling of the names is part of the agreement with the server.
   */
  private attachmentHeaders(orderNumber: number | string, fileName: string, id: number) {
    return { CustomerId: this.values.customerId, tempParentOrderNo: orderNumber, fileName, Id: id };
  }

  // ---- the provider's dashboard

  GetVendorDashBoardData() {
    return this.get<ReplyWith<ProviderDashboard, 'a'>>('VendorDashboard', 'GetVendorDashBoardData', {
      customerId: this.getCustomerId(),
    });
  }

  /**
   * Sends the wanted state itself and doesn't toggle the current one, so repeating a call asks for
   * the same state again.
   */
  UpdateServiceAvailableStatus(isAvailable: boolean) {
    return this.get<ReplyWith<unknown, 'a'>>('VendorDashboard', 'UpdateServiceAvailableStatus', {
      customerId: this.getCustomerId(),
      isAvailable,
    });
  }
}
