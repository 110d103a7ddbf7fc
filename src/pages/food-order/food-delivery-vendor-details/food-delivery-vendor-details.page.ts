import {
  Component,
  afterNextRender,
  computed,
  effect,
  inject,
  resource,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { arrowBack, arrowForward, arrowUp, list } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { isOnDevice } from '../../../platform/device.ts';
import type { SecondaryCategory } from '../../../records/vendor.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { EventsService } from '../../../services/events.service.ts';
import { newPlaceDetector } from '../../../services/place/delivery-place.service.ts';
import { VendorService } from '../../../services/server/vendor.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { loadInBackground, loadNow } from '../../../utility/pages/load-code.ts';
import { prefersReducedMotion } from '../../../utility/pages/motion.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { topOverlay } from '../../../utility/pages/overlays.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { grow, shrink } from './category-list-animation.ts';
import { MenuSearchComponent } from './menu-search.component.ts';
import { VendorAboutComponent } from './vendor-about.component.ts';
import { VendorMenuComponent } from './vendor-menu.component.ts';
import { VendorMenu } from './vendor-menu.ts';

addIcons({ arrowBack, arrowForward, arrowUp, list });

/** What this page is opened with. The search page passes the vendor's id as `vendorId`, all other pages as `Id`. */
interface VendorPageState {
  searchFrom?: string;
  vendorId?: string;
  Id?: string;
  fromFavouritePage?: boolean;
}

/** From this scroll position on, the header shows a search field if the one above the dishes is out of sight. */
const headerSearchMinScrollPixels = 550;
const downloadOfferDelayMs = 3000;

@Component({
  selector: 'app-food-delivery-vendor-details',
  templateUrl: './food-delivery-vendor-details.page.html',
  styleUrl: './food-delivery-vendor-details.page.css',
  imports: [IONIC, MenuSearchComponent, SHARED, VendorAboutComponent, VendorMenuComponent],
})
export class FoodDeliveryVendorDetailsPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly hasNewPlace = newPlaceDetector();
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  private readonly vendorService = inject(VendorService);

  private readonly state = navigationState<VendorPageState>();
  protected readonly vendorId = computed(() => {
    const { Id, searchFrom, vendorId } = this.state() ?? {};
    return Number(searchFrom === 'vendor' ? vendorId : Id) || undefined;
  });

  protected readonly details = resource({
    params: () => this.vendorId(),
    loader: ({ params }) => this.common.require(this.vendorService.getFoodDeliveryVendorDetails(params), 'r'),
  });
  protected readonly vendorDetails = computed(() => (this.details.hasValue() ? this.details.value() : undefined));
  protected readonly detailsFailure = computed(() => {
    const error = this.details.error();
    return error ? this.common.failureText(error.cause) : '';
  });

  protected readonly menu = new VendorMenu(
    (page, rowCount) =>
      this.common.ask(
        this.vendorService.getFoodDeliveryVendorMenuCategoriesAndProductsOptimized(this.vendorId()!, page, rowCount),
        'l',
      ),
    (failure) => this.common.showRefusal(failure),
  );
  private readonly menuComponent = viewChild(VendorMenuComponent);

  /** The food cart. Its dishes can be from another vendor. */
  private readonly cart = inject(Carts).food;
  protected readonly orderTotal = computed(() => this.cart.content()?.OrderTotals.SubTotal);
  protected readonly cartCount = this.cart.unitCount;
  protected readonly isOnDevice = isOnDevice();
  protected readonly canOrder = this.common.placeOrderFromWebEnabled();

  /** Whether the header shows a search field instead of a title. */
  protected readonly addStickyClass = signal(false);
  private readonly content = viewChild.required(IonContent);
  private downloadOfferTimer?: ReturnType<typeof setTimeout>;

  constructor() {
    const { menu, values } = this;
    redirectIfMissing(this.vendorId, values.CustomerAppOnAppInitFirstPagePath);
    effect(() => {
      if (this.vendorId()) untracked(() => menu.load());
    });
    effect(() => {
      const isLoaded = this.vendorDetails() && menu.vendorMenuCategories().length;
      if (isLoaded) this.downloadOfferTimer ??= setTimeout(() => void this.offerDownload(), downloadOfferDelayMs);
    });
    inject(EventsService)
      .reloadedhomepageProduct.pipe(takeUntilDestroyed())
      .subscribe(() => menu.reload());
    afterNextRender(async () => {
      const scroller = await this.content().getScrollElement();
      const updateHeader = () =>
        this.addStickyClass.set(
          scroller.scrollTop >= headerSearchMinScrollPixels && !this.menuComponent()?.isSearchVisible(scroller),
        );
      scroller.addEventListener('scroll', updateHeader, { passive: true });
    });
  }

  ionViewWillEnter(): void {
    this.common.getDirectionToChangeClass();
    if (this.hasNewPlace()) this.details.reload();
    void this.cart.refresh();
  }

  protected goBack(): void {
    const firstPagePath = this.values.CustomerAppOnAppInitFirstPagePath;
    void (this.state()?.fromFavouritePage ? this.stack.goBack() : this.navigation.navigateRoot(firstPagePath));
  }

  protected goToCart(): void {
    const state = { showBack: true, FromPage: 'VendorDetails' };
    void this.navigation.navigateForward('food-delivery-shopping-cart', { state });
  }

  protected scrollToTop(): void {
    void this.content().scrollToTop(prefersReducedMotion() ? 0 : 500);
  }

  protected async chooseCategory(): Promise<void> {
    const categoryList = loadNow(async () => (await import('./category-list.component.ts')).CategoryListComponent);
    const category = await this.dialogs.open<SecondaryCategory>(
      categoryList,
      { categories: this.menu.sections() },
      { enterAnimation: grow, leaveAnimation: shrink },
    );
    if (category) this.menuComponent()?.goToElement(category);
  }

  /** In a browser, offers the phone application once, but not while another page or a dialog is open. */
  private async offerDownload(): Promise<void> {
    if (isOnDevice() || this.common.stored('isAppOffered') || !this.isInFront()) return;
    const { AppDownloadComponent } = await loadInBackground(() => import('./app-download.component.ts'));
    if (!this.isInFront() || topOverlay()) return;
    this.common.keep('isAppOffered', true);
    await this.dialogs.open(AppDownloadComponent, {}, { breakpoints: [0, 1], initialBreakpoint: 1, cssClass: 'fit' });
  }
}
