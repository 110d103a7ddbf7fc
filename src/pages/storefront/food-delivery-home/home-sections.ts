import { Injectable, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { Observable } from 'rxjs';
import { FirstPopups } from '../../../components/first-popups.ts';
import { onAndroid, onDevice } from '../../../platform/device.ts';
import { openApplication, openOutside } from '../../../platform/links.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { AppLinkData, HomepageBanner } from '../../../records/storefront.ts';
import { CatalogueApi } from '../../../services/catalogue-api.ts';
import { EventsService } from '../../../services/events.service.ts';
import { ShellApi } from '../../../services/shell-api.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pass } from '../../../utility/late.ts';
import { Newest } from '../../../utility/newest.ts';
import { nextPicture } from '../../../utility/next-picture.ts';
import { Ways } from '../ways.ts';
import { LastVisit, atFirstSight, type LastPart } from './last-visit.ts';

const productsOnHomePage = 10;
/** How long the products wait for the vendors, which more people come for. */
const mostPatience = 2000;

/** One row of the home page. What it shows stays until the next reply is there. */
export class Section<T> {
  private readonly list = signal<readonly T[]>([]);
  private readonly hasAnswered = signal(false);
  private readonly newest = new Newest();

  readonly items = this.list.asReadonly();
  readonly isLoaded = this.hasAnswered.asReadonly();

  constructor(
    private readonly common: CommonUtility,
    private readonly ask: () => Observable<ReplyWith<T[]>>,
    private readonly options: {
      shown?(items: T[]): T[];
      /** What the row shows until the first reply is there. */
      last?: LastPart<T[]>;
    } = {},
  ) {}

  /** Shows what it showed last time; false when it shows something already, or nothing is known. */
  recall(): boolean {
    if (this.isLoaded()) return false;
    this.options.last?.recall((items) => this.show(items.slice(0, atFirstSight.tiles)));
    return this.isLoaded();
  }

  /** A row that cannot be loaded is missing; the others are there. */
  async load(): Promise<void> {
    try {
      const items = await this.newest.ask(this.common.ask(this.ask(), 'r'));
      this.show(items);
      this.options.last?.keep(items);
    } catch (failure) {
      this.common.showRefusal(failure);
    }
    this.hasAnswered.set(true);
  }

  private show(items: T[]): void {
    this.list.set(this.options.shown?.(items) ?? items);
    this.hasAnswered.set(true);
  }

  clear(): void {
    this.newest.drop();
    this.list.set([]);
    this.hasAnswered.set(false);
  }
}

/** Everything between the header and the vendors: banners, apps, categories, brands and products. */
@Injectable()
export class HomeSections {
  private readonly catalogue = inject(CatalogueApi);
  private readonly common = inject(CommonUtility);
  private readonly lastVisit = inject(LastVisit);
  private readonly popups = inject(FirstPopups);
  private readonly shellApi = inject(ShellApi);
  private readonly values = inject(AppVariables);
  readonly ways = inject(Ways);

  readonly banners = new Section<HomepageBanner>(this.common, () => this.catalogue.getHomePageBanner(), {
    shown: (banners) => banners.map((one) => ({ ...one, BannerUrl: this.values.BaseURL + one.BannerUrl })),
    last: this.lastVisit.part('banners'),
  });
  readonly externalApps = new Section<AppLinkData>(this.common, () => this.shellApi.getGetAppLinkData(), {
    shown: (apps) =>
      apps.filter(({ Status }) => Status).map((app) => ({ ...app, AppIcon: this.values.BaseURL + app.AppIcon })),
    last: this.lastVisit.part('apps'),
  });
  readonly categories = new Section(this.common, () => this.catalogue.getHomePageCategory(), {
    last: this.lastVisit.part('categories'),
  });
  readonly HomepageProductCategoryList = new Section(this.common, () => this.catalogue.getHomepageProductCategories(), {
    last: this.lastVisit.part('product categories'),
  });
  readonly brands = new Section(this.common, () => this.catalogue.getHomePageBrands(true), {
    last: this.lastVisit.part('brands'),
  });
  readonly categoriesWithProductList = new Section(this.common, () =>
    this.catalogue.getPrepareHomepageCategoryForProductListing(),
  );
  readonly homePageProductList = new Section(this.common, () =>
    this.catalogue.getHomepageProductlist(0, productsOnHomePage),
  );

  /** The first picture ends with the banners, so that it is there early. */
  readonly hasRows = signal(false);

  private readonly withProducts = [this.categoriesWithProductList, this.homePageProductList];
  private readonly tiles = [this.banners, this.categories, this.HomepageProductCategoryList, this.brands];
  private readonly turn = new Newest();

  constructor() {
    inject(EventsService)
      .reloadedhomepageProduct.pipe(takeUntilDestroyed())
      .subscribe(() => this.withProducts.forEach((section) => void section.load()));
  }

  /** What is known from last time is seen first; the news can wait for that, and the products for the vendors. */
  async load(vendors?: Promise<void>): Promise<void> {
    const sections = [...this.tiles, this.externalApps];
    const news = () => {
      sections.forEach((section) => void section.load());
      void this.loadProducts(vendors);
    };
    const isKnown = sections.filter((section) => section.recall()).length > 0;
    if (!isKnown) news();
    await nextPicture();
    this.hasRows.set(true);
    if (!isKnown) return;
    await nextPicture();
    news();
  }

  private async loadProducts(vendors?: Promise<void>): Promise<void> {
    await this.turn.ask(Promise.race([vendors, pass(mostPatience)]));
    this.withProducts.forEach((section) => void section.load());
  }

  /** What belongs to another shop type goes. */
  clear(): void {
    for (const section of [...this.tiles, ...this.withProducts]) section.clear();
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
