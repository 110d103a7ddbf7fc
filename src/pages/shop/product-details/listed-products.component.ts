import { Component, inject, input, output, signal } from '@angular/core';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { ShelfHeadComponent } from '../../../components/widgets/shelf-head/shelf-head.component.ts';
import type { SuggestedProduct } from '../../../records/shop.ts';
import { GoodsCartService } from '../../../services/cart/goods-cart.service.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { ShopPages } from '../shop-pages.ts';

addIcons({ add });

/**
 * A list of related products on a product's page. Products without options can be put into the cart directly. For the
 * others, the product's own page opens.
 */
@Component({
  selector: 'app-listed-products',
  templateUrl: './listed-products.component.html',
  styles: `
    :host {
      display: block;
    }
  `,
  imports: [IONIC, SHARED, ShelfHeadComponent],
  host: { class: 'section' },
})
export class ListedProductsComponent {
  readonly products = input.required<readonly SuggestedProduct[]>();
  readonly productDetails = output<SuggestedProduct>();

  private readonly cart = inject(GoodsCartService);
  private readonly isInFront = inFront();
  private readonly pages = inject(ShopPages);
  /** The ids of the products that are being put into the cart. */
  protected readonly addingIds = signal<readonly number[]>([]);

  /** Despite its name, `IsProductOut` is 0 if the product is out of stock. */
  protected canAdd({ IsProductOut }: SuggestedProduct): boolean {
    return this.pages.canOrder && (IsProductOut === undefined || !!Number(IsProductOut));
  }

  protected async addtocart(product: SuggestedProduct): Promise<void> {
    const { Id, productDetailsVM } = product;
    if (productDetailsVM?.ProductAttributes.length) return this.productDetails.emit(product);
    if (this.addingIds().includes(Id)) return;
    this.addingIds.update((ids) => [...ids, Id]);
    const isAdded = await this.cart.add(Id, []);
    this.addingIds.update((ids) => ids.filter((id) => id !== Id));
    if (isAdded && this.isInFront()) this.pages.openCart();
  }
}
