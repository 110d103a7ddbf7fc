import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  viewChild,
} from '@angular/core';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { DisplayLayout, ProductLayout, ProductSubType } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import type { SecondaryCategory } from '../../../records/vendor.ts';
import { scrollBehavior } from '../../../utility/pages/motion.ts';
import { nextPaint } from '../../../utility/pages/next-paint.ts';
import { MenuSearchComponent } from './menu-search.component.ts';
import type { VendorMenu } from './vendor-menu.ts';

addIcons({ close });

const dishesPerFrame = 12;

/**
 * Shows the dishes by category. It is a separate component so that Angular doesn't check a thousand dishes again when
 * something else on the page changes.
 */
@Component({
  selector: 'app-vendor-menu',
  templateUrl: './vendor-menu.component.html',
  styleUrl: './vendor-menu.component.css',
  imports: [IONIC, MenuSearchComponent, ProductListItemComponent, SHARED],
})
export class VendorMenuComponent {
  readonly menu = input.required<VendorMenu>();
  readonly vendorClosedMessage = input('');

  protected readonly List = ProductLayout.List;
  protected readonly Vertical = DisplayLayout.Vertical;
  protected readonly Veg = ProductSubType.Veg;

  /** How many dishes are rendered. They are added in small groups, because rendering all at once blocks the page. */
  private readonly renderedDishCount = linkedSignal({
    source: () => this.menu().chosenSubTypeIds(),
    computation: () => dishesPerFrame,
  });
  protected readonly sections = computed(() => {
    let remainingDishCount = this.renderedDishCount();
    return this.menu()
      .sections()
      .map((section) => {
        const count = section.Products.length;
        const Products = count <= remainingDishCount ? section.Products : section.Products.slice(0, remainingDishCount);
        remainingDishCount = Math.max(0, remainingDishCount - count);
        return { ...section, Products, count };
      });
  });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly search = viewChild<unknown, ElementRef<HTMLElement>>(MenuSearchComponent, { read: ElementRef });

  constructor() {
    effect((onCleanup) => {
      if (this.renderedDishCount() >= this.menu().vendorProducts().length) return;
      const frame = requestAnimationFrame(() => this.renderedDishCount.update((count) => count + dishesPerFrame));
      onCleanup(() => cancelAnimationFrame(frame));
    });
    effect(() => {
      this.menu().appliedSearch();
      if (this.element.getBoundingClientRect().top < 0) this.element.scrollIntoView(); // show the first search results
    });
  }

  /** Whether the search field above the dishes is still visible. */
  isSearchVisible(scroller: HTMLElement): boolean {
    const { bottom = -Infinity } = this.search()?.nativeElement.getBoundingClientRect() ?? {};
    return bottom > scroller.getBoundingClientRect().top;
  }

  goToElement({ Id }: SecondaryCategory): void {
    this.renderedDishCount.set(Infinity);
    afterNextRender(() => void this.scrollTo(`[id="${Id}"]`), { injector: this.injector });
  }

  /** Scrolls to a category with `scrollIntoView()`, because the customer can't interrupt Ionic's own scrolling. */
  private async scrollTo(selector: string): Promise<void> {
    const category = this.element.querySelector(selector);
    const scroller = await this.element.closest('ion-content')?.getScrollElement();
    if (!category || !scroller) return;
    // The closed list of categories gives the focus back to its button, which would stop the scrolling in Safari.
    await nextPaint();
    category.scrollIntoView({ behavior: scrollBehavior() });
    // Dishes get their real height only when they become visible, so the first scroll can miss the category.
    if (await scrollingEnds(scroller)) category.scrollIntoView({ behavior: scrollBehavior() });
  }
}

/**
 * Waits until the page has stood still for a moment. Returns false if the customer has moved it in the meantime. (Safari
 * has the event "scrollend" only since 26.2.)
 */
function scrollingEnds(scroller: HTMLElement): Promise<boolean> {
  return new Promise((resolve) => {
    const listeners = new AbortController();
    const { signal } = listeners;
    const end = (isUndisturbed: boolean) => {
      clearTimeout(timer);
      listeners.abort();
      resolve(isUndisturbed);
    };
    const wait = () => setTimeout(() => end(true), 150);
    let timer = wait();
    const waitAgain = () => {
      clearTimeout(timer);
      timer = wait();
    };
    scroller.addEventListener('scroll', waitAgain, { signal });
    for (const event of ['pointerdown', 'wheel', 'keydown']) addEventListener(event, () => end(false), { signal });
  });
}
