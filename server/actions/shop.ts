/*
 * Serves the general shop: banners, manufacturers, product lists, product details, reviews and
 * recommendations by mail. Several handlers come from factories that are called once, when the
 * `shop` table is built, with the mark, owner or list that tells the routes apart. Product lists
 * are first narrowed to ids or products and then turned into the app's models by the catalogue or
 * by `goods`. `withPicture` and `shopCategories` are exported because the storefront builds its
 * category models with them as well.
 */
import type {
  AddProductReview,
  BannerAdvertisement,
  ListedProducts,
  Manufacturer,
  ProductRecommendation,
  PriceFilter,
  ProductPaging,
  ProductReviews,
} from '../../src/records/shop.ts';
import type { ProductCategory } from '../../src/records/storefront.ts';
import { encryptJson } from '../cipher.ts';
import { banners, categories, makers, products, type GoodsCategory, type Product } from '../data/shop.ts';
import { bannerPath, demoText } from '../data/translations.ts';
import { productDetails } from '../market/shop/product-details.ts';
import type { DishInfo } from '../market/vendor/catalogue.ts';
import { translate } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { withEncryptedRefusal } from './encrypt-refusal.ts';

/**
 * Both kinds of paged list use this size, but they count differently: the lists by maker or seller
 * start at page 0, the lists by category at page 1.
 */
const productsPerPage = 10;

const reviewThanksText = ['Thank you for your review.', 'Gracias por tu opinión.', 'شكرًا على تقييمك.'] as const;

/** A category or manufacturer with the URL of its picture. `folder` is the folder in this URL. */
export const withPicture = (
  { id, name }: { id: number; name: string },
  folder: string,
  { language, site }: Context,
) => {
  // `site` is joined without a slash, so it has to end with one. Id 7 in the folder `maker` gives
  // `pictures/maker/7.webp` after it, and the same picture serves as preview and full size.
  const url = `${site}pictures/${folder}/${id}.webp`;
  return { Id: id, Name: demoText(name, language), PictureModel: { ImageUrl: url, FullSizeImageUrl: url } };
};

/** Returns the categories of the general shop that `isChosen` accepts. Food vendors have other categories. */
export const shopCategories = (isChosen: (category: GoodsCategory) => boolean, context: Context): ProductCategory[] =>
  categories.filter(isChosen).map((category) => withPicture(category, 'goods-category', context));

/**
 * The request is ignored, so both manufacturer routes return the complete list without paging.
 */
const manufacturers = (_request: unknown, context: Context) => ({
  ...success,
  r: encryptJson(makers.map((maker): Manufacturer => withPicture(maker, 'maker', context))),
});

/**
 * Only the id of each entry is used, and the dish is looked up again in the catalogue. That is why
 * shop products and vendor dishes can share this helper. The `!` relies on each id being known to
 * the catalogue.
 */
const overviews = (list: readonly (Product | DishInfo)[], context: Context) => {
  const { catalogue } = context.market;
  return list.map(({ id }) => catalogue.overview(catalogue.dish(id)!, context));
};

/**
 * The mark is also the name of the product's property, so the filter can read it directly. It runs
 * on each request, not when the action is created.
 */
const productsMarked = (mark: 'featured' | 'bestSeller') => (_request: unknown, context: Context) => ({
  ...success,
  r: encryptJson(
    overviews(
      products.filter((product) => product[mark]),
      context,
    ),
  ),
});

/** Returns an action that lists one page of a manufacturer's or a seller's products. */
const productsByMakerOrSeller =
  (owner: 'maker' | 'seller') =>
  ({ r, s: { PageNumber } }: { r: string; s: ProductPaging }, context: Context) => {
    // Page 0 starts at product 0 and page 2 at product 20. A page past the end gives an empty
    // list, because `slice` doesn't fail there. The owner's id comes as text and needs `Number`
    // for the strict comparison.
    const start = PageNumber * productsPerPage;
    const page = products.filter((product) => product[owner] === Number(r)).slice(start, start + productsPerPage);
    return { r: encryptJson({ Products: overviews(page, context) }) };
  };

/**
 * The argument names the property of the product that holds the ids of the other products, so one
 * function serves both lists.
 */
const relatedGoods =
  (list: 'related' | 'alsoBought') =>
  ({ r }: { r: string }, context: Context) => {
    const { goods } = context.market;
    return { r: encryptJson(goods.find(r)[list].map((id) => goods.summary(id, context))) };
  };

