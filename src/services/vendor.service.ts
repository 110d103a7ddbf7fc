import { Service } from '@angular/core';
import type {
  CatalogueService,
  ProviderDashboard,
  ServiceAddition,
  ServiceBookingResult,
  ServiceCartOverview,
  ServiceCriteria,
} from '../records/booking.ts';
import type { ReplyWith, TextReply } from '../records/envelope.ts';
import type { VendorPhoto, VendorProductMenuCategory, VendorReview, VendorViewDetails } from '../records/vendor.ts';
import { Action, ApiService, Controller } from './api-service.ts';

/** One vendor of food; the cart of services, and the board of those who provide them. */
@Service()
export class VendorService extends ApiService {
  getFoodDeliveryVendorDetails(vendorId: number) {
    return this.post<ReplyWith<VendorViewDetails>>(Controller.FoodDeliveryDetails, Action.GetVendorViewDetails, {
      a: this.json(vendorId),
      c: this.json(this.values.customerId),
      l: this.languageId,
      b: this.json(this.getSelectedAddressId()),
    });
  }

  getFoodDeliveryVendorPhotos(vendorId: number) {
    return this.post<ReplyWith<VendorPhoto[]>>(Controller.FoodDeliveryDetails, Action.GetVendorPhotoes, {
      a: this.json(vendorId),
    });
  }

  /** The average rating stands in `r`, the reviews in `l`. */
  getFoodDeliveryVendorDetailsReviews(vendorId: number) {
    return this.post<ReplyWith<number> & ReplyWith<VendorReview[], 'l'>>(
      Controller.FoodDeliveryDetails,
      Action.GetVendorReviewsDetails,
      { a: this.json(vendorId), l: this.languageId },
    );
  }

  getFoodDeliveryVendorMenuCategoriesAndProductsOptimized(vendorId: number, pageIndex: number, rowCount: number) {
    return this.post<ReplyWith<VendorProductMenuCategory, 'l'>>(
      Controller.FoodDeliveryDetails,
      Action.GetMenuCategoriesAndProductsSP,
      {
        a: this.json(vendorId),
        s: this.json(this.values.customerId),
        l: this.languageId,
        pi: pageIndex,
        rc: rowCount,
      },
    );
  }

  // ---- service cart

  getCustomerCartOverView() {
    return this.post<ReplyWith<ServiceCartOverview, 'a'>>(Controller.ServiceOrders, Action.CustomerCartOverView, true);
  }

  partnerServicesForSelectedCriteria(criteria: ServiceCriteria) {
    type Reply = ReplyWith<{ Services: (CatalogueService & { ServiceId: number })[] }, 'l'>;
    return this.post<Reply>(Controller.VendorCatalogService, Action.AdditionalServicesOfVendor, {
      a: this.json(criteria),
    });
  }

  addServicesIntoCart(addition: ServiceAddition) {
    return this.post<ReplyWith<unknown, 'a'>>(Controller.ServiceOrders, Action.AddServicesIntoCart, {
      a: this.json(addition),
    });
  }

  deleteOrderAttachmentImage(attachmentId: number) {
    return this.post<TextReply<'a'>>(Controller.ServiceOrders, Action.DeleteOrderAttachmentImage, {
      a: this.text(attachmentId),
    });
  }

  proceedToPlaceOrder(information: string, paymentMethod: string, walletPassword?: string) {
    return this.post<ReplyWith<ServiceBookingResult, 'a'>>(Controller.ServiceOrders, Action.ProceedServiceBooking, {
      a: this.json(information),
      s: this.json(paymentMethod),
      i: this.text(walletPassword),
    });
  }

  clearServiceBookingCart() {
    return this.post(Controller.ServiceOrders, Action.ClearServiceBookingCart, true);
  }

  // ---- the provider's board

  GetVendorDashBoardData() {
    return this.get<ReplyWith<ProviderDashboard, 'a'>>(Controller.VendorDashboard, Action.GetVendorDashBoardData, {
      customerId: this.getCustomerId(),
    });
  }

  UpdateServiceAvailableStatus(isAvailable: boolean) {
    return this.get<ReplyWith<unknown, 'a'>>(Controller.VendorDashboard, Action.UpdateServiceAvailableStatus, {
      customerId: this.getCustomerId(),
      isAvailable,
    });
  }
}
