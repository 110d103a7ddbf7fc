import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output, resource, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import {
  bookmark,
  bookmarkOutline,
  chevronDown,
  chevronUp,
  documentTextOutline,
  informationCircle,
  navigate,
  pricetag,
  shieldCheckmark,
  shieldOutline,
  star,
  timeOutline,
  timerOutline,
} from 'ionicons/icons';
import { defaultProfilePic } from '../../../common/app-constant.ts';
import { VendorSubType } from '../../../common/enums.ts';
import { money, withAmount } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { SlidesComponent } from '../../../components/widgets/slides/slides.component.ts';
import { showDirections } from '../../../platform/directions.ts';
import type { VendorViewDetails } from '../../../records/vendor.ts';
import { FavouritesService } from '../../../services/hearts/favourites.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { makeReactive } from '../../../utility/reactive-record.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { formatMoment } from '../../../utility/texts/format-moment.ts';

addIcons({
  bookmark,
  bookmarkOutline,
  chevronDown,
  chevronUp,
  documentTextOutline,
  informationCircle,
  navigate,
  pricetag,
  shieldCheckmark,
  shieldOutline,
  star,
  timeOutline,
  timerOutline,
});

/**
 * Formats "21:30:00" as "09:30 PM". The time isn't converted: fields like `OpenTimeUtc` contain the vendor's local
 * time, in spite of their name.
 */
function formatTimeOfDay(text: string, language: string): string {
  const [hours, minutes, seconds] = text.split(':').map(Number);
  return formatMoment(new Date(Date.UTC(2000, 0, 1, hours, minutes, seconds)), 'hh:mm a', language);
}

@Component({
  selector: 'app-vendor-about',
  templateUrl: './vendor-about.component.html',
  styleUrl: './vendor-about.component.css',
  imports: [IONIC, NgTemplateOutlet, SHARED, SlidesComponent],
})
export class VendorAboutComponent {
  readonly vendorId = input.required<number>();
  readonly vendorDetails = input<VendorViewDetails>();
  /** Any price of the menu, from which the currency is taken. */
  readonly price = input<string>();
  /** The reason why the details could not be loaded; empty if there was no failure. */
  readonly failure = input('');
  readonly retry = output();

  private readonly common = inject(CommonUtility);
  private readonly favourites = inject(FavouritesService);
  private readonly labels = inject(AppLanguageValues);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  private readonly showRefusal = (failure: unknown) => this.common.showRefusal(failure);
  private readonly photos = resource({
    params: () => this.vendorId(),
    loader: ({ params }) =>
      this.common.ask(this.vendorService.getFoodDeliveryVendorPhotos(params), 'r').catch(this.showRefusal),
  });
  protected readonly isPhotosLoaded = computed(() => !this.photos.isLoading());
  protected readonly vendorPhotoList = computed(() => this.photos.value() || []);
  protected readonly profilePictureUrl = computed(() => {
    const url = this.vendorDetails()?.ProfilePictureUrl;
    return !url || url.includes('default-image.png') ? defaultProfilePic : url;
  });

  private readonly ratedVendorId = computed(() => this.vendorDetails()?.PartnerId);
  private readonly rating = resource({
    params: () => this.ratedVendorId(),
    loader: ({ params }) =>
      this.common.ask(this.vendorService.getFoodDeliveryVendorDetailsReviews(params), 'r').catch(this.showRefusal),
  });
  /** Empty until the rating is loaded. */
  protected readonly averageRating = computed(() => {
    const rating = this.rating.value();
    return rating === undefined ? '' : Number(rating).toFixed(1); // some servers send it as a text
  });
  protected readonly isRatingLoading = this.rating.isLoading;

  protected readonly isPureVeg = computed(() => this.vendorDetails()?.VendorSubTypeId === VendorSubType.Veg);
  protected readonly Expanded = signal(false);
  /** The opening hours, followed by the delivery times if the customer has expanded the list. */
  protected readonly openingAndDeliveryTimes = computed(() => {
    const { VendorSchedule = [], VendorSchedulesSlots } = this.vendorDetails() ?? {};
    const slots = (this.Expanded() && VendorSchedulesSlots) || [];
    const { tag } = this.labels;
    return [
      ...VendorSchedule.map((day) => ({ from: day.OpenTimeUtc, to: day.CloseTimeUtc, isSlot: false })),
      ...slots.map((slot) => ({ from: slot.StartTimeUtcString, to: slot.EndTimeUtcString, isSlot: true })),
    ].map(({ from, isSlot, to }) => ({ from: formatTimeOfDay(from, tag), to: formatTimeOfDay(to, tag), isSlot }));
  });
  protected readonly canShowDirections = computed(() => {
    const { Latitude, Longitude, VendorSettings } = this.vendorDetails() ?? {};
    return !!VendorSettings?.AllowCustomersToViewLocationInMap && !!Number(Latitude) && !!Number(Longitude);
  });
  protected readonly minimumOrderText = computed(() => {
    const value = this.vendorDetails()?.MinimumOrderValue ?? 0;
    const note = this.common.getLanguageResoureString('shoppingcart.minimumordervalue.error.message');
    return value > 0 ? withAmount(note, money(value, this.price() || this.values.currencySymbol)) : '';
  });
  protected readonly description = computed(() => {
    const text = this.vendorDetails()?.Description;
    return text === '-' ? undefined : text;
  });

  protected readonly isDescriptionOpen = signal(false);

  /** Whether the vendor is a favourite, as a record that `toggleVendor()` can change. */
  protected readonly bookmark = computed(() =>
    makeReactive({ IsFavourite: !!this.vendorDetails()?.IsFavourite }, 'IsFavourite'),
  );
  private readonly bookmarking = new Busy();

  protected addBookmark(vendorId: number): void {
    void this.bookmarking.run(async () => {
      const { common, favourites } = this;
      const isDone = await favourites.toggleVendor(this.bookmark(), vendorId, 'food-delivery-vendor-details');
      if (isDone) common.FavouriteRefresh.next(true);
    });
  }

  protected openNavigator({ Latitude, Longitude }: VendorViewDetails): void {
    const place = this.values.isLogin ? this.place.address() : this.place.lastPlace();
    const from = place && {
      at: { latitude: place.Latitude, longitude: place.Longitude },
      address: place.FullAddress ?? undefined,
    };
    const to = { latitude: Number(Latitude), longitude: Number(Longitude) };
    showDirections({ from, to }).catch((failure: unknown) => this.common.showFailure(failure));
  }

  protected previewImage(url: string): void {
    void this.popups.showPhoto(url);
  }

  protected viewReviews(vendorId: number): void {
    const state = { vendorID: JSON.stringify(vendorId) };
    void this.navigation.navigateForward('/food-delivery-vendor-details-reviews', { state });
  }
}
