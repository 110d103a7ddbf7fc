import { computed, effect, signal } from '@angular/core';
import { ProductSubType } from '../../../common/enums.ts';
import type { MenuProduct, SecondaryCategory, VendorProductMenuCategory } from '../../../records/vendor.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { menuSections } from './menu.ts';

const dishesInFirstRequest = 50;
const pauseBetweenRequestsMs = 100;
const productSubTypes = [
  { id: ProductSubType.Veg, name: 'Veg' },
  { id: ProductSubType.Non_Veg, name: 'Non-Veg' },
];

/**
 * A vendor's menu. Its products are loaded in several requests, one after another. The search already works after the
 * first one.
 */
export class VendorMenu {
  readonly pages: PagedList<MenuProduct, VendorProductMenuCategory>;
  readonly vendorMenuCategories = signal<readonly SecondaryCategory[]>([]);

  /** The products from before a reload. They stay visible until they are loaded again. */
  private readonly previousProducts = signal<readonly MenuProduct[]>([]);
  readonly chosenSubTypeIds = signal<readonly number[]>([]);
  private rowCount = dishesInFirstRequest;

  /** The text in the search field. */
  readonly searchtext = signal('');
  /** The text of the last search. The menu shows only the products that match it. */
  readonly appliedSearch = signal('');
  readonly isSearching = computed(() => this.appliedSearch().trim() !== '');

  /** Whether all products are loaded, or loading has failed. Filters and counts are hidden until then. */
  readonly isMenuCategoriesLoadedCompleted = signal(false);
  readonly isMenuDataLoaded = computed(() => !this.pages.isFirstLoad());

  readonly vendorProducts = computed(() => {
    const products = this.pages.items();
    if (this.pages.hasEnded()) return products;
    const reloadedIds = new Set(products.map(({ Id }) => Id));
    return [...products, ...this.previousProducts().filter(({ Id }) => !reloadedIds.has(Id))];
  });

  /** A filter button for each product type in the menu. */
  readonly menuSubTypeList = computed(() =>
    productSubTypes
      .filter(({ id }) => this.vendorProducts().some(({ ProductSubTypeId }) => ProductSubTypeId === id))
      .map((subType) => ({ ...subType, isSelect: this.chosenSubTypeIds().includes(subType.id) })),
  );

  readonly sections = computed(() => {
    const subTypeIds = this.menuSubTypeList().flatMap(({ id, isSelect }) => (isSelect ? [id] : []));
    return menuSections(this.vendorMenuCategories(), this.vendorProducts(), {
      subTypeIds,
      search: this.appliedSearch(),
    });
  });
  private readonly matchCount = computed(() => this.sections().reduce((sum, { matches }) => sum + matches.size, 0));
  readonly isEmpty = computed(() => !this.matchCount());
  /** How many products match the search; undefined if the customer hasn't searched, or while products are loading. */
  readonly resultCount = computed(() =>
    this.isSearching() && this.isMenuCategoriesLoadedCompleted() ? this.matchCount() : undefined,
  );

  /** Must be created in an injection context, because it uses an effect. */
  constructor(
    fetch: (page: number, rowCount: number) => Promise<VendorProductMenuCategory | undefined>,
    onFailure: (failure: unknown) => void,
  ) {
    this.pages = new PagedList(({ page }) => fetch(page, page ? this.rowCount : dishesInFirstRequest), {
      read: ({ NumberOfRecords, SecondaryCategories, productOverviewVM }, { page }) => {
        if (!page) this.vendorMenuCategories.set(SecondaryCategories);
        this.rowCount = NumberOfRecords || dishesInFirstRequest;
        return productOverviewVM;
      },
      onFailure,
    });
    effect((onCleanup) => {
      const { hasEnded, hasFailed, isFirstLoad, isLoading } = this.pages;
      if (isFirstLoad() || isLoading()) return;
      if (hasEnded() || hasFailed()) {
        this.isMenuCategoriesLoadedCompleted.set(true);
      } else {
        const nextPageTimer = setTimeout(() => void this.pages.next(), pauseBetweenRequestsMs);
        onCleanup(() => clearTimeout(nextPageTimer));
      }
    });
  }

  /** Loads the menu from the beginning, and clears the filters and the search. */
  load(): void {
    this.previousProducts.set([]);
    this.vendorMenuCategories.set([]);
    this.chosenSubTypeIds.set([]);
    this.clearSearch();
    this.isMenuCategoriesLoadedCompleted.set(false);
    void this.pages.restart({ clear: true });
  }

  reload(): void {
    this.previousProducts.set(this.vendorProducts());
    void this.pages.restart();
  }

  toggleFilter(subTypeId: number): void {
    this.chosenSubTypeIds.update((chosen) =>
      chosen.includes(subTypeId) ? chosen.filter((id) => id !== subTypeId) : [...chosen, subTypeId],
    );
  }

  search(): void {
    this.appliedSearch.set(this.searchtext());
  }

  clearSearch(): void {
    this.searchtext.set('');
    this.appliedSearch.set('');
  }
}
