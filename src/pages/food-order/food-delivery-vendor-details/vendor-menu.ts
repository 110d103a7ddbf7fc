import { computed, effect, signal } from '@angular/core';
import { ProductSubType } from '../../../common/enums.ts';
import type { MenuProduct, SecondaryCategory, VendorProductMenuCategory } from '../../../records/vendor.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { menuSections } from './menu.ts';

const firstRowCount = 50;
const pauseMs = 100;
const subTypes = [
  { id: ProductSubType.Veg, name: 'Veg' },
  { id: ProductSubType.Non_Veg, name: 'Non-Veg' },
];

/** A vendor's menu. It comes page by page until it is complete; chips and search apply from the first page on. */
export class VendorMenu {
  readonly pages: PagedList<MenuProduct, VendorProductMenuCategory>;
  readonly vendorMenuCategories = signal<readonly SecondaryCategory[]>([]);

  /** What was there before a reload stays until its page is renewed: nobody loses the dish they are looking at. */
  private readonly earlier = signal<readonly MenuProduct[]>([]);
  readonly chosen = signal<readonly number[]>([]);
  private rowCount = firstRowCount;

  /** The text of the search boxes, and the one that was sent with the search key. */
  readonly searchtext = signal('');
  readonly searched = signal('');
  readonly isSearching = computed(() => this.searched().trim() !== '');

  /** Every page is there, or one has failed: what has come gets its chips and counts. */
  readonly isMenuCategoriesLoadedCompleted = signal(false);
  readonly isMenuDataLoaded = computed(() => !this.pages.isFirstLoad());

  readonly vendorProducts = computed(() => {
    const products = this.pages.items();
    if (this.pages.hasEnded()) return products;
    const renewed = new Set(products.map(({ Id }) => Id));
    return [...products, ...this.earlier().filter(({ Id }) => !renewed.has(Id))];
  });

  /** A chip for each sub-type that the menu holds. */
  readonly menuSubTypeList = computed(() =>
    subTypes
      .filter(({ id }) => this.vendorProducts().some(({ ProductSubTypeId }) => ProductSubTypeId === id))
      .map((subType) => ({ ...subType, isSelect: this.chosen().includes(subType.id) })),
  );

  readonly sections = computed(() => {
    const subTypes = this.menuSubTypeList().flatMap(({ id, isSelect }) => (isSelect ? [id] : []));
    return menuSections(this.vendorMenuCategories(), this.vendorProducts(), { subTypes, search: this.searched() });
  });
  readonly isEmpty = computed(() => this.sections().every(({ found }) => found.size === 0));

  /** Has to be made where effects can be. */
  constructor(
    fetch: (page: number, rowCount: number) => Promise<VendorProductMenuCategory | undefined>,
    failed: (failure: unknown) => void,
  ) {
    this.pages = new PagedList(({ page }) => fetch(page, page ? this.rowCount : firstRowCount), {
      read: ({ NumberOfRecords, SecondaryCategories, productOverviewVM }, { page }) => {
        if (!page) this.vendorMenuCategories.set(SecondaryCategories);
        this.rowCount = NumberOfRecords || firstRowCount;
        return productOverviewVM;
      },
      onFailure: failed,
    });
    effect((stop) => {
      const { hasEnded, hasFailed, isFirstLoad, isLoading } = this.pages;
      if (isFirstLoad() || isLoading()) return;
      if (hasEnded() || hasFailed()) {
        this.isMenuCategoriesLoadedCompleted.set(true);
      } else {
        const next = setTimeout(() => void this.pages.next(), pauseMs);
        stop(() => clearTimeout(next));
      }
    });
  }

  /** Begins with another vendor's menu. */
  open(): void {
    this.earlier.set([]);
    this.vendorMenuCategories.set([]);
    this.chosen.set([]);
    this.clearSearch();
    this.isMenuCategoriesLoadedCompleted.set(false);
    void this.pages.restart({ clear: true });
  }

  reload(): void {
    this.earlier.set(this.vendorProducts());
    void this.pages.restart();
  }

  toggleFilter(subType: number): void {
    this.chosen.update((chosen) =>
      chosen.includes(subType) ? chosen.filter((one) => one !== subType) : [...chosen, subType],
    );
  }

  search(): void {
    this.searched.set(this.searchtext());
  }

  clearSearch(): void {
    this.searchtext.set('');
    this.searched.set('');
  }
}