export const shop: Actions = {
  'GET Home/GetBannerAdvertisements': (_request, { language, site }) => ({
    r: encryptJson(banners.map(({ id }): BannerAdvertisement => ({ PictureUrl: site + bannerPath(id, language) }))),
  }),

  'POST Catalog/HomePageManufacturers': manufacturers,
  'POST Catalog/ManufacturerAll': manufacturers,
  'POST Product/GetHomepageProducts': productsMarked('featured'),
  'POST Product/GetHomepageBestSellers': productsMarked('bestSeller'),
  'POST Catalog/ProductByManufacturer': productsByMakerOrSeller('maker'),
  'POST Catalog/ProductByVendors': productsByMakerOrSeller('seller'),

  'POST Product/GetProductsByCategories': (
    { a: id, c: page, s: { PriceRangeFilter } }: { a: number; c: number; s: Partial<PriceFilter> },
    context,
  ): ListedProducts => {
    const { catalogue, storefrontSearch, goods } = context.market;
    // An id found in the catalogue belongs to a vendor category, which has a shop type. Any other
    // id is taken as a category of the general shop. The same test decides below where the
    // subcategories come from.
    const category = catalogue.categories.find((one) => one.id === id);
    const foundProducts = overviews(
      category ? storefrontSearch.popularDishes(category.shopType, id) : goods.inCategory(id),
      context,
    );
    // The prices are collected before the filter, so the lowest and highest price describe the
    // whole category and don't shrink with the chosen range. Their positions match
    // `foundProducts`, which the filter below relies on.
    const prices = foundProducts.map(({ ProductPrice }) => ProductPrice!.PriceValue);
    // Without products these become Infinity and -Infinity, but then there is no product to carry
    // them into the reply.
    const [MinPrice, MaxPrice] = [Math.min(...prices), Math.max(...prices)];
    // "50-120" gives 50 and 120, and both ends belong to the range. "30" alone sets only the lower
    // end, and a missing filter lets all prices from 0 up through.
    const [fromPrice = 0, toPrice = Infinity] = PriceRangeFilter?.split('-').map(Number) ?? [];
    // Pages start at 1 here, so page 2 begins at index 10. The slice must follow the price filter,
    // or pages would come out short.
    const start = (page - 1) * productsPerPage;
    return {
      Products: foundProducts
        .filter((_, index) => prices[index] >= fromPrice && prices[index] <= toPrice)
        .slice(start, start + productsPerPage)
        .map((product) => ({ ...product, MinPrice, MaxPrice })),
      SubCategories: category
        ? storefrontSearch.subCategories(id).map((one) => withPicture(one, 'category', context))
        : shopCategories(({ parent }) => parent === id, context),
    };
  },

  'POST Product/ProductDetails': ({ r }: { r: string }, context) => {
    const { language, market } = context;
    return { r: encryptJson(productDetails(market, market.goods.find(r), language, context)) };
  },

  'POST Product/RelatedProducts': relatedGoods('related'),
  'POST Product/ProductsAlsoPurchased': relatedGoods('alsoBought'),

  'POST Product/ProductReviews': ({ r }: { r: string }, { language, market: { goods, goodsReviews } }) => {
    const product = goods.find(r);
    return {
      r: encryptJson<ProductReviews>({ ProductName: product.name, Items: goodsReviews.ofProduct(product, language) }),
    };
  },

  'POST Product/ProductReviewsAdd': (
    { r, s: { AddProductReview: review } }: { r: string; s: { AddProductReview: AddProductReview } },
    context,
  ) =>
    withEncryptedRefusal(context, () => {
      // The lookup of the product and the adding both run inside the callback, so a refusal from
      // either one passes through `withEncryptedRefusal`.
      const { customer, language, market } = context;
      market.goodsReviews.add(market.goods.find(r), customer, review);
      return { ...success, r: encryptJson({ AddProductReview: { Result: translate(reviewThanksText, language) } }) };
    }),

  'GET Product/GetEmailAFriend': (_request, { member }) => ({ YourEmailAddress: member.email }),

  'POST Product/ProductEmailAFriendSend': (
    { s: mail }: { s: ProductRecommendation },
    { language, market: { goods, recommendations }, member },
  ) => ({ r: encryptJson(recommendations.send(goods.find(mail.ProductId), member, mail, language)) }),
};
