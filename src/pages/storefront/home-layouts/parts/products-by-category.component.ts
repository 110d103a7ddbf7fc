/*
 * Hands the products of one category after another to `ProductsComponent`, with the category's
 * name as the title. A category without a product list is passed as an empty array, for which
 * `ProductsComponent` draws nothing, so no lone heading appears. The placeholder is two sections
 * of six pictures.
 */
import { Component, inject } from '@angular/core';
import { HomeLayout } from '../home-layout.ts';
import { ProductsComponent } from './products.component.ts';

/** Shows a row of products for each category, or placeholders if no categories are loaded. */
@Component({
  selector: 'app-layout-products-by-category',
  template: `
    @for (category of layout.initialData.categoriesWithProductList; track category.Id) {
      <app-layout-products [title]="category.Name" [products]="category.Products ?? []" />
    } @empty {
      @for (row of [1, 2]; track row) {
        <div class="section">
          <div class="head"><div class="ghost" style="width: 40%"></div></div>
          <div class="shelf dishes">
            @for (dish of [1, 2, 3, 4, 5, 6]; track dish) {
              <div class="ghost picture"></div>
            }
          </div>
        </div>
      }
    }
  `,
  styleUrl: '../../food-delivery-home/dishes.css',
  imports: [ProductsComponent],
  host: { '[style.--dishes]': 'layout.values.slidePreview' },
})
export class ProductsByCategoryComponent {
  /**
   * Also supplies `slidePreview` for the CSS variable `--dishes` on the host, which the
   * placeholder shelves inherit.
   */
  protected readonly layout = inject(HomeLayout);
}
