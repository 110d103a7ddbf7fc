/*
 * Finds out where to deliver in one of two ways, which both end in `openNextPage()`. With the
 * device's position, the page stores the place itself before it goes on. With the address popup,
 * it goes on only if the popup returns a truthy answer.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { locateOutline, locationOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { CustomerPosition } from '../../../services/place/customer-position.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { ThemeService } from '../../../services/start/theme.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { topOverlay } from '../../../utility/pages/overlays.ts';

addIcons({ locateOutline, locationOutline });

/** Asks where to deliver. The customer uses the device's position, or chooses a place on a map. */
@Component({
  selector: 'app-location-detection',
  templateUrl: './location-detection.page.html',
  imports: [IONIC, SHARED],
  providers: [CustomerPosition],
})
export class LocationDetectionPage {
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly deliveryPlace = inject(DeliveryPlace);
  private readonly popups = inject(Popups);
  private readonly position = inject(CustomerPosition);
  private readonly values = inject(AppVariables);
  private readonly state = navigationState<{ isSkippBtn?: boolean; fromSignInPageSkippBtn?: boolean }>();
  /**
   * Both flags must be set. A state with only `isSkippBtn: true` gives false, and so does a
   * missing state.
   */
  private readonly isSkippBtn = computed(() => !!this.state()?.fromSignInPageSkippBtn && !!this.state()?.isSkippBtn);

  protected readonly picture = inject(ThemeService).GetImage('location-detection');
  protected readonly locating = new Busy();

  protected getCurrentLocation(): Promise<void> {
    return this.locating.run(async () => {
      const place = await this.position.currentPlace('map.elsewhere');
      // While the position was detected, the customer may have opened the map to choose a place there.
      if (!place || topOverlay('ion-modal')) return;
      // Changes the place before it is stored below, because both calls get this same object. In a
      // browser, the place goes to the shared values instead and `Address2` stays as it is.
      if (isOnDevice()) place.Address2 = place.FullAddress;
      else this.values.userLocation = place;
      this.deliveryPlace.keepLastPlace(place);
      this.deliveryPlace.keepAddress(place);
      await this.openNextPage();
    });
  }

  protected async manageAddress(): Promise<void> {
    // Read before the popup opens, so the popup gets the value from the moment of the tap.
    const isSkippBtn = this.isSkippBtn();
    if (await this.popups.addAddress({ PageName: 'LocationPage', Flag: true, isSkippBtn })) await this.openNextPage();
  }

  private async openNextPage(): Promise<void> {
    // A missing length counts as 0. With 0 or 1 shop types there is nothing to choose, so the
    // customer goes straight to the initial screen; from 2 on, the choice opens.
    const canChooseShopType = (this.common.stored('shopTypeListLength') ?? 0) > 1;
    // `navigateRoot` makes the choice the new root of the navigation, and the state tells that
    // page to do without a back button.
    if (canChooseShopType) await this.navigation.navigateRoot('/select-top-category', { state: { backButton: false } });
    else this.common.redirectToInitialScreen();
  }
}
