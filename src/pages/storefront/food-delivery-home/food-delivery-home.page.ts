import {
  Component,
  DestroyRef,
  Injector,
  PendingTasks,
  computed,
  effect,
  inject,
  signal,
  untracked,
  type OnInit,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../../components/pipes/title-case.pipe.ts';
import { FirstPopups } from '../../../components/popups/first-popups.ts';
import { IconComponent } from '../../../components/widgets/icon/icon.component.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { EventsService } from '../../../services/events.service.ts';
import { DeliveryPlace, newPlaceDetector } from '../../../services/place/delivery-place.service.ts';
import { chosenPlaceTexts, storedPlaceTexts, type PlaceTexts } from '../../../services/place/place-line.ts';
import { ShellApi } from '../../../services/server/shell-api.ts';
import { MemberMenu } from '../../../services/start/member-menu.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';
import { HAS_TAB_BAR } from '../../../utility/pages/tab-bar.ts';
import { StorefrontPages } from '../storefront-pages.ts';
import { HomeSectionsComponent } from './home-sections.component.ts';
import { HomeSections } from './home-sections.ts';
import { NearByVendorsComponent } from './near-by-vendors.component.ts';
import { NearByVendors } from './near-by-vendors.ts';

const positionTimeoutMs = 4000;

@Component({
  selector: 'app-food-delivery-home',
  templateUrl: './food-delivery-home.page.html',
  styleUrl: './food-delivery-home.page.css',
  imports: [IconComponent, HomeSectionsComponent, IonContent, LabelnamePipe, NearByVendorsComponent, TitleCasePipe],
  providers: [HomeSections, NearByVendors],
})
export class FoodDeliveryHomePage implements OnInit {
  private readonly shellApi = inject(ShellApi);
  private readonly carts = inject(Carts);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly injector = inject(Injector);
  private readonly memberMenu = inject(MemberMenu);
  private readonly drawer = inject(Drawer);
  private readonly menu = inject(MenuController);
  private readonly navigation = inject(NavController);
  private readonly place = inject(DeliveryPlace);
  private readonly hasNewPlace = newPlaceDetector();
  private readonly popups = inject(FirstPopups);
  private readonly sections = inject(HomeSections);
  private readonly vendors = inject(NearByVendors);
  protected readonly values = inject(AppVariables);
  private readonly pages = inject(StorefrontPages);

  protected readonly isOnDevice = isOnDevice();
  protected readonly hasTabBar = inject(HAS_TAB_BAR);
  protected readonly cartToOpen = computed(() => this.carts.cartToOpen('food'));
  protected readonly canOrder = computed(() => this.common.placeOrderFromWebEnabled());
  readonly userCurrentLocationName = signal('');
  readonly userAddressName = signal('');
  protected readonly hasSeveralShopTypes = this.common.stored('shopTypeListLength')! > 1;
  protected readonly shopTypeName = signal('');
  private loadedShopTypeId?: number;

  constructor() {
    const { events, values } = this;
    values.isNearByVendorAvailable = false;
    this.delayOtherLoading();
    // "Try again" stands only below the vendors, so it loads the other rows, too.
    effect(() => this.vendors.nearByVendorList.isLoading() && untracked(() => this.sections.retry()));
    events
      .getlocationEventObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.getLanguageResource());
    events.reloadedNotificatiocount
      .pipe(takeUntilDestroyed())
      .subscribe((isChanged) => isChanged && this.getnotificationCount());
  }

  /**
   * Adds a pending task, which ends when the first vendors are loaded. The application waits for this task before it
   * loads what the first screen doesn't need.
   */
  private delayOtherLoading(): void {
    const finishTask = inject(PendingTasks).add();
    const { isFirstLoad, isLoading } = this.vendors.nearByVendorList;
    effect(() => isFirstLoad() || isLoading() || finishTask());
    inject(DestroyRef).onDestroy(finishTask);
  }

  ngOnInit(): void {
    if (this.pages.redirectIfNoShopType()) return;
    this.applyShopType();
    this.getLanguageResource();
    void this.memberMenu.getMemberMenu();
  }

  ionViewWillEnter(): void {
    const { common, values } = this;
    if (!common.stored('selectedTopCategory')) return;
    if (values.isLogin) {
      values.doNotShowUpdateAgain = common.stored('doNotShowAgainUpdate') === true;
      void common.checkAppUpdate();
      this.carts.refresh();
      void this.getnotificationCount();
    }
    values.selectedLanguageId = common.stored('selectedLanguageId') ?? 0;
    if (common.stored('selectedTopCategory')?.Id !== this.loadedShopTypeId) return this.reloadForShopType();
    const hasRemovedFilter = this.applyShopType();
    if (this.hasNewPlace()) this.getLanguageResource();
    else if (common.FavouriteRefresh.value) {
      common.FavouriteRefresh.next(false);
      this.refresh();
    } else if (hasRemovedFilter) void this.vendors.getNearByVendor();
  }

  /** Applies the stored shop type. Returns true if a filter was switched off because its button is now hidden. */
  private applyShopType(): boolean {
    const { common, values } = this;
    values.shopType = common.stored('selectedTopCategory') ?? values.shopType;
    this.shopTypeName.set(common.storedText('selectedTopCategoryName') ?? '');
    return this.vendors.setFilterItems();
  }

  /** Loads everything for the stored place and shop type. */
  protected getLanguageResource(): void {
    const { common } = this;
    this.loadedShopTypeId = this.values.shopType.Id;
    this.hasNewPlace();
    void this.menu.enable(true, 'main-content');
    void this.drawer.close();
    this.values.noRecordText = common.getLanguageResoureString('app.common.norecord');
    const place = this.storedPlace();
    const vendors = place && this.vendors.getNearByVendor();
    if (!place) this.vendors.nearByVendorList.clear();
    this.showPlace(place ?? { name: common.getLanguageResoureString('location.currentlocation.fetch'), address: '' });
    void this.sections.load(vendors);
    if (this.values.isLogin) void this.getCustomerInfo();
    if (!place) void this.fetchLocation();
  }

  /**
   * Loads everything again after the customer has added or removed a favourite on another page. The old content stays
   * until the new content arrives.
   */
  private refresh(): void {
    void this.sections.load();
    void this.vendors.refresh();
  }

  // ---- the delivery place

  /** The name and address of the place around which vendors are searched; undefined if no place is stored. */
  private storedPlace(): PlaceTexts | undefined {
    const place = this.place.current();
    return place && storedPlaceTexts(place);
  }

  private showPlace({ address, name }: PlaceTexts): void {
    this.userCurrentLocationName.set(name);
    this.userAddressName.set(address);
  }

  /**
   * Finds out where the customer is and loads the vendors there. If the position can't be found, it loads the vendors
   * around the centre of the operator's city.
   */
  async fetchLocation(): Promise<void> {
    // Don't wait too long for the position: some customers don't answer when the browser asks for permission.
    const fallbackTimer = setTimeout(() => {
      if (this.vendors.nearByVendorList.isFirstLoad()) void this.vendors.getNearByVendor();
    }, positionTimeoutMs);
    const { detectPlace } = await loadInBackground(() => import('../../../services/place/place-detection.ts'));
    const { texts, place } = await detectPlace(this.injector);
    clearTimeout(fallbackTimer);
    if (this.storedPlace()) return; // the customer has chosen a place during the detection
    if (place) this.place.keepLastPlace(place);
    this.hasNewPlace();
    this.showPlace(texts);
    void this.vendors.getNearByVendor();
  }

  async locatePlace(): Promise<void> {
    const place = await this.popups.chooseAddress();
    if (!place) return;
    if (this.hasNewPlace()) this.getLanguageResource();
    this.showPlace(chosenPlaceTexts(place));
  }

  // ---- the shop type

  async selectTopCategory(): Promise<void> {
    this.common.forget('isFilterSelected');
    if (await this.popups.chooseShopType()) this.reloadForShopType();
  }

  /** Clears the page and loads it for the stored shop type. */
  private reloadForShopType(): void {
    const { values } = this;
    values.isNearByVendorAvailable = false;
    values.filterModel = { ...values.filterModel, IsPreviousOrder: false };
    this.sections.clear();
    this.applyShopType();
    this.getLanguageResource();
  }

  // ---- the number of notifications and the customer's name

  private async getnotificationCount(): Promise<void> {
    const { common, values } = this;
    const count = await common.ask(this.shellApi.getNotificationCount(), 'r').catch(() => undefined);
    values.notifyCount = count?.notificationCount ?? values.notifyCount;
  }

  private async getCustomerInfo(): Promise<void> {
    const { common, values } = this;
    const info = await common.ask(this.shellApi.getCustomerInfo(), 'r').catch(() => undefined);
    if (!info) return;
    common.keep('userName', (values.username = info.Username));
    common.keep('memFullName', (values.fullName = info.FullName));
  }

  // ---- the header's buttons

  openmenu(): void {
    void this.drawer.open();
  }

  notifications(): void {
    this.open('/notification');
  }

  cart(): void {
    this.open(this.cartToOpen().path);
  }

  search(): void {
    this.open('/food-delivery-search', { showBack: true });
  }

  protected open(path: string, state?: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
