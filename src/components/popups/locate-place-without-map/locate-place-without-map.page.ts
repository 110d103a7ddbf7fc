/*
 * Offers several ways to a place, which all end in `dismiss` with the result. A saved address is
 * kept in `DeliveryPlace` first, and a new one comes from a further popup. The current position
 * and search results are looked up under the shared `locating` state and pass through
 * `returnPlace`, which may remember them as recent. If a lookup or popup yields nothing, the page
 * stays open. `PageName` and the login state determine which of these uses applies.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { addOutline, arrowBack, arrowUp, locateOutline, searchCircleOutline, timeOutline } from 'ionicons/icons';
import { isOnDevice } from '../../../platform/device.ts';
import type { PlaceEntry } from '../../../platform/place-search.ts';
import type { CustomerAddress, UserLocation } from '../../../records/location.ts';
import { toTagLabel } from '../../../services/place/address-tag.ts';
import { CustomerPosition } from '../../../services/place/customer-position.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { PlaceFinder, choosePlaceSearch } from '../../../services/place/place-finder.ts';
import { createSavedAddressList } from '../../../services/place/saved-addresses.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';
import { PlaceResultsComponent } from '../../widgets/place-results/place-results.component.ts';
import { Popups } from '../popups.ts';

addIcons({ addOutline, arrowBack, arrowUp, locateOutline, searchCircleOutline, timeOutline });

/**
 * The second list adds "payment-info", where logged-in customers choose a delivery address but see
 * no title.
 */
const pageNamesWithTitle = ['Home', 'signin', 'FoodDeliveryVendorDetails'];
const pageNamesForDelivery = [...pageNamesWithTitle, 'payment-info'];

/**
 * Lets customers choose a saved address or add one. If the page was opened for a field of a form, customers search for
 * any place instead. The modal returns the address or place.
 */
@Component({
  selector: 'app-locate-place-without-map',
  templateUrl: './locate-place-without-map.page.html',
  styleUrl: './locate-place-without-map.page.css',
  imports: [IONIC, NgTemplateOutlet, PlaceResultsComponent, SHARED],
  providers: [CustomerPosition],
})
export class LocatePlaceWithoutMapPage implements OnInit {
  /** "Home", "signin", "FoodDeliveryVendorDetails" or "payment-info" for a delivery address, "Address" for a form. */
  readonly PageName = input('');

  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  /**
   * Provided by this component, so each page has its own instance, which is destroyed with the
   * page.
   */
  private readonly position = inject(CustomerPosition);
  private readonly values = inject(AppVariables);
  private readonly dismiss = pageCloser<CustomerAddress | UserLocation>();

  protected readonly tagLabel = ({ Tag }: CustomerAddress) => toTagLabel(Tag);
  /**
   * Read once when the page is created; the computed values below don't follow a later change of
   * the login state.
   */
  protected readonly isLogin = this.values.isLogin;
  /**
   * Inputs are set after construction, so everything that depends on `PageName` has to be computed
   * rather than read in an initializer.
   */
  protected readonly isForForm = computed(() => this.PageName() === 'Address');
  protected readonly choosesDeliveryAddress = computed(
    () => this.isLogin && pageNamesForDelivery.includes(this.PageName()),
  );
  /**
   * Guests get the title whatever the page name is.
   */
  protected readonly hasTitle = computed(() => !this.isLogin || pageNamesWithTitle.includes(this.PageName()));

  /**
   * Created here but first loaded in `ngOnInit`, and only for logged-in customers.
   */
  protected readonly addresses = createSavedAddressList();
  protected readonly recentPlaces = this.place.recentPlaces();
  /**
   * Shared by the position lookup and the search result lookup, so that one isn't started while
   * the other is running.
   */
  protected readonly locating = new Busy();
  protected readonly finder = new PlaceFinder(choosePlaceSearch(this.values.IsGoogleMapEnabled), 3);

  ngOnInit(): void {
    this.common.getDirectionToChangeClass();
    if (this.isLogin) void this.addresses.next();
  }

  // ---- saved addresses

  protected async setUserAddressLocation(address: CustomerAddress): Promise<void> {
    // Only an explicit false blocks the address. One without this information can be chosen.
    if (address.IsServiceable === false) return;
    // The address is kept before the modal closes, so this has been done when the caller
    // continues. The caller receives the version with `DisplayAddress`, while the unchanged one is
    // kept.
    this.place.keepAddress(address);
    await this.dismiss(withDisplayAddress(address));
  }

  protected async addAddress(): Promise<void> {
    const label = (key: string) => this.common.getLanguageResoureString(key);
    const mapOption = {
      text: label('FoodDelivery.Select.Location.Manually'),
      icon: 'search-circle-outline',
      data: 'map',
    };
    const positionOption = {
      text: label('FoodDelivery.Use.Current.Location'),
      icon: 'locate-outline',
      data: 'position',
    };
    // The current position is offered only on a device; elsewhere the map is the single option.
    const beginWith = await this.dialogs.choose(isOnDevice() ? [positionOption, mapOption] : [mapOption]);
    if (beginWith) await this.manageAddress(beginWith === 'map');
  }

  private async manageAddress(beginsWithMap: boolean): Promise<void> {
    const newAddress = await this.popups.addAddress({ PageName: 'LocationPage', Flag: beginsWithMap });
    // The popup can also answer with nothing or with true. Neither contains an address to return,
    // so the page stays open.
    if (newAddress && newAddress !== true) await this.dismiss(withDisplayAddress(newAddress));
  }

  // ---- places other than saved addresses

  protected selectRecentSearchAddress(place: UserLocation): void {
    // Closes directly instead of using `returnPlace`, because the place is already among the
    // recent ones.
    void this.dismiss(place);
  }

  protected getCurrentLocation(): Promise<void> {
    return this.locating.run(async () => {
      const place = await this.position.currentPlace();
      if (place) await this.returnPlace(place);
    });
  }

  protected selectPlaceFromSearchResult(entry: PlaceEntry): Promise<void> {
    this.finder.clear();
    return this.locating.run(async () => {
      // The search is chosen by the same setting as the one in `finder`, because the entry has to
      // be located by the kind of search that found it.
      const position = await choosePlaceSearch(this.values.IsGoogleMapEnabled).locate(entry);
      // Needs two steps: the entry gives a position, and the position gives the place. The second
      // is skipped if the first finds nothing.
      const place = position && (await this.position.findPlace(position));
      if (place) await this.returnPlace(place);
    });
  }

  private async returnPlace(place: UserLocation): Promise<void> {
    // Recent places are recorded only on a device, and before closing.
    if (isOnDevice()) this.place.addRecentPlace(place);
    await this.dismiss(place);
  }

  // ---- closing

  protected closeModel(): void {
    void this.dismiss();
  }

  protected async redirectToSignPage(): Promise<void> {
    // Waits until the modal has closed before the root page is replaced, so that it doesn't remain
    // above the sign-in page.
    await this.dismiss();
    await this.navigation.navigateRoot('sign-in');
  }
}

/** Adds `DisplayAddress`, the short name that the application shows for a chosen address. */
function withDisplayAddress<Place extends { Address1?: string | null; Address2?: string | null }>(place: Place): Place {
  // Takes the text before the first comma: "12 Hill Road, Floor 2" becomes "12 Hill Road".
  // `Address2` is used only if `Address1` is null or undefined.
  const DisplayAddress = (place.Address1 ?? place.Address2)?.split(',')[0];
  // Returns a copy, so the caller's object isn't changed; without any address line the same object
  // comes back.
  return DisplayAddress === undefined ? place : { ...place, DisplayAddress };
}
