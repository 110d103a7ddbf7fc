import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { addIcons } from 'ionicons';
import { search } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { SlidesComponent } from '../../../components/slides/slides.component.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { ProductCategory } from '../../../records/storefront.ts';
import { CartCount } from '../../../services/cart-count.service.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/order.service.ts';
import { WishlistService } from '../../../services/wishlist.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/paged-list.ts';
import { ShopPages } from '../shop-pages.ts';
import { GoodsShelfComponent } from './goods-shelf.component.ts';
import { KindShelfComponent } from './kind-shelf.component.ts';

addIcons({ search });

const defaultBanner = 'assets/default-banner1.png';

/** The front page of the general shop. A row that cannot be loaded is missing; the others are there. */
@Component({
  selector: 'app-home',
  templateUrl: './home.page.html',
  imports: [GoodsShelfComponent, KIT, KindShelfComponent, SHARED, SlidesComponent],
})
export class HomePage {
  private readonly cartCount = inject(CartCount);
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(ShopPages);
  private readonly values = inject(AppVariables);
  private readonly wishlist = inject(WishlistService);

  protected readonly bannerList = this.row(() => this.orderService.getHomePageBannerAd());
  protected readonly categories = this.row(() => this.orderService.getHomePageCategory({ inGeneralShop: true }));
  protected readonly featuredProducts = this.row(() => this.orderService.getFutureProductList(this.currencyId()));
  protected readonly bestSellerProcucts = this.row(() => this.orderService.getBestsellerProducts());
  protected readonly allManufacturerList = this.row(() => this.orderService.getHomePageManufactures());
  protected readonly banners = computed(() => {
    const addresses = this.bannerList.items().map(({ PictureUrl }) => PictureUrl || defaultBanner);
    return addresses.length ? addresses : [defaultBanner];
  });
  private readonly rows = [
    this.bannerList,
    this.categories,
    this.featuredProducts,
    this.allManufacturerList,
    this.bestSellerProcucts,
  ];
  /** Nothing at all has come. */
  protected readonly hasFailed = computed(() => this.rows.every((row) => row.hasFailed() && !row.items().length));
  private entry = 0;

  constructor() {
    inject(EventsService)
      .getAppLanguageChangeObservable()
      .pipe(takeUntilDestroyed())
      .subscribe(() => void this.getLanguageResource());
  }

  ionViewWillEnter(): void {
    void this.getLanguageResource();
  }

  /** The rows come one after the other, from top to bottom; those of an earlier entry give way. */
  protected async getLanguageResource(): Promise<void> {
    const { common, values } = this;
    const entry = ++this.entry;
    values.noRecordText = common.getLanguageResoureString('app.common.norecord');
    if (values.isLogin) {
      this.wishlist.refreshCount();
      this.cartCount.refresh();
    }
    for (const row of [this.bannerList, this.categories, this.featuredProducts]) {
      await row.restart();
      if (entry !== this.entry) return;
    }
    void this.bestSellerProcucts.restart();
    void this.allManufacturerList.restart();
  }

  private row<T>(ask: () => Observable<ReplyWith<T[]>>): PagedList<T> {
    return new PagedList<T>(() => this.common.ask(ask(), 'r'), {
      failed: (failure) => this.common.showRefusal(failure),
    });
  }

  protected isShown(row: PagedList<unknown, unknown>): boolean {
    return row.items().length > 0 || row.isFirstLoad();
  }

  private currencyId(): number {
    return (this.values.selectedCurrencyId = Number(this.values.selectedCurrencyId) || 0);
  }

  protected getCategoryItem(category: ProductCategory): void {
    this.pages.openCategory(category, this.categories.items());
  }
}
