/*
 * Loads a shipment by the id in the navigation state and derives what the template shows from the
 * reply. The id is the parameter of `loading`, so another id starts another request, and
 * `shipment` and `trackingNumber` follow its result. Without an id, the page redirects to the
 * order list.
 */
import { Component, computed, inject, resource } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { GoodsAddressComponent } from '../goods-address.component.ts';
import { ParcelDatePipe } from '../parcel-date.pipe.ts';

/** Shows one parcel of a shop order: its address, status and content. */
@Component({
  selector: 'app-shipments',
  templateUrl: './shipments.page.html',
  imports: [IONIC, SHARED, GoodsAddressComponent, ParcelDatePipe],
})
export class ShipmentsPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);

  /** Despite its name, `productId` is the id of the shipment. */
  private readonly state = navigationState<{ productId?: string }>();
  protected readonly loading = resource({
    // While this is undefined, the resource stays idle and the loader isn't called.
    params: () => this.state()?.productId,
    loader: ({ params }) => this.common.require(this.appApiService.getShipmentDetails(params), 'r'),
  });
  /**
   * Reading `value()` of a failed resource throws, so `hasValue()` has to be asked first.
   */
  protected readonly shipment = computed(() => (this.loading.hasValue() ? this.loading.value() : undefined));
  /**
   * The number is taken from the entry with the same id in the order's list of shipments, and is
   * undefined if there is none. Read this only once `shipment` is set, or the destructuring
   * throws.
   */
  protected readonly trackingNumber = computed(() => {
    const { Id, Order } = this.shipment()!;
    return Order?.Shipments.find((parcel) => parcel.Id === Id)?.TrackingNumber;
  });

  constructor() {
    redirectIfMissing(() => this.state()?.productId, '/order-list');
  }
}
