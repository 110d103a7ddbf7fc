/*
 * Switches the favourite mark of products and vendors, for signed-in customers; guests are sent to
 * the sign-in page instead. Both public methods end in `flip`, which changes the record first,
 * asks the server, and puts the old state back on failure. Callers hand in the record they
 * display, since it is changed in place.
 */
import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Observable } from 'rxjs';
import type { ApiReply } from '../records/envelope.ts';
import type { BookmarkRequest, ProductOverview } from '../records/storefront.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Attempt } from '../utility/messages.ts';
import { EventsService } from './events.service.ts';
import { CatalogueApi } from './catalogue-api.ts';

/**
 * The one field that `flip` changes, which lets products and vendors share it.
 */
interface Markable {
  IsFavourite: boolean;
}

/** The customer's hearts on products and bookmarks on vendors. */
@Service()
export class FavouritesService {
  private readonly attempt = new Attempt();
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly catalogue = inject(CatalogueApi);
  private readonly values = inject(AppVariables);
  /**
   * Ids of products whose request is under way. A second tap in that time is ignored; otherwise it
   * would read the already flipped mark and send the opposite request.
   */
  private readonly running = new Set<number>();

  async toggle(product: ProductOverview): Promise<void> {
    const { Id: ProductId } = product;
    if (!this.values.isLogin) return this.signIn({});
    if (this.running.has(ProductId)) return;
    this.running.add(ProductId);
    await this.attempt.run(() =>
      this.flip(product, { ProductId }, (request) => this.catalogue.foodDeliveryProductAddFavourite(request)),
    );
    // Frees the product for the next tap, after a failure too, because `flip` turns a failed
    // request into false instead of rejecting.
    this.running.delete(ProductId);
  }

  /** Flips the bookmark of a vendor; false when it stays. `pageName` goes to the sign-in page with a guest. */
  async toggleVendor(vendor: Markable, VendorId: number, pageName: string): Promise<boolean> {
    if (this.values.isLogin) {
      return this.flip(vendor, { VendorId }, (request) => this.catalogue.foodDeliveryVendorAddBookmark(request));
    }
    this.signIn({ pageName });
    return false;
  }

  private signIn(state: object): void {
    void this.navigation.navigateForward('sign-in', { state });
  }

  /** At once, and back when the server doesn't follow. */
  private async flip(
    record: Markable,
    target: { ProductId: number } | { VendorId: number },
    send: (request: BookmarkRequest) => Observable<ApiReply>,
  ): Promise<boolean> {
    const { common } = this;
    // `Status` is the wanted state and has to be worked out before the record changes. An unmarked
    // product gives true: the mark is set, and a failure puts back `!true`, which is false again.
    const request = { CustomerId: this.values.customerId, ...target, Status: !record.IsFavourite };
    const text = (name: string) => common.getLanguageResoureString(`food.delivery.${name}`);
    record.IsFavourite = request.Status;
    try {
      await common.ask(send(request));
      const key = request.Status ? 'successfullyAddItemInBookmark' : 'successfullyToRemoveItemInBookmark';
      common.showSuccessToast(text(key));
      // Only removals are announced, and only after the server has agreed.
      if (!request.Status) this.events.removerFromfavouriteSend(request);
      return true;
    } catch (failure) {
      common.showFailure(failure, { otherwise: 'food.delivery.ErrorToAddItemInBookmark' });
      record.IsFavourite = !request.Status;
      return false;
    }
  }
}
