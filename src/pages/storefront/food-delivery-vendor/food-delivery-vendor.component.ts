import { Component, computed, inject, input } from '@angular/core';
import { defaultProfilePic } from '../../../common/app-constant.ts';
import { VendorSubType } from '../../../common/enums.ts';
import { KilometresPipe } from '../../../components/pipes/kilometres.pipe.ts';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../../components/pipes/title-case.pipe.ts';
import { ButtonSpinnerComponent } from '../../../components/widgets/button-spinner/button-spinner.component.ts';
import type { Partner } from '../../../records/storefront.ts';
import { FavouritesService } from '../../../services/hearts/favourites.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';
import { shopTypeNames } from '../../../utility/texts/shop-type-names.ts';
import { roundTime, turn } from './turns.ts';

/**
 * A vendor in a list. A click on it is the page's own, to open the vendor or not; the bookmark is the card's, which
 * changes the record that it is handed. Lists hold hundreds of these, so its template has plain elements only.
 */
@Component({
  selector: 'app-food-delivery-vendor-component',
  templateUrl: './food-delivery-vendor.component.html',
  styleUrl: './food-delivery-vendor.component.css',
  imports: [ButtonSpinnerComponent, KilometresPipe, LabelnamePipe, TitleCasePipe],
})
export class FoodDeliveryVendorComponent {
  readonly vendorItems = input.required({ transform: (vendor: Partner) => makeReactive(vendor, 'IsFavourite') });
  /** Goes to the sign-in page with a guest who bookmarks. */
  readonly pageName = input('');
  /** Distance and preparation time; otherwise the kind of shop. */
  readonly showDistance = input(true);

  private readonly bookmarking = new Busy();
  private readonly favourites = inject(FavouritesService);

  protected readonly SubType = VendorSubType;
  protected readonly isAddFavLoader = this.bookmarking.isRunning;
  protected readonly shopType = computed(() => shopTypeNames[this.vendorItems().ShopTypeId]);
  protected readonly rating = computed(() => Number(this.vendorItems().AverageRating) || 0);
  protected readonly picture = computed(() => {
    const { ProfilePictureUrl: address } = this.vendorItems();
    return address?.includes('default-image.png') ? defaultProfilePic : address;
  });
  protected readonly turn = turn;
  protected readonly round = (offers: number) => `${roundTime(offers)}ms`;

  protected addBookmark(event: Event): void {
    event.stopPropagation();
    const vendor = this.vendorItems();
    void this.bookmarking.run(() => this.favourites.toggleVendor(vendor, vendor.Id, this.pageName()));
  }
}
