import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import { FirstPopups } from '../../../components/popups/first-popups.ts';
import { onAndroid, onDevice } from '../../../platform/device.ts';
import { openApplication, openOutside } from '../../../platform/links.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { AppLinkData, HomepageBanner } from '../../../records/storefront.ts';
import { EventsService } from '../../../services/events.service.ts';
import { CatalogueApi } from '../../../services/server/catalogue-api.ts';
import { ShellApi } from '../../../services/server/shell-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { Rows } from '../../../utility/lists/rows.ts';
import { wait } from '../../../utility/pages/load-code.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { Ways } from '../ways.ts';
import { LastVisit, atFirstSight } from './last-visit.ts';

const productsOnHomePage = 10;
/** How long the products wait for the vendors, which more people come for. */
const timeoutMs = 2000;

/** Everything between the header and the vendors: banners, apps, categories, brands and products. */
@Injectable()
export class HomeSections {
  private readonly catalogue = inject(CatalogueApi);
  private readonly lastVisit = inject(LastVisit);
  private readonly popups = inject(FirstPopups);
  private readonly shellApi = inject(ShellApi);
  private readonly values = inject(AppVariables);
  readonly ways = inject(Ways);

  private readonly rows = new Rows();
  readonly banners = this.row(
    'banners',
    () => this.catalogue.getHomePageBanner(),
    (banners: HomepageBanner[]) => banners.map((one) => ({ ...one, BannerUrl: this.values.BaseURL + one.BannerUrl })),
  );
  readonly externalApps = this.row(
    'apps',
    () => this.shellApi.getGetAppLinkData(),
    (apps: AppLinkData[]) =>
      apps.filter(({ Status }) => Status).map((app) => ({ ...app, AppIcon: this.values.BaseURL + app.AppIcon })),
  );
  readonly categories = this.row('categories', () => this.catalogue.getHomePageCategory());
  readonly HomepageProductCategoryList = this.row('product categories', () =>
    this.catalogue.getHomepageProductCategories(),
  );
  readonly brands = this.row('brands', () => this.catalogue.getHomePageBrands(true));
  readonly categoriesWithProductList = this.rows.add(() =>
    this.catalogue.getPrepareHomepageCategoryForProductListing(),
  );
  readonly homePageProductList = this.rows.add(() => this.catalogue.getHomepageProductlist(0, productsOnHomePage));

  /** The first picture ends with the banners, so that it is there early. */
  readonly hasRows = signal(false);

  private readonly withProducts = [this.categoriesWithProductList, this.homePageProductList];
  private readonly tiles = [this.banners, this.categories, this.HomepageProductCategoryList, this.brands];
  private readonly turn = new LatestRequest();

  constructor() {
    inject(EventsService)
      .reloadedhomepageProduct.pipe(takeUntilDestroyed())
      .subscribe(() => this.withProducts.forEach((row) => void row.restart()));
  }

  /** A row that shows what it showed last time until the news are there. */
  private row<T>(name: string, ask: () => Observable<ReplyWith<T[]>>, shown = (items: T[]) => items): PagedList<T> {
    const last = this.lastVisit.part<T[]>(name);
    return this.rows.add(ask, {
      read: (items) => {
        last.keep(items);
        return shown(items);
      },
      itemsUntilLoaded: () => last.recall((items) => shown(items.slice(0, atFirstSight.tiles))) ?? [],
    });
  }

  /** The products wait for the vendors. */
  async load(vendors?: Promise<void>): Promise<void> {
    for (const row of [...this.tiles, this.externalApps]) void row.restart({ clear: row.isFirstLoad() });
    void this.loadProducts(vendors);
    await nextPaint();
    this.hasRows.set(true);
  }

  private async loadProducts(vendors?: Promise<void>): Promise<void> {
    await this.turn.ask(Promise.race([vendors, wait(timeoutMs)]));
    this.withProducts.forEach((row) => void row.restart());
  }

  /** What belongs to another shop type goes. */
  clear(): void {
    for (const row of [...this.tiles, ...this.withProducts]) row.clear();
  }

  // ---- what a tap opens

  onSelectBanner({ BannerUrl, ExternalUrl, RedirectionId, VendorId }: HomepageBanner): void {
    switch (RedirectionId) {
      case 0:
        return void this.popups.showPhoto(BannerUrl);
      case 1:
        return void openOutside(ExternalUrl);
      case 2:
        return this.ways.vendor(VendorId);
    }
  }

  /** An Android phone opens the app itself, if its name is known; the store's page has it for everybody else. */
  OpenApp({ IosUrl, PlayStoreUrl }: AppLinkData): void {
    const [, name] = (onAndroid() && /[?&]id=([\w.]+)/.exec(PlayStoreUrl)) || [];
    if (name) void openApplication(`android-app://${name}`);
    else void openOutside(onDevice() && !onAndroid() ? IosUrl : PlayStoreUrl);
  }

  categoryList(): void {
    this.ways.open('food-delivery-category-list', { showBack: true, productListing: false });
  }

  getHomepageProductCategoryList(): void {
    this.ways.open('food-delivery-category-list', { showBack: true, productListing: true });
  }

  brandList(): void {
    this.ways.open('food-delivery-brand-list', { showBack: true });
  }

  homePageProduct(): void {
    this.ways.open('product-listing', { showBack: true, FromHomePage: true, opensOptions: true });
  }
}
