import { Component, ElementRef, inject, input } from '@angular/core';
import { addIcons } from 'ionicons';
import { close } from 'ionicons/icons';
import { KIT } from '../../../components/kit.ts';
import { ProductListItemComponent } from '../../../components/product-list-item/product-list-item.component.ts';
import { SHARED } from '../../../components/shared.ts';
import type { SecondaryCategory } from '../../../records/vendor.ts';
import { DisplayLayout, ProductLayout, ProductSubType } from '../../../utility/enums.ts';
import { MenuSearchComponent } from './menu-search.component.ts';
import type { VendorMenu } from './vendor-menu.ts';

addIcons({ close });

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
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** Scrolls to a category. The browser's own scrolling gives way to the customer's finger. */
  async goToElement({ Id }: SecondaryCategory): Promise<void> {
    const block = this.element.querySelector(`[id="${Id}"]`);
    const scroller = await this.element.closest('ion-content')?.getScrollElement();
    if (!block || !scroller) return;
    // Dishes on the way take their real height only as they pass, so the first aim is a little off.
    const aimAgain = () => {
      const off = Math.abs(block.getBoundingClientRect().top - scroller.getBoundingClientRect().top);
      if (off < scroller.clientHeight) block.scrollIntoView({ behavior: 'smooth' });
    };
    scroller.addEventListener('scrollend', aimAgain, { once: true, signal: AbortSignal.timeout(3000) });
    block.scrollIntoView({ behavior: 'smooth' });
  }
}
