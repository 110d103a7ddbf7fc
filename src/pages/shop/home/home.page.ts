/*
 * Fills the home page row by row from the server. Each time the page is about to appear,
 * `getLanguageResource` refreshes the counts of a logged-in customer and loads the first three
 * lists together; the bestsellers and manufacturers follow only after that. The rows share one
 * `HomeRows`, and the requests are passed as functions, so nothing is fetched when the page is
 * created.
 */
import { Component, inject } from '@angular/core';
import { addIcons } from 'ionicons';
import { menuOutline, search } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { CartButtonComponent } from '../../../components/widgets/app-header/cart-button.component.ts';
import { TileShelfComponent } from '../../../components/widgets/tiles/tile-shelf.component.ts';
import { BannerSlidesComponent } from '../../../components/widgets/slides/banner-slides.component.ts';
import type { Manufacturer } from '../../../records/shop.ts';
import type { ProductCategory } from '../../../records/storefront.ts';
import { Carts } from '../../../services/cart/carts.ts';
import { WishlistService } from '../../../services/hearts/wishlist.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { HomeRows } from '../../../utility/lists/home-rows.ts';
import { Drawer } from '../../../utility/pages/drawer.ts';
import { ShopPages } from '../shop-pages.ts';
import { GoodsShelfComponent } from './goods-shelf.component.ts';

// Registers the icons under their names, which `ion-icon` needs to find them.
addIcons({ menuOutline, search });

/** The home page of the general shop. If a row, such as the bestsellers, can't be loaded, only that row is left out. */
@Component({
  selector: 'app-home',
  templateUrl: './home.page.html',
  imports: [CartButtonComponent, GoodsShelfComponent, IONIC, TileShelfComponent, BannerSlidesComponent, SHARED],
})
export class HomePage {
  private readonly carts = inject(Carts);
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(ShopPages);
  private readonly values = inject(AppVariables);
  private readonly wishlist = inject(WishlistService);

  protected readonly drawer = inject(Drawer);
  /**
   * Has to stay above the lists, because class fields are initialised from top to bottom and the
   * lists are added to it.
   */
  protected readonly rows = new HomeRows();
  protected readonly bannerList = this.rows.add(() => this.orderService.getHomePageBannerAd());
  protected readonly categories = this.rows.add(() => this.orderService.getHomePageCategory({ withoutShopType: true }));
  /**
   * The currency is read when the request is made, not when the page is created, so a later load
   * uses the currency chosen by then.
   */
  protected readonly featuredProducts = this.rows.add(() =>
    this.orderService.getFutureProductList(this.getCurrencyId()),
  );
  protected readonly bestSellerProcucts = this.rows.add(() => this.orderService.getBestsellerProducts());
  protected readonly allManufacturerList = this.rows.add(() => this.orderService.getHomePageManufactures());
  protected readonly getPictureUrl = ({ PictureModel }: ProductCategory) => PictureModel?.ImageUrl;
  protected readonly getLogoUrl = ({ PictureModel }: Manufacturer) => PictureModel?.FullSizeImageUrl;

  /**
   * Ionic keeps pages alive in its stack, so this hook also runs on a return to the page, when the
   * constructor doesn't.
   */
  ionViewWillEnter(): void {
    void this.getLanguageResource();
  }

  protected async getLanguageResource(): Promise<void> {
    const { common, values } = this;
    values.noRecordText = common.getLanguageResoureString('app.common.norecord');
    if (values.isLogin) {
      this.wishlist.refreshCount();
      this.carts.refresh();
    }
    // If `load` reports a falsy result, the last two rows aren't started. They aren't awaited
    // either, so this method ends before they have loaded.
    if (!(await this.rows.load(this.bannerList, this.categories, this.featuredProducts))) return;
    void this.bestSellerProcucts.restart();
    void this.allManufacturerList.restart();
  }

  /**
   * Also writes the number back to the shared values: `'2'` becomes 2, and a missing or unreadable
   * value becomes 0.
   */
  private getCurrencyId(): number {
    return (this.values.selectedCurrencyId = Number(this.values.selectedCurrencyId) || 0);
  }

  /**
   * Hands over the loaded categories along with the chosen one.
   */
  protected getCategoryItem(category: ProductCategory): void {
    this.pages.openCategory(category, this.categories.items());
  }
}
