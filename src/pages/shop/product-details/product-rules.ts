import { money } from '../../../common/money.ts';
import type { GoodsChoice, ProductDetailsModel } from '../../../records/shop.ts';
import type { ProductAttribute, ProductAttributeValue } from '../../../records/storefront.ts';

/** What has been chosen of an attribute. */
export function chosenValue(
  choices: readonly GoodsChoice[],
  { Id, Values }: ProductAttribute,
): ProductAttributeValue | undefined {
  const choice = choices.find(({ ProductAttributeMappingId }) => ProductAttributeMappingId === Id);
  const [value] = choice?.ProductAttributeSelectedValues ?? [];
  return Values.find((one) => one.Id === value?.ProductAttributeSelectedValueId);
}

/** The choices with a new one: an attribute has one at most, and the last one made stands last. */
export const withChoice = (
  choices: readonly GoodsChoice[],
  { Id, ProductId }: ProductAttribute,
  valueId: number,
): GoodsChoice[] => [
  ...choices.filter(({ ProductAttributeMappingId }) => ProductAttributeMappingId !== Id),
  {
    ProductAttributeSelectedValues: [
      { CustomerEnterQuantity: '1', ProductAttributeSelectedValueId: valueId, ProductId },
    ],
    ProductId,
    UpdatedShoppingCartItemId: ProductId,
    ProductAttributeMappingId: Id,
  },
];

/** What a unit costs with what is chosen of it. Without its number the price stays as it was written. */
export function priceWith(
  choices: readonly GoodsChoice[],
  { ProductAttributes, ProductPrice }: Pick<ProductDetailsModel, 'ProductAttributes' | 'ProductPrice'>,
): string | undefined {
  const surcharges = ProductAttributes.map((one) => Number(chosenValue(choices, one)?.PriceAdjustmentValue ?? 0));
  const surcharge = surcharges.reduce((sum, amount) => sum + amount, 0);
  const { Price, PriceValue } = ProductPrice ?? {};
  const price = parseFloat(`${PriceValue}`);
  return surcharge && !Number.isNaN(price) ? money(price + surcharge, Price) : Price;
}

/** The full stars of a product; none before its first review. */
export function averageStars({ ProductReviewOverview: overview }: ProductDetailsModel): number {
  const { RatingSum, TotalReviews } = overview ?? { RatingSum: 0, TotalReviews: 0 };
  return Math.floor(Number(RatingSum) / Number(TotalReviews)) || 0;
}

/** The lines that say something, by their labels. */
export const facts = ({ DeliveryDate, Sku, StockAvailability }: ProductDetailsModel) =>
  [
    { name: 'Admin.Configuration.Settings.ProductEditor.DeliveryDate', value: DeliveryDate },
    { name: 'products.availability', value: StockAvailability },
    { name: 'admin.catalog.products.fields.sku', value: Sku },
  ].filter(({ value }) => value);

interface Chapter {
  /** A label's key. */
  name: string;
  /** HTML. */
  text?: string | null;
  /** The path of a file in place of a text. */
  file?: string | null;
}

/** Some descriptions come with a paragraph whose tags would be read as words. */
const cleanDescription = (text: string | null) => text?.replace('&lt;p&gt;', '').replace('&lt;/p&gt;', '');

/** What there is to read about a product. An empty part says that it is. */
export const chapters = (product: ProductDetailsModel): Chapter[] => [
  { name: 'products.Description', text: cleanDescription(product.FullDescription) },
  ...(product.IsWarrantyEnabled ? [{ name: 'products.Warranty', text: product.Warranty }] : []),
  ...(product.IsDataSheetEnabled ? [{ name: 'products.Datasheet', file: product.DataSheetUrl }] : []),
  ...(product.IsShippingPolicyEnabled ? [{ name: 'products.Shippingpolicy', text: product.ShippingPolicy }] : []),
  ...(product.IsReturnPolicyEnabled ? [{ name: 'products.Returnpolicy', text: product.ReturnPolicy }] : []),
];
