import { products, type Product } from '../../data/shop.ts';
import { Refusal } from '../../refusal.ts';
import type { Catalogue } from '../vendor/catalogue.ts';

const unknownProduct = [
  'This product is no longer in the shop.',
  'Este producto ya no está en la tienda.',
  'هذا المنتج لم يعد في المتجر.',
] as const;

const byId = new Map(products.map((product) => [product.id, product]));

/** What the general shop sells, and how much of it is left. */
export class Goods {
  readonly all: readonly Product[] = products;
  private readonly catalogue: Catalogue;

  constructor(catalogue: Catalogue) {
    this.catalogue = catalogue;
  }

  /** Refuses when there is no such product. */
  find(id: unknown): Product {
    const product = byId.get(Number(id));
    if (!product) throw new Refusal(unknownProduct);
    return product;
  }

  left(productId: number): number {
    return this.catalogue.left(productId);
  }

  /** Sold units leave the stock; those of a cancelled order come back as a negative number. */
  take(productId: number, units: number): void {
    this.catalogue.take(productId, units);
  }
}
