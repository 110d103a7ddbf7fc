import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import { FirstPopups } from '../../../components/popups/first-popups.ts';
import { isOnAndroid, isOnDevice } from '../../../platform/device.ts';
import { openApplication, openOutside } from '../../../platform/links.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { AppLinkData, HomepageBanner } from '../../../records/storefront.ts';
import { EventsService } from '../../../services/events.service.ts';
import { CatalogueApi } from '../../../services/server/catalogue-api.ts';
import { ShellApi } from '../../../services/server/shell-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { HomeRows } from '../../../utility/lists/home-rows.ts';
import { wait } from '../../../utility/pages/load-code.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { StorefrontPages } from '../storefront-pages.ts';
import { HomePageCache, visibleAtStart } from './home-page-cache.ts';

const productsOnHomePage = 10;
/** The products are loaded after the vendors, but at the latest after this time. */
const vendorsTimeoutMs = 2000;

/** Loads the rows between the header and the vendors: banners, the operator's apps, categories, brands and products. */
@Injectable()
export class HomeSections {
  private readonly catalogue = inject(CatalogueApi);
  private readonly cache = inject(HomePageCache);
  private readonly popups = inject(FirstPopups);
  private readonly shellApi = inject(ShellApi);
  private readonly values = inject(AppVariables);
  readonly pages = inject(StorefrontPages);

  private readonly rows = new HomeRows();
  readonly banners = this.cachedRow(
    'banners',
    () => this.catalogue.getHomePageBanner(),
    (banners: HomepageBanner[]) =>
      banners.map((banner) => ({ ...banner, BannerUrl: this.values.BaseURL + banner.BannerUrl })),
  );
  readonly externalApps = this.cachedRow(
    'apps',
    () => this.shellApi.getGetAppLinkData(),
    (apps: AppLinkData[]) =>
      apps.filter(({ Status }) => Status).map((app) => ({ ...app, AppIcon: this.values.BaseURL + app.AppIcon })),
  );
  readonly categories = this.cachedRow('categories', () => this.catalogue.getHomePageCategory());
  readonly HomepageProductCategoryList = this.cachedRow('product categories', () =>
    this.catalogue.getHomepageProductCategories(),
  );
  readonly brands = this.cachedRow('brands', () => this.catalogue.getHomePageBrands(true));
  readonly categoriesWithProductList = this.rows.add(() =>
    this.catalogue.getPrepareHomepageCategoryForProductListing(),
  );
  readonly homePageProductList = this.rows.add(() => this.catalogue.getHomepageProductlist(0, productsOnHomePage));

  /**
   * False until the page has been drawn once. The rows below the banners wait for that, so that the banners appear
   * early.
   */
  readonly canShowRows = signal(false);

  private readonly productRows = [this.categoriesWithProductList, this.homePageProductList];
  private readonly tileRows = [this.banners, this.categories, this.HomepageProductCategoryList, this.brands];
  private readonly latestLoad = new LatestRequest();

  constructor() {
    inject(EventsService)
      .reloadedhomepageProduct.pipe(takeUntilDestroyed())
      .subscribe(() => this.productRows.forEach((row) => void row.restart()));
  }

  /** Adds a row that shows the content of the last visit until the new content arrives. */
  private cachedRow<T>(
    name: string,
    ask: () => Observable<ReplyWith<T[]>>,
    convert = (items: T[]) => items,
  ): PagedList<T> {
    const section = this.cache.section<T[]>(name);
    return this.rows.add(ask, {
      read: (items) => {
        section.save(items);
        return convert(items);
      },
      itemsUntilLoaded: () => section.restore((items) => convert(items.slice(0, visibleAtStart.tiles))) ?? [],
    });
  }

  /** Loads all rows. The products wait for `vendors`, but not longer than `vendorsTimeoutMs`. */
  async load(vendors?: Promise<void>): Promise<void> {
    for (const row of [...this.tileRows, this.externalApps]) void row.restart({ clear: row.isFirstLoad() });
    void this.loadProducts(vendors);
    await nextPaint();
    this.canShowRows.set(true);
  }

  /** Loads the rows again that have failed to load. */
  retry(): void {
    const rows = [...this.tileRows, this.externalApps, ...this.productRows];
    for (const row of rows) if (row.hasFailed()) void row.restart();
  }

  private async loadProducts(vendors?: Promise<void>): Promise<void> {
    await this.latestLoad.ask(Promise.race([vendors, wait(vendorsTimeoutMs)]));
    this.productRows.forEach((row) => void row.restart());
  }

  /** Empties the rows that depend on the shop type. */
  clear(): void {
    for (const row of [...this.tileRows, ...this.productRows]) row.clear();
  }

  // ---- opening other pages

  onSelectBanner({ BannerUrl, ExternalUrl, RedirectionId, VendorId }: HomepageBanner): void {
    switch (RedirectionId) {
      case 0:
        return void this.popups.showPhoto(BannerUrl);
      case 1:
        return void openOutside(ExternalUrl);
      case 2:
        return this.pages.openVendor(VendorId);
    }
  }

  /**
   * Opens another application on Android, if `PlayStoreUrl` contains its package name. Otherwise opens its page in the
   * app store.
   */
  OpenApp({ IosUrl, PlayStoreUrl }: AppLinkData): void {
    const [, name] = (isOnAndroid() && /[?&]id=([\w.]+)/.exec(PlayStoreUrl)) || [];
    if (name) void openApplication(`android-app://${name}`);
    else void openOutside(isOnDevice() && !isOnAndroid() ? IosUrl : PlayStoreUrl);
  }

  categoryList(): void {
    this.pages.open('food-delivery-category-list', { showBack: true, productListing: false });
  }

  getHomepageProductCategoryList(): void {
    this.pages.open('food-delivery-category-list', { showBack: true, productListing: true });
  }

  brandList(): void {
    this.pages.open('food-delivery-brand-list', { showBack: true });
  }

  homePageProduct(): void {
    this.pages.open('product-listing', { showBack: true, FromHomePage: true, opensOptions: true });
  }
}
