import { Component, computed, inject } from '@angular/core';
import { DisplayLayout, ProductLayout } from '../../../common/enums.ts';
import { TitleCasePipe } from '../../../components/pipes/title-case.pipe.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { HomeSections } from './home-sections.ts';

@Component({
  selector: 'app-product-shelves',
  template: `
    @for (row of rows(); track row.title) {
      <section class="section">
        <app-shelf-head [shelf]="shelf" [hasSeeAll]="row.hasSeeAll" (seeAll)="sections.homePageProduct()">
          {{ row.title }}
        </app-shelf-head>
        <div #shelf class="shelf dishes">
          @for (product of row.products; track product.Id) {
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
  styleUrl: './dishes.css',
  imports: [ProductListItemComponent, ShelfHeadComponent],
})
export class ProductShelvesComponent {
  protected readonly sections = inject(HomeSections);
  private readonly labels = inject(AppLanguageValues);
  private readonly titleCase = new TitleCasePipe();
  protected readonly productLayout = ProductLayout.Grid;
  protected readonly displayLayout = DisplayLayout.Horizontal;

  protected readonly rows = computed(() => {
    const findLabel = (key: string) => this.labels.find(key) ?? key;
    const { categoriesWithProductList, homePageProductList } = this.sections;
    const categoryRows = categoriesWithProductList.items().map(({ Name, Products }) => ({
      title: this.titleCase.transform(findLabel(Name)),
      products: Products ?? [],
      hasSeeAll: false,
    }));
    const homePageRow = {
      title: findLabel('HomePage.Products'),
      products: homePageProductList.items(),
      hasSeeAll: true,
    };
    return [...categoryRows, homePageRow].filter(({ products }) => products.length);
  });
}
