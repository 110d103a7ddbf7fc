/*
 * Builds the app's home screens and search: nearby and favourite vendors, banners, brands,
 * categories and dishes. Most data comes from `market.storefrontSearch`, chosen by shop type, and
 * is then mapped to the app's models by `categoryModel`, `brandModel` or `catalogue.overview`.
 * Where a request names no shop type, some handlers turn to the general shop instead. Results are
 * encrypted field by field under one-letter keys, and many lists go through `listWithCount`, which
 * adds their count. The bookmark action is the one that changes stored data.
 */
import type { CategoryListReply, FoundProduct } from '../../src/records/shop.ts';
import type {
  AppLinkData,
  BookmarkRequest,
  FoundVendor,
  HomepageBanner,
  HomepageBrand,
  ProductCategory,
  PagedProducts,
} from '../../src/records/storefront.ts';
import { encryptJson } from '../cipher.ts';
import { bannerPath } from '../data/translations.ts';
import { home, type Category, type Home } from '../data/vendors.ts';
import type { VendorSearch } from '../market/storefront/discovery.ts';
import { Refusal } from '../refusal.ts';
import { success, type Actions, type Context } from './action.ts';
import { withPicture, shopCategories } from './shop.ts';

/**
 * Limits the dishes shown with each category on the home page. Lists that have a page size in the
 * request don't use it.
 */
const dishesPerCategory = 10;

const unknownVendorText = [
  'That vendor has left the market.',
  'Ese comercio ya no está en el mercado.',
  'لم يعد هذا المتجر في السوق.',
] as const;

/**
 * The count is the length of the list unless the caller passes another. A paged list must pass its
 * total: for 10 dishes out of 37, `l` has to say 37, or the list would seem to end after the first
 * page.
 */
const listWithCount = <T>(list: readonly T[], count = list.length) => ({ r: encryptJson(list), l: encryptJson(count) });

const categoryModel = (category: Category, context: Context): ProductCategory =>
  withPicture(category, 'category', context);

/**
 * Brand names go out as they are stored, whereas `withPicture` passes names through `demoText` for
 * the language.
 */
const brandModel = ({ id, name }: Home['brands'][number], { site }: Context): HomepageBrand => ({
  Id: id,
  Name: name,
  PictureUrl: `${site}pictures/brand/${id}.webp`,
});

/**
 * In these requests `d` is the shop type. Most handlers put it through `Number`, even where its
 * type says number: this turns "2" into 2, which strict comparisons need, and leaves real numbers
 * unchanged.
 */
