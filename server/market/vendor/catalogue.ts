import { ProductSubType } from '../../../src/common/enums.ts';
import type { ProductOverview } from '../../../src/records/storefront.ts';
import { categories, products, stores } from '../../data/shop.ts';
import { home, menus, vendors, type Dish, type Menu, type NumberedOption, type Vendor } from '../../data/vendors.ts';
import type { Carts } from '../food-order/food-carts.ts';
import { fromDollars, formatDollars } from '../money.ts';
import { attributeModels, type Viewer } from '../options.ts';
import type { Favourites } from '../storefront/favourites.ts';

/** A dish from a vendor's menu, or a product of the general shop. */
export interface DishInfo extends Omit<Dish, 'options'> {
  vendor: Vendor;
  /** Id of a category of the marketplace. `sectionId` is different: it is a section of the vendor's own menu. */
  categoryId: number;
  options: NumberedOption[];
}

/**
 * Returns the options of a dish, with ids for them and their values. The ids are calculated from the dish's id and the
 * positions, so they are the same after every start of the server.
 */
const addOptionIds = ({ id: dishId, options = [] }: Dish, menu: Menu): NumberedOption[] =>
  options.map((key, index) => {
    const { values, ...option } = menu.options[key];
    const id = dishId * 10 + index + 1;
    return { ...option, id, values: values.map((value, valueIndex) => ({ ...value, id: id * 100 + valueIndex + 1 })) };
  });

const menuDishes = vendors.flatMap((vendor) => {
  const menu = menus.get(vendor.id)!;
  const categoryIdBySection = new Map(menu.categories.map(({ id: sectionId, categoryId }) => [sectionId, categoryId]));
  return menu.products.map((dish): DishInfo => ({
    ...dish,
    vendor,
    options: addOptionIds(dish, menu),
    categoryId: dish.categoryId ?? categoryIdBySection.get(dish.sectionId)!,
  }));
});
const shopProducts = products.map(({ category, options = [], seller, short: summary, ...product }): DishInfo => ({
  ...product,
  vendor: stores.find(({ id }) => id === seller)!,
  sectionId: category, // the general shop has no menus
  categoryId: category,
  text: summary,
  options,
}));
const dishesById = new Map([...menuDishes, ...shopProducts].map((dish) => [dish.id, dish]));

/** A dish in a list, as operators' servers send it. The app doesn't need the two fields about the cart. */
type OverviewWithCart = ProductOverview & { CartQuantity: number; shoppingCartItemId: number };

export class Catalogue {
  /** The food vendors. The sellers of the general shop are not included. */
  readonly vendors = vendors;
  readonly categories = home.categories;
  private readonly stockByDish = new Map(
    [...dishesById.values()].flatMap(({ id, stock }) => (stock === undefined ? [] : [[id, stock]])),
  );
  private readonly carts: Carts;
  private readonly favourites: Favourites;

  constructor(carts: Carts, favourites: Favourites) {
    this.carts = carts;
    this.favourites = favourites;
  }

  vendor(id: number): Vendor | undefined {
    return [...vendors, ...stores].find((vendor) => vendor.id === id);
  }

  dish(id: number): DishInfo | undefined {
    return dishesById.get(id);
  }

  dishesOf(vendorId: number): DishInfo[] {
    return [...dishesById.values()].filter(({ vendor }) => vendor.id === vendorId);
  }

  /**
   * The sections of a vendor's menu, in the order in which they are shown. Sellers of the general shop have no menu, so
   * the categories of their products are returned.
   */
  sections(vendorId: number): { id: number; name: string }[] {
    const sectionIds = new Set(this.dishesOf(vendorId).map((dish) => dish.sectionId));
    return menus.get(vendorId)?.categories ?? categories.filter(({ id }) => sectionIds.has(id));
  }

  allDishes(): DishInfo[] {
    return [...dishesById.values()];
  }

  /** The ids of a category, its subcategories, their subcategories and so on. */
  categoryAndSubcategoryIds(categoryId: number): number[] {
    const subcategories = home.categories.filter(({ parent }) => parent === categoryId);
    return [categoryId, ...subcategories.flatMap(({ id }) => this.categoryAndSubcategoryIds(id))];
  }

  unitsLeft(dishId: number): number {
    return this.stockByDish.get(dishId) ?? Infinity;
  }

  /** Removes sold units from the stock. A negative number puts units back. */
  reduceStock(dishId: number, units: number): void {
    if (this.stockByDish.has(dishId)) this.stockByDish.set(dishId, this.unitsLeft(dishId) - units);
  }

  overview(dish: DishInfo, viewer: Viewer): OverviewWithCart {
    const { currency, customer, site } = viewer;
    const price = (amount: number) => formatDollars(amount, currency);
    const cartLines = this.carts.linesOfDish(customer?.id, dish.id);
    const url = `${site}pictures/dish/${dish.id}.webp`;
    return {
      Id: dish.id,
      Name: dish.name,
      ShortDescription: dish.text || null,
      FullDescription: null,
      ProductSubTypeId: dish.veg === undefined ? 0 : dish.veg ? ProductSubType.Veg : ProductSubType.Non_Veg,
      DefaultPictureModel: { ImageUrl: url, FullSizeImageUrl: `${site}pictures/wide-dish/${dish.id}.webp` },
      ProductPrice: {
        Price: price(dish.price),
        OldPrice: dish.oldPrice ? price(dish.oldPrice) : null,
        PercentageOff: dish.oldPrice ? Math.round((1 - dish.price / dish.oldPrice) * 100) : null,
        PriceValue: fromDollars(dish.price, currency),
        FreeTrialPrice: dish.trial ? price(dish.trial) : null,
      },
      AvailableForOrderNote: dish.note ?? '',
      IsOutOfStock: this.unitsLeft(dish.id) <= 0,
      Published: dish.published !== false,
      IsOrderEnabled: !dish.planOnly,
      IsSubscriptionEnabled: !!dish.plan || !!dish.planOnly,
      DisableBuyButton: dish.buyable === false,
      IsOpen: !dish.vendor.closed,
      IsFavourite: this.favourites.has(customer?.id, 'dishes', dish.id),
      ProductAttributes: attributeModels(dish.id, dish.options, viewer),
      CartQuantity: cartLines.reduce((sum, { quantity }) => sum + quantity, 0),
      shoppingCartItemId: cartLines[0]?.id ?? 0,
      VendorId: dish.vendor.id,
      VendorClosedMessage: dish.vendor.closed ?? '',
      ShelfLife: dish.shelfLife ?? 0,
    };
  }
}
