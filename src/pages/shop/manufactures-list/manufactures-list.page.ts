/*
 * Loads all manufacturers once, when the page is created, and offers them to the template as a
 * list with its loading state.
 */
import { Component, inject } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { TileGridComponent } from '../../../components/widgets/tiles/tile-grid.component.ts';
import type { Manufacturer } from '../../../records/shop.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { ShopPages } from '../shop-pages.ts';

@Component({
  selector: 'app-manufactures-list',
  templateUrl: './manufactures-list.page.html',
  imports: [IONIC, TileGridComponent, SHARED],
})
export class ManufacturesListPage {
  private readonly common = inject(CommonUtility);
  private readonly orderService = inject(OrderService);
  protected readonly pages = inject(ShopPages);

  /**
   * The function runs at each `restart`, so every restart sends a new request.
   */
  protected readonly manufacturersList = new PagedList(() =>
    this.common.ask(this.orderService.getAllManufactures(), 'r'),
  );
  protected readonly getPictureUrl = ({ PictureModel }: Manufacturer) => PictureModel?.ImageUrl;

  constructor() {
    // Runs in the constructor, after the fields above are set. A return to a page that Ionic has
    // kept doesn't load again.
    void this.manufacturersList.restart();
  }
}
