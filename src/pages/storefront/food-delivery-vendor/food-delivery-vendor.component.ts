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
import { cycleMs, offerEasing } from './offer-animation.ts';

/**
 * Shows a vendor as a card in a list. The card itself handles taps on its bookmark; the page handles all other taps.
 * The template has no Ionic components, because they would make long lists slow.
 */
@Component({
  selector: 'app-food-delivery-vendor-component',
  templateUrl: './food-delivery-vendor.component.html',
  styleUrl: './food-delivery-vendor.component.css',
  imports: [ButtonSpinnerComponent, KilometresPipe, LabelnamePipe, TitleCasePipe],
})
export class FoodDeliveryVendorComponent {
  readonly vendorItems = input.required({ transform: (vendor: Partner) => makeReactive(vendor, 'IsFavourite') });
  /** The name of the page that shows the card, for example "food-delivery-home". */
  readonly pageName = input('');
  /** Whether to show the distance and the preparation time. Otherwise the shop type is shown. */
  readonly showDistance = input(true);

  private readonly bookmarking = new Busy();
  private readonly favourites = inject(FavouritesService);

  protected readonly SubType = VendorSubType;
  protected readonly isAddFavLoader = this.bookmarking.isRunning;
  protected readonly shopType = computed(() => shopTypeNames[this.vendorItems().ShopTypeId]);
  protected readonly rating = computed(() => Number(this.vendorItems().AverageRating) || 0);
  protected readonly pictureUrl = computed(() => {
    const { ProfilePictureUrl: url } = this.vendorItems();
    return url?.includes('default-image.png') ? defaultProfilePic : url;
  });
  protected readonly offerEasing = offerEasing;
  protected readonly animationDuration = (offerCount: number) => `${cycleMs(offerCount)}ms`;

  protected addBookmark(event: Event): void {
    event.stopPropagation();
    const vendor = this.vendorItems();
    void this.bookmarking.run(() => this.favourites.toggleVendor(vendor, vendor.Id, this.pageName()));
  }
}
