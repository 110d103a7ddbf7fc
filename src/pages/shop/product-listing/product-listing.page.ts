/*
 * Shows a paged product list whose origin, the source, is read from the navigation state. Each new
 * source resets the filter and goes through showCategory, as do the filter modal and a choice of
 * sub-category. showCategory stores the category and price range and restarts the PagedList, which
 * calls fetch for each page. The replies flow back through read, which also takes the
 * sub-categories and price limits from them. The filter record is shared with the modal, which
 * writes into it directly.
 */
import { Component, computed, effect, inject, linkedSignal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { DisplayLayout, ProductLayout } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { ListedProducts, ProductFilterModel } from '../../../records/shop.ts';
import type { ProductCategory, ProductOverview } from '../../../records/storefront.ts';
import { EventsService } from '../../../services/events.service.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { ProductApiService } from '../../../services/server/product-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { GoodsPlaceholderComponent } from '../goods-placeholder.component.ts';
import {
  allPrices,
  listingSource,
  createEmptyFilter,
  pagingOf,
  type ProductBatch,
  type ListingState,
} from './listing-source.ts';

/**
 * 60 is the smallest number that 2, 3, 4 and 5 all divide. Another size must be a multiple of it,
 * or some layouts would show a gap at the end of a group.
 */
const productsPerGroup = 60;

/** Lists the products of a category, a seller or a manufacturer, or the featured products of the home page. */
@Component({
  selector: 'app-product-listing',
  templateUrl: './product-listing.page.html',
  styleUrl: './product-listing.page.css',
  imports: [GoodsPlaceholderComponent, IONIC, ProductListItemComponent, SHARED, ShelfHeadComponent],
})
export class ProductListingPage {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly orderService = inject(OrderService);
  private readonly productApi = inject(ProductApiService);
  private readonly values = inject(AppVariables);

  protected readonly productLayout = ProductLayout.List;
  protected readonly displayLayout = DisplayLayout.Vertical;
  protected readonly toShowFilterButton = false;

  private readonly state = navigationState<ListingState>();
  protected readonly cartKind = computed(() => (this.state()?.opensOptions ? 'food' : 'goods'));
  /**
   * A setting that is missing, zero or not a number falls back to the app's default count.
   */
  private readonly pageSize = Number(this.values.PagingRecordCount) || this.values.recordPerPageCount;
  private readonly source = computed(() => listingSource(this.state()));
  private readonly initialCategory = computed(() => {
    const source = this.source();
    return source?.mode === 'category' ? source.record : undefined;
  });
  /** The category whose products are shown. Choosing a sub-category or using the filter changes it. */
  private readonly category = linkedSignal(() => this.initialCategory());
  /**
   * The current category's name comes first, so the title follows the filter and the
   * sub-categories. Sellers and manufacturers use the name of their record, and featured products
   * have no title here.
   */
  protected readonly title = computed(() => {
    const source = this.source();
    return this.category()?.Name ?? (source && 'record' in source ? source.record.Name : undefined);
  });

  protected readonly subCategories = signal<readonly ProductCategory[]>([]);
  protected readonly products = new PagedList<ProductOverview, ProductBatch>(({ page }) => this.fetch(page), {
    pageSize: this.pageSize,
    // Only a batch with a SubCategories key carries category data. The check also narrows the type
    // for readCategoryData.
    read: (batch, { page }) => {
      if ('SubCategories' in batch) this.readCategoryData(batch, page);
      return batch.Products;
    },
  });

  /**
   * The products in groups, so that the browser needn't draw groups outside the screen. A group fills whole rows,
   * whether a row has two, three, four or five products.
   */
  protected readonly productGroups = computed(() => {
    // 130 products give three groups of 60, 60 and 10. An empty list gives no group.
    const products = this.products.items();
    return Array.from({ length: Math.ceil(products.length / productsPerGroup) }, (_, index) =>
      products.slice(index * productsPerGroup, (index + 1) * productsPerGroup),
    );
  });

  /** The chosen filter. The filter modal changes this record. */
  private filter = createEmptyFilter();
  /**
   * The range as the text that the server gets, lower and upper price joined by a hyphen. It is
   * kept apart from the filter record, which the modal can change before a new list is requested.
   */
  private priceRange = allPrices;

  constructor() {
    redirectIfMissing(this.source, '/app');
    // Only a change of the source may run this again. Without untracked, signals read while the
    // list restarts could become dependencies too, and choosing a sub-category could then reset
    // the page to its first category.
    effect(() => {
      if (!this.source()) return;
      untracked(() => {
        this.filter = createEmptyFilter();
        this.showCategory(this.initialCategory(), allPrices);
      });
    });
    inject(EventsService)
      .reloadedhomepageProduct.pipe(takeUntilDestroyed())
      .subscribe(() => void this.products.refresh());
  }

  private readCategoryData({ Products: [first], SubCategories }: ListedProducts, page: number): void {
    // Pages count from 0. Only the first one sets the sub-categories, so loading more products
    // leaves them alone.
    if (!page) this.subCategories.set(SubCategories);
    // The price limits come from the first product of a batch. An empty batch keeps the earlier
    // limits, so the filter still has a range to offer.
    if (first) Object.assign(this.filter, { minPrice: first.MinPrice, maxPrice: first.MaxPrice });
  }

  /**
   * Without a second argument the current price range stays, so a move to a sub-category keeps the
   * filtered prices. The category and range must be set before the restart, because fetch reads
   * both.
   */
  protected showCategory(category: ProductCategory | undefined, priceRange = this.priceRange): void {
    this.category.set(category);
    this.priceRange = priceRange;
    this.subCategories.set([]);
    void this.products.restart({ clear: true });
  }

  protected async openFilter(): Promise<void> {
    const { common, filter } = this;
    // This must be read before the modal opens. The modal changes this same record, so afterwards
    // the flag would tell the new state and not the old one.
    const wasApplied = filter.isFilterApply;
    // With no filter applied, the modal starts at the category that the page was opened with. For
    // other sources it gets an empty record, which marks no category.
    if (!wasApplied) filter.category = this.initialCategory() ?? {};
    // The dynamic import keeps the filter's code out of this page's own bundle until the filter is
    // opened.
    const component = loadNow(async () => (await import('../product-filter/product-filter.page.ts')).ProductFilterPage);
    const answer = await this.dialogs.open<ProductFilterModel>(
      component,
      { FilterModel: filter },
      { enterAnimation: common.enterAnimatiFilterModal(), leaveAnimation: common.leaveanimationFilterModal() },
    );
    // Three outcomes are possible. An applied filter restarts the list, for example with the range
    // '1-501'. A cleared filter restores the first category and all prices, but only if a filter
    // was in force before. Closing without an answer, or clearing when nothing was applied, leaves
    // the list as it is.
    if (answer?.isFilterApply) {
      const { category, Name, priceRange } = answer;
      const Id = Number(typeof category === 'object' ? category.Id : category);
      const current = this.category();
      // The current record is copied with a new ID and name, so its other fields still come from
      // the category before. Without a chosen name the current one stays. If the source isn't a
      // category, the value remains undefined.
      this.showCategory(
        current && { ...current, Id, Name: Name ?? current.Name },
        `${priceRange.lower}-${priceRange.upper}`,
      );
    } else if (answer && wasApplied) {
      this.showCategory(this.initialCategory(), allPrices);
    }
  }

  private async fetch(page: number): Promise<ProductBatch | undefined> {
    const { common, orderService } = this;
    const source = this.source()!;
    switch (source.mode) {
      case 'featured':
        // This reply is a bare list, so it is wrapped to match the shape that read expects.
        return { Products: await common.ask(orderService.getHomepageProductlist(page, this.pageSize), 'r') };
      case 'category': {
        // Only the category request sends the price range; the other sources ignore it. The ID
        // comes from the current category and not from the source, so sub-categories and the
        // filter take effect. The server counts these pages from 1, hence page + 1, while the
        // other requests pass the page as it is.
        const priceFilter = { PriceRangeFilter: this.priceRange };
        return common.ask(this.productApi.getProductByCategories(this.category()!.Id, page + 1, priceFilter));
      }
      case 'vendor':
        return common.ask(orderService.getProductsByVendorId(pagingOf(page), source.record.Id), 'r');
      case 'manufacturer':
        return common.ask(orderService.getProductsByManufacturerId(pagingOf(page), source.record.Id), 'r');
    }
  }
}
