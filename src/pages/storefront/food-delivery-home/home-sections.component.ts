/*
 * Prepares the home page's tile rows and adds the product shelves later. Three lists from
 * HomeSections, of different record types, are turned into rows of one common shape, so the
 * template needs no knowledge of the records. Signals carry the data, so the rows follow their
 * lists without being rebuilt. Once the product lists and the vendors are past their first load,
 * an effect fetches the shelves' code, and a second effect creates the component in its container.
 */
import {
  Component,
  ViewContainerRef,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
  type Signal,
  type Type,
} from '@angular/core';
import { LabelnamePipe } from '../../../components/pipes/labelname.pipe.ts';
import { TitleCasePipe } from '../../../components/pipes/title-case.pipe.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import { SlidesComponent } from '../../../components/widgets/slides/slides.component.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import type { PagedList } from '../../../utility/lists/paged-list.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';
import { HomeSections } from './home-sections.ts';
import { NearByVendors } from './near-by-vendors.ts';
import { ShelfPlaceholderComponent } from './shelf-placeholder.component.ts';

/**
 * One entry of a row, reduced to what is displayed. The record itself stays inside open, which
 * therefore takes no argument.
 */
interface Tile {
  name: string;
  picture?: string;
  open: () => void;
}

/**
 * The signals are passed on unread, so whoever displays the row follows later changes.
 */
interface TileRow {
  title: string;
  hasFlatTiles?: true;
  isFirstLoad: Signal<boolean>;
  tiles: Signal<Tile[]>;
  seeAll: () => void;
}

/**
 * Supplies the two signal fields of a TileRow; the caller adds the title and seeAll. A brand with
 * the Name "A" and the PictureUrl "a.png" becomes a tile with that name and picture, whose open()
 * calls the given function with the whole brand.
 */
const tilesOf = <T extends { Name: string }>(
  row: PagedList<T>,
  pictureOf: (item: T) => string | undefined,
  open: (item: T) => void,
) => ({
  isFirstLoad: row.isFirstLoad,
  tiles: computed(() =>
    row.items().map((item) => ({ name: item.Name, picture: pictureOf(item), open: () => open(item) })),
  ),
});

/** Shows the rows between the header and the vendors. */
@Component({
  selector: 'app-home-sections',
  templateUrl: './home-sections.component.html',
  styleUrl: './home-sections.component.css',
  imports: [LabelnamePipe, ShelfHeadComponent, ShelfPlaceholderComponent, SlidesComponent, TitleCasePipe],
  host: {
    '[style.--banners]': 'values.bannerSlidesPerView',
    '[style.--dishes]': 'values.slidePreview',
    '[style.--tiles]': 'values.brandsSlidePreview',
  },
})
export class HomeSectionsComponent {
  protected readonly sections = inject(HomeSections);
  protected readonly values = inject(AppVariables);
  private readonly vendors = inject(NearByVendors);

  /** The component with the product cards. Its code is loaded after the vendors, which are more important. */
  protected readonly productShelves = signal<Type<unknown> | undefined>(undefined);
  /**
   * Undefined while the template has no element marked #shelves. Reading it as ViewContainerRef
   * gives a place to insert a component instead of the element.
   */
  private readonly shelvesContainer = viewChild('shelves', { read: ViewContainerRef });
  /**
   * One list still in its first load is enough to keep this false, so the shelves' code doesn't
   * compete with the vendors' first request.
   */
  private readonly areProductsReady = computed(
    () =>
      !this.sections.categoriesWithProductList.isFirstLoad() &&
      !this.sections.homePageProductList.isFirstLoad() &&
      !this.vendors.nearByVendorList.isFirstLoad(),
  );

  /**
   * Must stay below the sections field, which is read while this array is built. Although both
   * category rows hold categories, a tap in the first opens vendors and a tap in the second opens
   * products.
   */
  protected readonly rows: TileRow[] = [
    {
      title: 'Home.Categories.ColumnTitle',
      ...tilesOf(
        this.sections.categories,
        ({ PictureModel }) => PictureModel?.ImageUrl,
        (category) => this.sections.pages.openCategoryVendors(category),
      ),
      seeAll: () => this.sections.categoryList(),
    },
    {
      title: 'homepage.product.category.title',
      hasFlatTiles: true,
      ...tilesOf(
        this.sections.HomepageProductCategoryList,
        ({ PictureModel }) => PictureModel?.ImageUrl,
        (category) => this.sections.pages.openCategoryProducts(category),
      ),
      seeAll: () => this.sections.getHomepageProductCategoryList(),
    },
    {
      title: 'FoodDelivery.Brands',
      ...tilesOf(
        this.sections.brands,
        ({ PictureUrl }) => PictureUrl,
        (brand) => this.sections.pages.openBrandVendors(brand),
      ),
      seeAll: () => this.sections.brandList(),
    },
  ];

  constructor() {
    // Runs again only when the computed value changes, not for each list that finishes. A repeated
    // load would do no harm: the import yields the same class, and setting a signal to an equal
    // value triggers nothing.
    effect(() => this.areProductsReady() && void this.loadShelves());
    // Container and component class can arrive in either order; the effect reads both first, so it
    // runs again when the missing one appears.
    effect(() => {
      const [container, component] = [this.shelvesContainer(), this.productShelves()];
      // Without untracked, signals read while the component is created would become dependencies
      // of this effect, and a change to one would create the shelves a second time.
      if (container && component) untracked(() => container.createComponent(component));
    });
  }

  private async loadShelves(): Promise<void> {
    // The dynamic import keeps the product cards out of the code that the first screen needs. A
    // static import of the same file would undo that.
    const { ProductShelvesComponent } = await loadInBackground(() => import('./product-shelves.component.ts'));
    this.productShelves.set(ProductShelvesComponent);
  }
}
