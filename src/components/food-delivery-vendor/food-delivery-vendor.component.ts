/*
 * Shows one vendor as a card and lets the customer bookmark it. A click on the bookmark either
 * sends a guest to sign in or flips the flag on the vendor's record straight away and then asks
 * the server. If the server refuses or the request fails, the flag is put back and a message
 * appears. The computed label and picture follow the vendor that is handed in.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import type { Partner } from '../../records/storefront.ts';
import { EventsService } from '../../services/events.service.ts';
import { OrderService } from '../../services/order.service.ts';
import { AppConstant } from '../../utility/app-constant.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { ShopTypeEnum, VendorSubType } from '../../utility/enums.ts';
import { isAnswered } from '../../utility/failures.ts';
import { live } from '../../utility/record.ts';
import { ButtonSpinnerComponent } from '../button-spinner/button-spinner.component.ts';
import { LabelnamePipe } from '../pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../pipes/title-case.pipe.ts';
import { roundTime, turn } from './turns.ts';

/**
 * Text keys by kind of shop. A kind that isn't listed gives undefined, so the card has no label
 * for it.
 */
const shopTypeNames: Partial<Record<number, string>> = {
  [ShopTypeEnum.Restaurant]: 'food.delivery.restaurants',
  [ShopTypeEnum.Supermarket]: 'food.delivery.supermarketgrocery',
  [ShopTypeEnum.Pharmacy]: 'food.delivery.pharmacy',
  [ShopTypeEnum.FlowersGifts]: 'food.delivery.flowers',
  [ShopTypeEnum.Electronics]: 'food.delivery.electronics',
  [ShopTypeEnum.Services]: 'food.delivery.services',
};

/**
 * A vendor in a list. A click on it is the page's own, to open the vendor or not; the bookmark is the card's, which
 * changes the record that it is handed. Lists hold hundreds of these, so its template has plain elements only.
 */
@Component({
  selector: 'app-food-delivery-vendor-component',
  templateUrl: './food-delivery-vendor.component.html',
  styleUrl: './food-delivery-vendor.component.css',
  imports: [ButtonSpinnerComponent, LabelnamePipe, TitleCasePipe],
})
export class FoodDeliveryVendorComponent {
  readonly vendorItems = input.required({ transform: (vendor: Partner) => live(vendor, 'IsFavourite') });
  /** Goes to the sign-in page with a guest who bookmarks. */
  readonly pageName = input('');
  /** Distance and preparation time; otherwise the kind of shop. */
  readonly showDistance = input(true);

  private readonly bookmarking = new Busy();
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly orderService = inject(OrderService);
  private readonly values = inject(AppVariables);

  /**
   * Templates reach only members of their class, so the enum is passed on here.
   */
  protected readonly SubType = VendorSubType;
  protected readonly isAddFavLoader = this.bookmarking.on;
  protected readonly shopType = computed(() => shopTypeNames[this.vendorItems().ShopTypeId]);
  /**
   * The server's default image is swapped for the app's own picture. A missing address stays
   * missing.
   */
  protected readonly picture = computed(() => {
    const { ProfilePictureUrl: address } = this.vendorItems();
    return address?.includes('default-image.png') ? AppConstant.defaultProfilePic : address;
  });
  protected readonly turn = turn;
  protected readonly round = (offers: number) => `${roundTime(offers)}ms`;

  /**
   * Without stopping the event, the click would also reach the card's own click handler on the
   * page and could open the vendor.
   */
  protected addBookmark(event: Event): void {
    event.stopPropagation();
    if (this.values.isLogin) void this.bookmarking.run(() => this.flipBookmark());
    else void this.navigation.navigateForward('sign-in', { state: { pageName: this.pageName() } });
  }

  /** At once, and back when the server doesn't follow. */
  private async flipBookmark(): Promise<void> {
    const { common } = this;
    // Held for the whole request, so that an undo reaches the same record even if the card has
    // been given another vendor meanwhile.
    const vendor = this.vendorItems();
    // `Status` is the wanted state, fixed before the record changes. Reading the flag again later
    // would give the new value.
    const request = { CustomerId: this.values.customerId, VendorId: vendor.Id, Status: !vendor.IsFavourite };
    // Goes back to the opposite of what was asked for, so a flag that was undefined before ends as
    // false.
    const undo = (reason: string) => {
      vendor.IsFavourite = !request.Status;
      common.showErrorToast(reason);
    };
    const text = (name: string) => common.getLanguageResoureString(`food.delivery.${name}`);
    // Set before the request, so the bookmark changes without waiting for the reply.
    vendor.IsFavourite = request.Status;
    try {
      const { e } = await firstValueFrom(this.orderService.foodDeliveryVendorAddBookmark(request));
      // A reply can arrive and still be a refusal; its `e` then holds the reason to show.
      if (e) return undo(e);
      common.showSuccessToast(
        text(request.Status ? 'successfullyAddItemInBookmark' : 'successfullyToRemoveItemInBookmark'),
      );
      // Sent only after the server has accepted a removal, so listeners don't drop a vendor that
      // is still bookmarked.
      if (!request.Status) this.events.removerFromfavouriteSend(request);
    } catch (failure) {
      // A failure that `isAnswered` recognises passes no text of its own; the others get the
      // bookmark message.
      undo(isAnswered(failure) ? '' : text('ErrorToAddItemInBookmark'));
    }
  }
}
