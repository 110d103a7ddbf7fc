/*
 * Shows the brands of the food delivery as tiles and opens a brand's vendors when its tile is
 * chosen. The tile grid receives the paged list itself, while this page decides when it is
 * refreshed.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { TileGridComponent } from '../../../components/widgets/tiles/tile-grid.component.ts';
import type { HomepageBrand } from '../../../records/storefront.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { StorefrontPages } from '../storefront-pages.ts';

@Component({
  selector: 'app-food-delivery-brand-list',
  template: `
    <app-app-header titleText="title.fooddelivery.brands" [toShowTitle]="true" [backButton]="true" />
    <ion-content>
      <main class="page">
        <app-tile-grid
          capitalizesWords
          [list]="brands"
          [picture]="pictureOf"
          (chosen)="pages.openBrandVendors($event)"
        />
      </main>
    </ion-content>
  `,
  imports: [TileGridComponent, IONIC, SHARED],
})
export class FoodDeliveryBrandListPage {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(StorefrontPages);

  /**
   * Creating the list here only describes the request; the page asks for the brands when it is
   * entered.
   */
  protected readonly brands = new PagedList(() => this.common.ask(this.orderService.getHomePageBrands(false), 'r'));
  protected readonly pictureOf = ({ PictureUrl }: HomepageBrand) => PictureUrl;

  ionViewWillEnter(): void {
    // The check comes first because it can lead away from this page. If it does, the brands aren't
    // requested. Otherwise they are refreshed on each entry, also on the way back from a brand.
    if (!this.pages.redirectIfNoShopType()) void this.brands.refresh();
  }
}
