import { Service, inject } from '@angular/core';
import type { BookmarkRequest, ProductOverview } from '../../records/storefront.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { EventsService } from '../events.service.ts';
import { CatalogueApi } from '../server/catalogue-api.ts';
import { Hearts } from './hearts.ts';

interface Markable {
  IsFavourite: boolean;
}

/** The customer's hearts on products and bookmarks on vendors. */
@Service()
export class FavouritesService {
  private readonly catalogue = inject(CatalogueApi);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly hearts = inject(Hearts);
  private readonly values = inject(AppVariables);

  toggle(product: ProductOverview): Promise<boolean> {
    const { Id: ProductId } = product;
    return this.flip(product, { ProductId }, (request) => this.catalogue.foodDeliveryProductAddFavourite(request));
  }

  /** False when the bookmark stays as it was. `pageName` goes to the sign-in page with a guest. */
  toggleVendor(vendor: Markable, VendorId: number, pageName: string): Promise<boolean> {
    const send = (request: BookmarkRequest) => this.catalogue.foodDeliveryVendorAddBookmark(request);
    return this.flip(vendor, { VendorId }, send, { pageName });
  }

  private flip(
    record: Markable,
    target: { ProductId: number } | { VendorId: number },
    send: (request: BookmarkRequest) => ReturnType<CatalogueApi['foodDeliveryProductAddFavourite']>,
    state?: object,
  ): Promise<boolean> {
    const { common } = this;
    return this.hearts.flip({
      of: JSON.stringify(target),
      isOn: record.IsFavourite,
      mark: (isOn) => (record.IsFavourite = isOn),
      send: async (Status) => {
        const request = { CustomerId: this.values.customerId, ...target, Status };
        await common.ask(send(request));
        const key = Status ? 'successfullyAddItemInBookmark' : 'successfullyToRemoveItemInBookmark';
        common.showSuccessToast(common.getLanguageResoureString(`food.delivery.${key}`));
        if (!Status) this.events.removerFromfavouriteSend(request);
      },
      failed: (failure) => common.showFailure(failure, { otherwise: 'food.delivery.ErrorToAddItemInBookmark' }),
      state,
    });
  }
}
