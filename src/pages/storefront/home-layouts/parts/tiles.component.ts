/*
 * Shows a shelf of picture tiles for categories, product categories or brands. The `kind` input
 * picks a function from `rowBuilders`, which turns the layout's data into a `Row`, and the
 * template draws that `Row` without knowing its kind. Clicks go back to the layout through the
 * functions stored in the `Row`.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TitleCasePipe } from '../../../../components/pipes/title-case.pipe.ts';
import { ShelfHeadComponent } from '../../../../components/widgets/shelf-head/shelf-head.component.ts';
import { HomeLayout } from '../home-layout.ts';

/**
 * The common shape of all kinds. A row without tiles is not drawn at all. Tiles carry no id, which
 * is why the template tracks them by index.
 */
interface Row {
  title: string;
  tiles: { name: string; pictureUrl?: string; open: () => void }[];
  seeAll: () => void;
}

/**
 * The keys are also the permitted values of `kind`, so an entry added here can be used in
 * templates at once. For example, 'brands' gives one tile for each brand, and a click on a tile
 * calls `getBrandsItem` with that brand.
 */
const rowBuilders = {
  categories: (layout: HomeLayout): Row => ({
    title: layout.ShopByCategoryTitle,
    tiles: layout.initialData.categoriesData.map((category) => ({
      name: category.Name,
      pictureUrl: category.PictureModel?.ImageUrl,
      open: () => layout.getCategoryItem(category),
    })),
    seeAll: () => layout.categoryList(),
  }),
  'product categories': (layout: HomeLayout): Row => ({
    title: layout.ShopByProductCategoryTitle,
    tiles: layout.initialData.homepageProductCategoryList.map((category) => ({
      name: category.Name,
      pictureUrl: category.PictureModel?.ImageUrl,
      open: () => layout.getHomepageProductCategoryListItem(category),
    })),
    seeAll: () => layout.getHomepageProductCategoryList(),
  }),
  brands: (layout: HomeLayout): Row => ({
    title: layout.ShopByBrandsTitle,
    tiles: layout.initialData.brands.map((brand) => ({
      name: brand.Name,
      pictureUrl: brand.PictureUrl,
      open: () => layout.getBrandsItem(brand),
    })),
    seeAll: () => layout.brandList(),
  }),
};

@Component({
  selector: 'app-layout-tiles',
  template: `
    @if (row().tiles.length) {
      <section class="section">
        <app-shelf-head [shelf]="shelf" (seeAll)="row().seeAll()">{{ row().title }}</app-shelf-head>
        <div #shelf class="shelf tiles">
          @for (tile of row().tiles; track $index) {
            <button class="tile pressable" (click)="tile.open()">
              <img [src]="tile.pictureUrl" width="96" height="96" alt="" loading="lazy" />
              {{ tile.name | titlecase }}
            </button>
          }
        </div>
      </section>
    }
  `,
  styleUrl: '../../food-delivery-home/home-sections.component.css',
  imports: [ShelfHeadComponent, TitleCasePipe],
  host: { '[style.--tiles]': 'layout.values.brandsSlidePreview' },
})
export class TilesComponent {
  readonly kind = input.required<keyof typeof rowBuilders>();
  protected readonly layout = inject(HomeLayout);
  /**
   * Keeps its `Row` until `kind` or another signal read by the builder changes, so the template
   * can call `row()` repeatedly without building it again.
   */
  protected readonly row = computed(() => rowBuilders[this.kind()](this.layout));
}
