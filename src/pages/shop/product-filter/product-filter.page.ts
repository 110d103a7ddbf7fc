/*
 * Lets the customer pick a category and a price range, and closes with the result. ngOnInit copies
 * the start values from the FilterModel record into signals and loads the categories. Taps change
 * only the signals, until apply or clear writes to the record and hands that same record to close.
 * The opener therefore shares the object and sees its changes.
 */
import { Component, inject, input, signal, type OnInit } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import type { RangeValue } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { checkmark } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ProductFilterModel } from '../../../records/shop.ts';
import type { ProductCategory } from '../../../records/storefront.ts';
import { ProductApiService } from '../../../services/server/product-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';

addIcons({ checkmark });

/**
 * Filters a product list by category and price. If the page is opened by its URL, there is no list, and the home page
 * opens instead.
 */
@Component({
  selector: 'app-product-filter',
  templateUrl: './product-filter.page.html',
  styles: `
    .actions ion-button {
      min-width: 0;
    }
  `,
  imports: [IONIC, SHARED],
})
export class ProductFilterPage implements OnInit {
  /** The filter of the list. What the customer chooses on this page is written into this record. */
  readonly FilterModel = input<ProductFilterModel>();

  private readonly common = inject(CommonUtility);
  private readonly productApi = inject(ProductApiService);
  protected readonly close = pageCloser<ProductFilterModel>();
  protected readonly values = inject(AppVariables);

  protected readonly priceRange = signal({ lower: 1, upper: 1 });
  protected readonly categoryId = signal<number | undefined>(undefined);
  /**
   * Stays undefined until the customer taps a category. The product list then keeps the name it
   * already shows.
   */
  private categoryName?: string;

  protected readonly Categories = new PagedList(() => this.getCategories(), {
    read: ({ CategoryModel }) => CategoryModel,
  });

  constructor() {
    // The token is optional, so the result is null when the page is opened by its URL and not in a
    // modal.
    const modal = inject(IonModalToken, { optional: true });
    redirectIfMissing(() => modal, '/app');
  }

  ngOnInit(): void {
    const filter = this.FilterModel();
    if (!filter) return;
    // A price that is null, missing or not a number becomes 0, which gives the range 1 to 1.
    filter.maxPrice = Number(filter.maxPrice) || 0;
    // The extra 1 keeps the highest price inside the range, even when rounding goes down: 499.4
    // gives 500. For 499.5 the limit is 501.
    this.priceRange.set({ lower: 1, upper: Math.round(filter.maxPrice) + 1 });
    const { category } = filter;
    // The category is a record at first, but a plain ID once apply has written it. An empty record
    // gives NaN, which matches no category, so none is marked.
    this.categoryId.set(Number(typeof category === 'object' ? category.Id : category));
    void this.Categories.restart();
  }

  private getCategories() {
    // All categories are requested at once, up to 100. The page that PagedList asks for isn't
    // passed on.
    const paging = { PageIndex: 0, PageNumber: 0, PageSize: 100 };
    return this.common.ask(this.productApi.getAllProductCategories(paging, { withoutShopType: true }), 'r');
  }

  protected setPriceRange(value: RangeValue): void {
    // Ionic's range reports a single number when it has one knob and an object when it has two.
    // Only the object fits this signal.
    if (typeof value === 'object') this.priceRange.set(value);
  }

  protected choose({ Id, Name }: ProductCategory): void {
    this.categoryId.set(Id);
    this.categoryName = Name;
  }

  protected apply(): void {
    const Name = this.categoryName;
    // The category is written only if its ID is among the loaded ones. If the categories haven't
    // loaded, the record keeps its earlier category while the price range is still applied.
    const chosenCategory = this.Categories.items().find(({ Id }) => Id === this.categoryId());
    const filter = this.FilterModel()!;
    if (chosenCategory) filter.category = chosenCategory.Id;
    void this.close(Object.assign(filter, { priceRange: this.priceRange(), Name, isFilterApply: true }));
  }

  protected clear(): void {
    // Only the two flags change. The category and price range stay in the record, and the opener
    // decides what to show instead.
    void this.close(Object.assign(this.FilterModel()!, { isFilterClear: true, isFilterApply: false }));
  }
}
