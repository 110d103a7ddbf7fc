/*
 * Looks up the shop's products by id, category or name, and offers their stock, pictures and data
 * sheets. The products are fixed data, indexed once when the module loads, while the stock is kept
 * by the catalogue under the same ids. `find` is the strict way in: it refuses an unknown id, so
 * its callers can rely on getting a product, whereas the searches just return an empty list.
 */
import { searchMatcher } from '../../../src/common/search-matcher.ts';
import type { SuggestedProduct } from '../../../src/records/shop.ts';
import { categories, products, type Product } from '../../data/shop.ts';
import { Refusal } from '../../refusal.ts';
import { formatDollars } from '../money.ts';
import { attributeModels, type Viewer } from '../options.ts';
import type { StoredFiles } from '../stored-files.ts';
import type { Catalogue } from '../vendor/catalogue.ts';
import { makeDataSheet } from './data-sheet.ts';

const unknownProductText = [
  'This product is no longer in the shop.',
  'Este producto ya no está en la tienda.',
  'هذا المنتج لم يعد في المتجر.',
] as const;

const productsById = new Map(products.map((product) => [product.id, product]));

/**
 * There is one picture for each product, so both sizes have the same URL. `siteUrl` must end in
 * "/", because the path is simply appended.
 */
export const pictureOf = ({ id }: Product, siteUrl: string) => {
  const url = `${siteUrl}pictures/dish/${id}.webp`;
  return { ImageUrl: url, FullSizeImageUrl: url };
};

/** The products of the general shop, and their stock. */
export class Goods {
  private readonly catalogue: Catalogue;
  private readonly files: StoredFiles;
  /**
   * Remembers the stored sheets by product id, so that a sheet is stored only once.
   */
  private readonly dataSheetPaths = new Map<number, string>();

  constructor(catalogue: Catalogue, files: StoredFiles) {
    this.catalogue = catalogue;
    this.files = files;
  }

  /**
   * Accepts an id of any type: the text "12" finds product 12, and something that isn't a number
   * is refused like an unknown id.
   */
  find(id: unknown): Product {
    const product = productsById.get(Number(id));
    if (!product) throw new Refusal(unknownProductText);
    return product;
  }

  /**
   * Includes the products of direct subcategories, but goes no deeper. If 5 is the parent of 6,
   * and 6 of 7, category 5 gives the products of 5 and 6.
   */
  inCategory(categoryId: number): Product[] {
    const ids = [categoryId, ...categories.filter(({ parent }) => parent === categoryId).map(({ id }) => id)];
    return products.filter(({ category }) => ids.includes(category));
  }

  findByName(text: string): Product[] {
    const matches = searchMatcher(text);
    return products.filter(({ name }) => matches(name));
  }

  unitsLeft(productId: number): number {
    return this.catalogue.unitsLeft(productId);
  }

  reduceStock(productId: number, units: number): void {
    this.catalogue.reduceStock(productId, units);
  }

  dataSheetPath(product: Product): string | null {
    if (!product.dataSheet) return null;
    const name = `${product.sku}.pdf`;
    // The sheet is passed on as a function, so making it is left to the file store.
    const content = () => makeDataSheet(product);
    const storeDataSheet = () => this.files.store({ name, type: 'application/pdf', content });
    // `??` calls `storeDataSheet` only if no path is known yet. Calling it beforehand would store
    // the file again on each request.
    const path = this.dataSheetPaths.get(product.id) ?? storeDataSheet();
    this.dataSheetPaths.set(product.id, path);
    return path;
  }

  /** A product in short form, as it is suggested on the page of another product. */
  summary(id: number, viewer: Viewer): SuggestedProduct {
    // An unknown id throws a refusal here, so a suggestion must refer to an existing product.
    const product = this.find(id);
    return {
      Id: product.id,
      Name: product.name,
      DefaultPictureModel: pictureOf(product, viewer.site),
      ProductPrice: { Price: formatDollars(product.price, viewer.currency) },
      // Despite its name, 1 means that the product can be bought.
      IsProductOut: this.unitsLeft(id) > 0 && product.buyable !== false ? 1 : 0,
      productDetailsVM: { ProductAttributes: attributeModels(id, product.options ?? [], viewer) },
    };
  }
}
