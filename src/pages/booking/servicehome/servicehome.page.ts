/*
 * Shows the start page for booking services: promotions, categories, services and providers
 * nearby. Each entry, location event or newly chosen address leads to `getLanguageResource`, which
 * loads the rows and then looks for the customer's place. A known place starts the search for
 * providers at once; otherwise the position is detected first. Two signals, `isLocationEnabled`
 * and `isLocationFetched`, record how far that has come.
 */
import { Component, Injector, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { cartOutline, chevronDown, heartOutline, location, menuOutline, search } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { TileShelfComponent } from '../../../components/widgets/tiles/tile-shelf.component.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { BannerSlidesComponent } from '../../../components/widgets/slides/banner-slides.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { FoundProviders, ServiceCategory, ServiceProvider } from '../../../records/booking.ts';
import { EventsService } from '../../../services/events.service.ts';
import { DevicePermissions } from '../../../services/device-permissions.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { ServiceBookingService } from '../../../services/server/service-booking.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { HomeRows } from '../../../utility/lists/home-rows.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';
import { HAS_TAB_BAR } from '../../../utility/pages/tab-bar.ts';
import { HeartComponent } from '../heart.component.ts';
import { ProviderCardsComponent } from '../provider-cards.component.ts';
import { homeSearch, withFreshPicture } from '../provider-search.ts';
import { ServicePages } from '../service-pages.ts';
import { servicePlaceReader } from '../service-place.ts';
import { ServiceWishlist } from '../service-wishlist.ts';

addIcons({ cartOutline, chevronDown, heartOutline, location, menuOutline, search });

/**
 * How long a browser may take to find the position before the providers are loaded without it.
 */
const positionTimeoutMs = 4000;

@Component({
  selector: 'app-service-booking-home',
  templateUrl: './servicehome.page.html',
  imports: [
    HeartComponent,
    IONIC,
    TileShelfComponent,
    BannerSlidesComponent,
    ProviderCardsComponent,
    SHARED,
    ShelfHeadComponent,
  ],
})
export class ServiceBookingHomePage {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly isInFront = inFront();
  private readonly orderService = inject(OrderService);
  private readonly permissions = inject(DevicePermissions);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly readServicePlace = servicePlaceReader();
  private readonly serviceBookingService = inject(ServiceBookingService);
  protected readonly drawer = inject(Drawer);
  protected readonly pages = inject(ServicePages);
  protected readonly values = inject(AppVariables);
  protected readonly wishlist = inject(ServiceWishlist);

  private readonly isOnDevice = isOnDevice();
  protected readonly hasTabBar = inject(HAS_TAB_BAR);
  /** The name of the customer's place, or a label key such as "location.currentlocation.fetch". */
  protected readonly userCurrentLocationName = signal('');
  /**
   * False only after the position was refused. A new attempt sets it back to true.
   */
  protected readonly isLocationEnabled = signal(true);
  /**
   * Once true, it stays true, so a later detection doesn't hide content that is already shown.
   */
  protected readonly isLocationFetched = signal(false);

  /**
   * `add` returns the handle of a row, and `load` gets these handles. A new row must be passed to
   * `load` as well.
   */
  protected readonly rows = new HomeRows();
  protected readonly promotionAddList = this.rows.add(() =>
    this.orderService.getSercviceHomePromotionalAdvertisement(),
  );
  protected readonly serviceHomeCategories = this.rows.add(() => this.orderService.getSercviceHomeCategory());
  protected readonly serviceHomeServices = this.rows.add(() =>
    this.orderService.getSercviceHomeServices(0, 1, this.values.recordPerPageCount),
  );
  /**
   * The reply is an object, from which `read` takes the providers. The loader ignores the list's
   * offset, because the search depends only on place and page size. Loading starts with
   * `restart()`, after the place has been looked up or the timer has run out.
   */
  protected readonly nearByVendorList = new PagedList<ServiceProvider, FoundProviders>(() => this.getNearByVendor(), {
    read: ({ Partners }) => Partners.map(withFreshPicture),
    onFailure: (failure) => this.common.showRefusal(failure),
  });
  protected readonly getPictureUrl = ({ PictureThumbnailUrl }: ServiceCategory) => PictureThumbnailUrl;

  constructor() {
    inject(EventsService)
      .getlocationEventObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.getLanguageResource());
  }

  ionViewWillEnter(): void {
    // Ionic can keep the page alive while others are open, so the constructor isn't enough to
    // refresh the content on each return.
    this.getLanguageResource();
  }

  /** Loads the content of the page. */
  protected getLanguageResource(): void {
    this.values.noRecordText = this.common.getLanguageResoureString('app.common.norecord');
    void this.rows.load(this.promotionAddList, this.serviceHomeCategories, this.serviceHomeServices);
    const place = this.place.current();
    // `||` also skips empty texts: with an empty `Tag`, the name comes from `Address1`. `??` would
    // stop at the empty one.
    if (place) this.showProvidersNear(place.Tag || place.Address1 || place.DisplayAddress || '');
    else void this.fetchLocation();
  }

  /**
   * Both ways to a place end here, the known one and the detected one. The place itself isn't
   * passed, only its name, since the search reads the coordinates on its own.
   */
  private showProvidersNear(placeName: string): void {
    this.isLocationEnabled.set(true);
    this.isLocationFetched.set(true);
    this.userCurrentLocationName.set(toTagLabel(placeName));
    void this.nearByVendorList.restart();
  }

  private getNearByVendor(): Promise<FoundProviders | undefined> {
    // The place is read when the request is made, so a restart after a change searches around the
    // new place. Without any place, this is the centre of the operator's city.
    const search = homeSearch(this.readServicePlace(), this.values.recordPerPageCount);
    return this.common.ask(this.serviceBookingService.getNearByVendor(search), 'r');
  }

  /**
   * Finds out where the customer is, and loads the providers near that place. If the phone doesn't share its position,
   * the page shows a button to allow that, instead of its usual content.
   */
  private async fetchLocation(): Promise<void> {
    // Takes back an earlier refusal, so the usual content can appear while the position is sought
    // again.
    this.isLocationEnabled.set(true);
    // A browser shows the page's content at once, a phone only after the search for its position.
    this.isLocationFetched.update((isFetched) => isFetched || !this.isOnDevice);
    this.userCurrentLocationName.set('location.currentlocation.fetch');
    // Some customers don't answer when the browser asks for permission. They see the providers around the city's centre.
    const fallbackTimer = setTimeout(() => {
      // Does nothing on a phone, nor if the providers have already been loaded once. The timer
      // starts before the detection code is fetched, so that download counts towards the 4
      // seconds.
      if (!this.isOnDevice && this.nearByVendorList.isFirstLoad()) void this.nearByVendorList.restart();
    }, positionTimeoutMs);
    const { detectPlace } = await loadInBackground(() => import('../../../services/place/place-detection.ts'));
    const { isRefused, texts, place } = await detectPlace(this.injector, (service) => service.getUserCurrentLocation());
    // Without this, a detection that ends after 3 seconds could be followed by a second, needless
    // restart one second later.
    clearTimeout(fallbackTimer);
    if (this.place.current()) return; // the customer has chosen a place during the detection
    // Stores the same object in the shared values and in `DeliveryPlace`, before the search for
    // providers starts below.
    if (place) this.place.keepLastPlace((this.values.userLocation = place));
    // After a refusal no providers are requested here. If the position is merely unknown, the list
    // is still loaded, under the name from `texts`.
    if (isRefused) this.isLocationEnabled.set(false);
    else this.showProvidersNear(place?.DisplayAddress ?? texts.name);
  }

  protected async turnOnLocation(): Promise<void> {
    await this.fetchLocation();
    // The explanation appears only if the position was refused again, and not if the customer has
    // left the page while waiting.
    if (!this.isLocationEnabled() && this.isInFront()) void this.permissions.explainRefusal('position');
  }

  protected async locatePlace(): Promise<void> {
    // If the customer closes the popup without a choice, nothing is reloaded. Otherwise the whole
    // content is, including the rows.
    if (await this.popups.chooseAddress()) this.getLanguageResource();
  }
}
