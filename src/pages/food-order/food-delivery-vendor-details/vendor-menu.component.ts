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
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ProductListItemComponent } from '../../../components/widgets/product-list-item/product-list-item.component.ts';
import type { SecondaryCategory } from '../../../records/vendor.ts';
import { scrollBehavior } from '../../../utility/pages/motion.ts';
import { MenuSearchComponent } from './menu-search.component.ts';
import type { VendorMenu } from './vendor-menu.ts';

addIcons({ close });

const rowsAtOnce = 12;

/** The dishes by category. It stands by itself so that nothing else on the page makes a thousand of them look again. */
@Component({
  selector: 'app-vendor-menu',
  templateUrl: './vendor-menu.component.html',
  styleUrl: './vendor-menu.component.css',
  imports: [KIT, MenuSearchComponent, ProductListItemComponent, SHARED],
})
export class VendorMenuComponent {
  readonly menu = input.required<VendorMenu>();
  readonly vendorClosedMessage = input('');

  protected readonly List = ProductLayout.List;
  protected readonly Vertical = DisplayLayout.Vertical;
  protected readonly Veg = ProductSubType.Veg;

  /** So many dishes stand on the page. They come a few at a time, since all at once would hold up the next tap. */
  private readonly placed = linkedSignal({ source: () => this.menu().chosen(), computation: () => rowsAtOnce });
  protected readonly sections = computed(() => {
    let room = this.placed();
    return this.menu()
      .sections()
      .map((section) => {
        const count = section.Products.length;
        const Products = count <= room ? section.Products : section.Products.slice(0, room);
        room = Math.max(0, room - count);
        return { ...section, Products, count };
      });
  });
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly search = viewChild<unknown, ElementRef<HTMLElement>>(MenuSearchComponent, { read: ElementRef });

  constructor() {
    effect((stop) => {
      if (this.placed() >= this.menu().vendorProducts().length) return;
      const frame = requestAnimationFrame(() => this.placed.update((placed) => placed + rowsAtOnce));
      stop(() => cancelAnimationFrame(frame));
    });
    effect(() => {
      this.menu().searched();
      if (this.element.getBoundingClientRect().top < 0) this.element.scrollIntoView(); // what it finds stands there
    });
  }

  /** Whether some of the menu's own search is still below the upper edge of what scrolls. */
  showsSearchBelow(scroller: HTMLElement): boolean {
    const { bottom = -Infinity } = this.search()?.nativeElement.getBoundingClientRect() ?? {};
    return bottom > scroller.getBoundingClientRect().top;
  }

  goToElement({ Id }: SecondaryCategory): void {
    this.placed.set(Infinity);
    afterNextRender(() => void this.scrollTo(`[id="${Id}"]`), { injector: this.injector });
  }

  /** The browser's own scrolling gives way to the customer's finger. */
  private async scrollTo(selector: string): Promise<void> {
    const block = this.element.querySelector(selector);
    const scroller = await this.element.closest('ion-content')?.getScrollElement();
    if (!block || !scroller) return;
    // Dishes on the way take their real height only as they pass, so the first aim is a little off.
    const aimAgain = () => {
      const off = Math.abs(block.getBoundingClientRect().top - scroller.getBoundingClientRect().top);
      if (off < scroller.clientHeight) block.scrollIntoView({ behavior: scrollBehavior() });
    };
    scroller.addEventListener('scrollend', aimAgain, { once: true, signal: AbortSignal.timeout(3000) });
    block.scrollIntoView({ behavior: scrollBehavior() });
  }
}
