/*
 * Draws one titled shelf of products that the parent passes in. The shelf element is handed to the
 * shelf head through the `#shelf` reference, and the injected layout supplies just the value of
 * `--dishes`. With an empty product list the whole section is left out, heading included, so
 * parents need not check for that.
 */
import { Component, inject, input } from '@angular/core';
import { DisplayLayout, ProductLayout } from '../../../../common/enums.ts';
import { LabelnamePipe } from '../../../../components/pipes/labelname.pipe.ts';
import { ProductListItemComponent } from '../../../../components/widgets/product-list-item/product-list-item.component.ts';
import { ShelfHeadComponent } from '../../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { ProductOverview } from '../../../../records/storefront.ts';
import { HomeLayout } from '../home-layout.ts';

@Component({
  selector: 'app-layout-products',
  template: `
    @if (products().length) {
      <section class="section">
        <app-shelf-head [shelf]="shelf" [hasSeeAll]="false">{{ title() | labelname }}</app-shelf-head>
        <div #shelf class="shelf dishes">
          @for (product of products(); track product.Id) {
            <app-product-list-item
              [productItem]="product"
              [productLayout]="productLayout"
              [displayLayout]="displayLayout"
              [vendorClosedMessage]="product.VendorClosedMessage"
            />
          }
        </div>
      </section>
    }
  `,
  styleUrl: '../../food-delivery-home/dishes.css',
  imports: [LabelnamePipe, ProductListItemComponent, ShelfHeadComponent],
  host: { '[style.--dishes]': 'layout.values.slidePreview' },
})
export class ProductsComponent {
  readonly title = input.required<string>();
  /**
   * The shelf tracks its items by `Id`, so an `Id` should occur once in the list.
   */
  readonly products = input.required<readonly ProductOverview[]>();
  protected readonly layout = inject(HomeLayout);
  /**
   * Templates can't reach imported enums, so the values they need are fields.
   */
  protected readonly productLayout = ProductLayout.Grid;
  protected readonly displayLayout = DisplayLayout.Vertical;
}
