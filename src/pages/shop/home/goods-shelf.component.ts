/*
 * Shows a list of products as a shelf with a heading, whose content comes from the parent. The
 * list is owned by the parent too: this component never starts loading, it only reads the items
 * and the loading state. During the first load, five placeholders fill the shelf.
 */
import { Component, input } from '@angular/core';
import { DisplayLayout, ProductLayout } from '../../../common/enums.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { ProductOverview } from '../../../records/storefront.ts';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { GoodsPlaceholderComponent } from '../goods-placeholder.component.ts';

@Component({
  selector: 'app-goods-shelf',
  template: `
    <app-shelf-head [shelf]="shelf" [hasSeeAll]="false"><ng-content /></app-shelf-head>
    <div #shelf class="shelf goods">
      @for (product of list().items(); track product.Id) {
        <app-product-list-item
          [productItem]="product"
          [productLayout]="productLayout"
          [displayLayout]="displayLayout"
          [opensProductDetails]="true"
        />
      }
      @if (list().isFirstLoad()) {
        @for (place of [1, 2, 3, 4, 5]; track place) {
          <app-goods-placeholder />
        }
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }
  `,
  imports: [GoodsPlaceholderComponent, ProductListItemComponent, ShelfHeadComponent],
  host: { class: 'section' },
})
export class GoodsShelfComponent {
  /**
   * A `PagedList` and not an array, because the template needs both `items()` and `isFirstLoad()`.
   * Both are read in the template, so the shelf follows the list without further code here.
   */
  readonly list = input.required<PagedList<ProductOverview>>();

  protected readonly productLayout = ProductLayout.List;
  protected readonly displayLayout = DisplayLayout.Vertical;
}
