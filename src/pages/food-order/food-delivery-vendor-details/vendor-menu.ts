import { computed, effect, signal } from '@angular/core';
import { ProductSubType } from '../../../common/enums.ts';
import type { MenuProduct, SecondaryCategory, VendorProductMenuCategory } from '../../../records/vendor.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { menuSections } from './menu.ts';

const firstPageRowCount = 50;
const pageDelayMs = 100;
const subTypes = [
  { id: ProductSubType.Veg, name: 'Veg' },
  { id: ProductSubType.Non_Veg, name: 'Non-Veg' },
];

/**
 * A vendor's menu. All its pages are loaded one after another. The search works as soon as the first page is loaded.
 */
export class VendorMenu {
  readonly pages: PagedList<MenuProduct, VendorProductMenuCategory>;
  readonly vendorMenuCategories = signal<readonly SecondaryCategory[]>([]);

  /** The products from before a reload. They stay visible until their page is loaded again. */
  private readonly previousProducts = signal<readonly MenuProduct[]>([]);
  readonly chosenSubTypes = signal<readonly number[]>([]);
  private rowCount = firstPageRowCount;

  /** The text in the search field. */
  readonly searchtext = signal('');
  /** The text of the last search. The menu shows only the products that match it. */
  readonly appliedSearch = signal('');
  readonly isSearching = computed(() => this.appliedSearch().trim() !== '');

  /** Whether every page is loaded, or one has failed. Filters and counts are hidden until then. */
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
    subTypes
      .filter(({ id }) => this.vendorProducts().some(({ ProductSubTypeId }) => ProductSubTypeId === id))
      .map((subType) => ({ ...subType, isSelect: this.chosenSubTypes().includes(subType.id) })),
  );

  readonly sections = computed(() => {
    const subTypes = this.menuSubTypeList().flatMap(({ id, isSelect }) => (isSelect ? [id] : []));
    return menuSections(this.vendorMenuCategories(), this.vendorProducts(), { subTypes, search: this.appliedSearch() });
  });
  readonly isEmpty = computed(() => this.sections().every(({ matches }) => matches.size === 0));

  /** Must be created in an injection context, because it uses an effect. */
  constructor(
    fetch: (page: number, rowCount: number) => Promise<VendorProductMenuCategory | undefined>,
    onFailure: (failure: unknown) => void,
  ) {
    this.pages = new PagedList(({ page }) => fetch(page, page ? this.rowCount : firstPageRowCount), {
      read: ({ NumberOfRecords, SecondaryCategories, productOverviewVM }, { page }) => {
        if (!page) this.vendorMenuCategories.set(SecondaryCategories);
        this.rowCount = NumberOfRecords || firstPageRowCount;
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
        const nextPageTimer = setTimeout(() => void this.pages.next(), pageDelayMs);
        onCleanup(() => clearTimeout(nextPageTimer));
      }
    });
  }

  /** Loads the menu of a newly opened vendor, without filters or a search. */
  open(): void {
    this.previousProducts.set([]);
    this.vendorMenuCategories.set([]);
    this.chosenSubTypes.set([]);
    this.clearSearch();
    this.isMenuCategoriesLoadedCompleted.set(false);
    void this.pages.restart({ clear: true });
  }

  reload(): void {
    this.previousProducts.set(this.vendorProducts());
    void this.pages.restart();
  }

  toggleFilter(subType: number): void {
    this.chosenSubTypes.update((chosen) =>
      chosen.includes(subType) ? chosen.filter((chosenType) => chosenType !== subType) : [...chosen, subType],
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
