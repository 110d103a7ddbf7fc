import {
  Component,
  DestroyRef,
  Injector,
  PendingTasks,
  computed,
  effect,
  inject,
  signal,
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
import { onDevice } from '../../../platform/device.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { EventsService } from '../../../services/events.service.ts';
import { DeliveryPlace } from '../../../services/place/delivery-place.service.ts';
import { chosenPlaceLine, storedPlaceLine, type PlaceLine } from '../../../services/place/place-line.ts';
import { ShellApi } from '../../../services/server/shell-api.ts';
import { MemberMenu } from '../../../services/start/member-menu.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';
import { HAS_TAB_BAR } from '../../../utility/pages/tab-bar.ts';
import { Ways } from '../ways.ts';
import { HomeSectionsComponent } from './home-sections.component.ts';
import { HomeSections } from './home-sections.ts';
import { NearByVendorsComponent } from './near-by-vendors.component.ts';
import { NearByVendors } from './near-by-vendors.ts';

const timeoutMs = 4000;

/** The first page of every day: where the customer is, what the market has, and who delivers here. */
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
  private readonly popups = inject(FirstPopups);
  private readonly sections = inject(HomeSections);
  private readonly vendors = inject(NearByVendors);
  protected readonly values = inject(AppVariables);
  private readonly ways = inject(Ways);

  protected readonly device = onDevice();
  protected readonly isAboveTabs = inject(HAS_TAB_BAR);
  protected readonly shownCart = computed(() => this.carts.cartToOpen('food'));
  protected readonly canOrder = computed(() => this.common.placeOrderFromWebEnabled());
  readonly userCurrentLocationName = signal('');
  readonly userAddressName = signal('');
  protected readonly hasShopTypes = this.common.stored('shopTypeListLength')! > 1;
  protected readonly shopType = signal('');
  private loadedShopTypeId?: number;
  protected readonly searchText =
    this.common.getLanguageResoureString('common.search.searchfor') ||
    this.common.getLanguageResoureString('admin.common.search');

  constructor() {
    const { events, values } = this;
    values.isNearByVendorAvailable = false;
    this.holdBackTheRest();
    events
      .getlocationEventObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.getLanguageResource());
    events.reloadedNotificatiocount
      .pipe(takeUntilDestroyed())
      .subscribe((isChanged) => isChanged && this.getnotificationCount());
  }

  /** Until the first vendors are there, nothing else is loaded for the application. */
  private holdBackTheRest(): void {
    const isFilled = inject(PendingTasks).add();
    const { isFirstLoad, isLoading } = this.vendors.nearByVendorList;
    effect(() => isFirstLoad() || isLoading() || isFilled());
    inject(DestroyRef).onDestroy(isFilled);
  }

  ngOnInit(): void {
    if (this.ways.lackShopType()) return;
    this.takeShopType();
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
      this.getnotificationCount();
    }
    values.selectedLanguageId = common.stored('selectedLanguageId') ?? 0;
    if (common.stored('selectedTopCategory')?.Id !== this.loadedShopTypeId) return this.showOtherShopType();
    const hasLiftedFilter = this.takeShopType();
    if (common.FavouriteRefresh.value) {
      common.FavouriteRefresh.next(false);
      this.refresh();
    } else if (hasLiftedFilter) void this.vendors.getNearByVendor();
  }

  /** True when the chips of the shop type have lifted a filter. */
  private takeShopType(): boolean {
    const { common, values } = this;
    values.shopType = common.stored('selectedTopCategory') ?? values.shopType;
    this.shopType.set(common.storedText('selectedTopCategoryName') ?? '');
    return this.vendors.setFilterItems();
  }

  /** Loads everything for the stored place and shop type. */
  protected getLanguageResource(): void {
    const { common } = this;
    this.loadedShopTypeId = this.values.shopType.Id;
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

  /** The same for a page that is looked at again: what it shows stays until the news is there. */
  private refresh(): void {
    void this.sections.load();
    void this.vendors.refresh();
  }

  // ---- the delivery place

  /** The place around which vendors are looked for: the delivery address, or else the last position. */
  private storedPlace(): PlaceLine | undefined {
    const place = this.place.address() ?? this.place.location();
    return place && storedPlaceLine(place);
  }

  private showPlace({ address, name }: PlaceLine): void {
    this.userCurrentLocationName.set(name);
    this.userAddressName.set(address);
  }

  /** Looks for the customer. Without a position there are still the vendors of the city's centre. */
  async fetchLocation(): Promise<void> {
    // The browser's question may stay unanswered, and a phone may take its time.
    const meanwhile = setTimeout(() => {
      if (this.vendors.nearByVendorList.isFirstLoad()) void this.vendors.getNearByVendor();
    }, timeoutMs);
    const { detectPlace } = await loadInBackground(() => import('../../../services/place/place-detection.ts'));
    const { line, place } = await detectPlace(this.injector);
    clearTimeout(meanwhile);
    if (this.storedPlace()) return; // chosen in the meantime
    if (place) this.place.keepLocation(place);
    this.showPlace(line);
    void this.vendors.getNearByVendor();
  }

  async locatePlace(): Promise<void> {
    const place = await this.popups.chooseAddress();
    if (!place) return;
    this.showPlace(chosenPlaceLine(place));
    void this.vendors.getNearByVendor();
  }

  // ---- the shop type

  async selectTopCategory(): Promise<void> {
    this.common.forget('isFilterSelected');
    if (await this.popups.chooseShopType()) this.showOtherShopType();
  }

  /** What was loaded for the one before goes. Another page may have chosen the new one while this one was covered. */
  private showOtherShopType(): void {
    const { values } = this;
    values.isNearByVendorAvailable = false;
    values.filterModel = { ...values.filterModel, IsPreviousOrder: false };
    this.sections.clear();
    this.takeShopType();
    this.getLanguageResource();
  }

  // ---- counts and names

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
    this.open(this.shownCart().path);
  }

  search(): void {
    this.open('/food-delivery-search', { showBack: true });
  }

  protected open(path: string, state?: object): void {
    void this.navigation.navigateForward(path, { state });
  }
}
