/*
 * Lists the customer's return requests and leads from there to the orders, a product or an
 * uploaded file. Most actions only navigate; opening a file first loads its content and then hands
 * it to the image page in the navigation state.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CustomerReturnRequest } from '../../../records/orders.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { ParcelDatePipe } from '../parcel-date.pipe.ts';

/**
 * `hasFile()` treats this id like a missing one.
 */
const noFileGuid = '00000000-0000-0000-0000-000000000000';

@Component({
  selector: 'app-customer-return-request',
  templateUrl: './customer-return-request.page.html',
  styleUrl: './customer-return-request.page.css',
  imports: [IONIC, ParcelDatePipe, SHARED],
})
export class CustomerReturnRequestPage {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly openingFile = new Busy();
  private readonly orderService = inject(OrderService);

  /**
   * The list gets a function instead of a finished request, so that a new request can be made for
   * each load.
   */
  protected readonly returnRequestReport = new PagedList(() =>
    this.common.askWithStatusCheck(this.orderService.getCustomerReturnRequest(), 'r'),
  );

  /** Loads the return requests at each visit, because the shop can accept or reject them at any time. */
  ionViewWillEnter(): void {
    void this.returnRequestReport.refresh();
  }

  protected hasFile({ UploadedFileGuid }: CustomerReturnRequest): boolean {
    return !!UploadedFileGuid && UploadedFileGuid !== noFileGuid;
  }

  protected showOrders(): void {
    void this.navigation.navigateForward('/order-list');
  }

  protected productDetails(id: number): void {
    // The id travels as JSON text in the navigation state: 12 becomes '12'.
    void this.navigation.navigateForward('/product-details', { state: { productId: JSON.stringify(id) } });
  }

  protected getOrderDetails(id: number): void {
    // Here the id becomes part of the address, as a matrix parameter: 7 gives
    // '/order-details;id=7'. This needs the array form.
    void this.navigation.navigateForward(['/order-details', { id }]);
  }

  protected downloadFile({ UploadedFileGuid }: CustomerReturnRequest): Promise<void> {
    return this.openingFile.run(async () => {
      const { common } = this;
      const loader = common.showLoading();
      try {
        const { r } = await common.ask(this.orderService.getCustomerReturnRequestUploadedFile(UploadedFileGuid));
        // An empty answer takes the same way as a failed request, but without a reason to show.
        if (!r) throw undefined;
        // The customer may have left the page or ended the loading meanwhile; then the image must
        // not open over what they do now.
        if (this.isInFront() && !loader.aborted)
          await this.navigation.navigateForward('/view-image', { state: { imageBase64: r } });
      } catch (failure) {
        // Once the customer has left, the failure is dropped silently.
        if (this.isInFront()) common.showFailure(failure);
      } finally {
        // Runs after success, failure and an early end alike, so the loading indicator can't stay
        // behind.
        common.hideLoading();
      }
    });
  }
}
