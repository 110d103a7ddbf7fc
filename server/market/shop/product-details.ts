/*
 * Assembles the full record of one product for a viewer. It combines the fixed product data with
 * what changes while the server runs, namely the stock and the reviews, and converts prices to the
 * viewer's currency. Asking for a product with a data sheet also stores that sheet the first time,
 * through `goods.dataSheetPath`.
 */
import type { ProductDetailsModel } from '../../../src/records/shop.ts';
import { arrivals, delivery, sellers, type Product } from '../../data/shop.ts';
import { escapeHtml, nameIn, translate, type LanguageId } from '../../texts.ts';
import type { Market } from '../market.ts';
import { fromDollars, formatDollars, convertPrices } from '../money.ts';
import { attributeModels, type Viewer } from '../options.ts';
import { pictureOf } from './goods.ts';

const inStockText = ['{0} in stock', '{0} disponibles', 'متوفر: {0}'] as const;
const outOfStockText = ['Out of stock', 'Agotado', 'نفدت الكمية'] as const;

/**
 * Each run of other characters becomes one hyphen, so at most one is left to remove at each end:
 * "Mug, 2 pack!" gives "mug-2-pack". Accented letters are replaced too, and a name without Latin
 * letters or digits gives an empty text.
 */
const toUrlName = (name: string) =>
  name
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');

/**
 * The facts are plain text and are escaped, while `text` is inserted as it is, so it has to be
 * valid HTML already.
 */
const descriptionHtml = ({ facts, text }: Product) => {
  const rows = Object.entries(facts).map(
    ([name, value]) => `<li><b>${escapeHtml(name)}:</b> ${escapeHtml(value)}</li>`,
  );
  return `${text}<ul>${rows.join('')}</ul>`;
};

export function productDetails(
  market: Market,
  product: Product,
  language: LanguageId,
  viewer: Viewer,
): ProductDetailsModel {
  const { goods, goodsReviews } = market;
  // Read once, so that the buy button and the stock text agree.
  const unitsLeft = goods.unitsLeft(product.id);
  // Each product must name an existing seller, because the policies and the vendor below are read
  // from it.
  const seller = sellers.find(({ id }) => id === product.seller)!;
  const picture = pictureOf(product, viewer.site);
  const { currency } = viewer;
  // The switches compare with `false`, so a product that leaves them out can be bought, reviewed,
  // shared and put on a wishlist. The shipping policy is the product's own if it names one, and
  // otherwise the seller's; prices in either are converted.
  return {
    Id: product.id,
    Name: product.name,
    SeName: toUrlName(product.name),
    PageShareCode: product.shareable === false ? null : '',
    AddToCart: {
      DisableWishlistButton: product.wishlist === false,
      DisableBuyButton: product.buyable === false || unitsLeft <= 0,
    },
    PictureModels: [picture],
    DefaultPictureModel: picture,
    ProductPrice: { Price: formatDollars(product.price, currency), PriceValue: fromDollars(product.price, currency) },
    ProductReviewOverview: { AllowCustomerReviews: product.reviewable !== false, ...goodsReviews.ratingSum(product) },
    Sku: product.sku,
    IsFreeShipping: !!product.freeDelivery,
    DeliveryDate: nameIn({ name: product.arrives, ...arrivals[product.arrives] }, language),
    StockAvailability:
      unitsLeft > 0 ? translate(inStockText, language, unitsLeft) : translate(outOfStockText, language),
    ProductAttributes: attributeModels(product.id, product.options ?? [], viewer),
    ShortDescription: product.short,
    FullDescription: descriptionHtml(product),
    Warranty: product.warranty ?? null,
    IsWarrantyEnabled: !!product.warranty,
    DataSheetUrl: goods.dataSheetPath(product),
    IsDataSheetEnabled: !!product.dataSheet,
    ShippingPolicy: convertPrices(product.delivery ? delivery[product.delivery] : seller.delivery, currency),
    IsShippingPolicyEnabled: true,
    ReturnPolicy: seller.returns,
    IsReturnPolicyEnabled: true,
    VendorModel: { Id: seller.id, Name: seller.name },
  };
}