export const storefront: Actions = {
  'POST FoodDeliveryHome/GetFoodDeliveryNearByVendor': ({ a, d }: { a: VendorSearch; d: number }, context) => ({
    b: !context.market.settings.storefront.shopTypesWithoutVendors.includes(Number(d)),
    r: encryptJson(context.market.storefrontSearch.findNearby(a, Number(d), context)),
  }),

  'POST FoodDeliveryHome/GetFoodDeliveryPreferredVendors': ({ a }: { a: VendorSearch }, context) => ({
    r: encryptJson(context.market.storefrontSearch.favouriteVendors(a, context)),
  }),

  'POST FoodDeliveryHome/GetFoodDeliveryPreferredProducts': ({ a }: { a: VendorSearch }, context) => {
    const { catalogue, storefrontSearch } = context.market;
    // There may be no customer in the context, in which case `favouriteDishes` is called with
    // undefined instead of an id.
    const dishes = storefrontSearch.favouriteDishes(context.customer?.id);
    // `NumberOfRecords` counts all favourites, not just this page. `startIndex` is a position in
    // the list and not a page number: 20 with a `RecordCount` of 10 gives the dishes at 20 to 29.
    return {
      r: encryptJson<PagedProducts>({
        NumberOfRecords: dishes.length,
        productOverviewVM: dishes
          .slice(a.startIndex, a.startIndex + a.RecordCount)
          .map((dish) => catalogue.overview(dish, context)),
      }),
    };
  },

  'POST FoodDeliveryHome/GetSubCategoriesById': ({ r }: { r: number }, context) => ({
    r: encryptJson(context.market.storefrontSearch.subCategories(r).map((one) => categoryModel(one, context))),
  }),

  'POST FoodDeliveryHome/AddDeleteVendorBookmark': (
    { r }: { r: BookmarkRequest & { VendorId: number } },
    { market, member },
  ) => {
    // The check comes before the change, so a refused request leaves the favourites untouched. It
    // applies whatever `Status` says, for removing a bookmark as well as for adding one.
    if (!market.catalogue.vendor(r.VendorId)) throw new Refusal(unknownVendorText);
    market.favourites.set(member.id, 'vendors', r.VendorId, r.Status);
    return success;
  },

  'POST FoodDeliveryHome/GetHomepageBanners': ({ d }: { d: string }, { language, site }) => ({
    r: encryptJson<HomepageBanner[]>(
      home.banners
        .filter(({ shopType }) => shopType === Number(d))
        .map(({ id, redirection, url, vendor }) => ({
          BannerUrl: bannerPath(id, language),
          RedirectionId: redirection,
          VendorId: vendor ?? 0,
          ExternalUrl: url ? new URL(url, site).href : '',
        })),
    ),
  }),

  'GET Common/GetAppLinkData': () => ({
    r: encryptJson<AppLinkData[]>(
      home.apps.map(({ android, ios, name, on }, index) => ({
        AppIcon: `pictures/app/${index}.webp`,
        AppName: name,
        Status: on,
        PlayStoreUrl: android,
        IosUrl: ios,
      })),
    ),
  }),

  'POST Catalog/GetHomepageCategories': ({ d }: { d?: number }, context) =>
    listWithCount(
      d === undefined
        ? shopCategories(({ home }) => !!home, context)
        : context.market.storefrontSearch.categories(d, 'featured').map((one) => categoryModel(one, context)),
    ),

  'POST Catalog/HomepageProductCategories': ({ d }: { d: number }, context) =>
    listWithCount(
      context.market.storefrontSearch.categories(Number(d), 'listed').map((one) => categoryModel(one, context)),
    ),

  'POST Category/GetAllCategory': (
    { d, s: { PageNumber, PageSize } }: { d: string; s: { PageNumber: number; PageSize: number } },
    context,
  ) => {
    const { storefrontSearch, settings } = context.market;
    // A shop type of 0 selects the general shop, where only categories without a parent are
    // listed. Text that is no number gives NaN and ends up there too.
    const categories = Number(d)
      ? storefrontSearch.mainCategories(Number(d)).map((one) => categoryModel(one, context))
      : shopCategories(({ parent }) => !parent, context);
    // Pages count from 0: page 1 with a size of 20 covers the indexes 20 to 39. The reply contains
    // no total.
    const CategoryModel = categories.slice(PageNumber * PageSize, (PageNumber + 1) * PageSize);
    const { ShowProductCategoriesWithProductsOnHomepage } = settings.storefront;
    return {
      r: encryptJson<CategoryListReply>({
        CategoryModel,
        CommonSettings: { ShowProductCategoriesWithProductsOnHomepage },
      }),
    };
  },

  'POST Catalog/GetHomepageCategoriesWithProducts': ({ d: shopType }: { d: number }, context) => {
    const { catalogue, storefrontSearch } = context.market;
    return listWithCount(
      storefrontSearch.categories(Number(shopType), 'shelf').map((category): ProductCategory => {
        // The dishes are cut before they are turned into overviews, so at most ten are built for
        // each category. A category without dishes still appears, with an empty list.
        const dishes = storefrontSearch.popularDishes(Number(shopType), category.id).slice(0, dishesPerCategory);
        return {
          ...categoryModel(category, context),
          Products: dishes.map((dish) => catalogue.overview(dish, context)),
        };
      }),
    );
  },

  'POST Catalog/GetHomepageProducts': (
    { a: pageNumber, b: pageSize, d: shopType }: { a: string; b: string; d: string },
    context,
  ) => {
    const { catalogue, storefrontSearch } = context.market;
    const dishes = storefrontSearch.popularDishes(Number(shopType));
    // The page number and size arrive as text. Without `Number`, the end of the slice would be
    // joined as text: a start of 20 and a size of "10" would give "2010" instead of 30.
    const start = Number(pageNumber) * Number(pageSize);
    const page = dishes.slice(start, start + Number(pageSize)).map((dish) => catalogue.overview(dish, context));
    // Here the count differs from the length of the list, so the number of all dishes is passed
    // along.
    return listWithCount(page, dishes.length);
  },

  'POST Catalog/GetHomepageBrands': ({ d, h }: { d: number; h: boolean }, context) =>
    listWithCount(context.market.storefrontSearch.brands(Number(d), h).map((brand) => brandModel(brand, context))),

  'POST Catalog/SearchCategoryProductsVendor': (
    { a: latitude, c: longitude, d: shopType, r: text }: { a: string; c: string; d?: string; r: string },
    context,
  ) => {
    const { catalogue, storefrontSearch, goods } = context.market;
    // Without a shop type, the search covers the goods of the general shop by name, and `r` holds
    // products. With one, `r` holds brands, while vendors, categories and dishes come under `h`,
    // `g` and `l`. The reader of the reply must know which search it asked for.
    if (!shopType)
      return { r: encryptJson(goods.findByName(text).map(({ id, name }): FoundProduct => ({ Id: id, Name: name }))) };
    // The position is a pair with latitude first and longitude second. Both are plain numbers, so
    // swapping them would cause no type error.
    const results = storefrontSearch.search(text, Number(shopType), [Number(latitude), Number(longitude)]);
    return {
      h: encryptJson<FoundVendor[]>(results.vendors.map(({ id, name }) => ({ Id: id, Name: name }))),
      r: encryptJson(results.brands.map((brand) => brandModel(brand, context))),
      g: encryptJson(results.categories.map((category) => categoryModel(category, context))),
      l: encryptJson(results.dishes.map((dish) => catalogue.overview(dish, context))),
    };
  },

  'GET Customer/GetCustomerMenuInfo': (_request, { customer }) => ({
    r: customer
      ? encryptJson({ Username: customer.memberNumber, FullName: `${customer.firstName} ${customer.lastName}` })
      : '',
  }),
};
