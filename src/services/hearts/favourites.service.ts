/*
 * Switches the bookmark of a product or vendor on the server and in the caller's own record. Both
 * public methods go through `toggleHeart()`, which gives `Hearts` the callbacks; `Hearts` decides
 * whether a tap is sent, and sets `IsFavourite` before the request.
 */
import { Service, inject } from '@angular/core';
import type { BookmarkRequest, ProductOverview } from '../../records/storefront.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';
import { Hearts } from './hearts.ts';

interface FavouriteRecord {
  IsFavourite: boolean;
}

@Service()
export class FavouritesService {
  private readonly catalogue = inject(CatalogueApi);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly hearts = inject(Hearts);
  private readonly values = inject(AppVariables);

  /**
   * Resolves to false for guests, for a tap while the previous one is being sent, and after a
   * failure.
   */
  toggle(product: ProductOverview): Promise<boolean> {
    const { Id: ProductId } = product;
    return this.toggleHeart(product, { ProductId }, (request) =>
      this.catalogue.foodDeliveryProductAddFavourite(request),
    );
  }

  /**
   * Returns whether the bookmark was changed. `pageName` is the page that shows the vendor. Guests are sent to the
   * sign-in page, which gets this name.
   */
  toggleVendor(vendor: FavouriteRecord, VendorId: number, pageName: string): Promise<boolean> {
    const send = (request: BookmarkRequest) => this.catalogue.foodDeliveryVendorAddBookmark(request);
    return this.toggleHeart(vendor, { VendorId }, send, { pageName });
  }

  private toggleHeart(
    record: FavouriteRecord,
    target: { ProductId: number } | { VendorId: number },
    send: (request: BookmarkRequest) => ReturnType<CatalogueApi['foodDeliveryProductAddFavourite']>,
    state?: object,
  ): Promise<boolean> {
    const { common } = this;
    // The key includes the field name, so product 7 and vendor 7 don't block each other.
    return this.hearts.toggle({
      key: JSON.stringify(target),
      isOn: record.IsFavourite,
      setOn: (isOn) => (record.IsFavourite = isOn),
      // `Status` is the new state, not the old one. Errors must leave this callback: `Hearts`
      // restores `IsFavourite` only if it rejects.
      send: async (Status) => {
        const request = { CustomerId: this.values.customerId, ...target, Status };
        await common.ask(send(request));
        const key = Status ? 'successfullyAddItemInBookmark' : 'successfullyToRemoveItemInBookmark';
        common.showSuccessToast(common.getLanguageResoureString(`food.delivery.${key}`));
        // Runs only once the server has accepted the removal. The request tells listeners which
        // `ProductId` or `VendorId` is gone.
        if (!Status) this.events.removerFromfavouriteSend(request);
      },
      onFailure: (failure) => common.showFailure(failure, { fallbackLabel: 'food.delivery.ErrorToAddItemInBookmark' }),
      state,
    });
  }
}
