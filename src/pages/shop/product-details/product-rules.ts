import { money } from '../../../common/money.ts';
import type { GoodsOptionChoice, ProductDetailsModel } from '../../../records/shop.ts';
import type { ProductAttribute, ProductAttributeValue } from '../../../records/storefront.ts';

export function chosenValue(
  choices: readonly GoodsOptionChoice[],
  { Id, Values }: ProductAttribute,
): ProductAttributeValue | undefined {
  const choice = choices.find(({ ProductAttributeMappingId }) => ProductAttributeMappingId === Id);
  const [value] = choice?.ProductAttributeSelectedValues ?? [];
  return Values.find((item) => item.Id === value?.ProductAttributeSelectedValueId);
}

/** Adds a choice and removes the earlier one for the same attribute. */
export const withChoice = (
  choices: readonly GoodsOptionChoice[],
  { Id, ProductId }: ProductAttribute,
  valueId: number,
): GoodsOptionChoice[] => [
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

/**
 * The price of one unit with the surcharges of the chosen options. If the server sent the price only as a text, that
 * text is returned unchanged.
 */
export function priceWithSurcharges(
  choices: readonly GoodsOptionChoice[],
  { ProductAttributes, ProductPrice }: Pick<ProductDetailsModel, 'ProductAttributes' | 'ProductPrice'>,
): string | undefined {
  const surcharges = ProductAttributes.map((item) => Number(chosenValue(choices, item)?.PriceAdjustmentValue ?? 0));
  const surcharge = surcharges.reduce((sum, amount) => sum + amount, 0);
  const { Price, PriceValue } = ProductPrice ?? {};
  const price = parseFloat(`${PriceValue}`);
  return surcharge && !Number.isNaN(price) ? money(price + surcharge, Price) : Price;
}

/** The average rating, rounded down to whole stars; 0 if there are no reviews. */
export function averageStars({ ProductReviewOverview: overview }: ProductDetailsModel): number {
  const { RatingSum, TotalReviews } = overview ?? { RatingSum: 0, TotalReviews: 0 };
  return Math.floor(Number(RatingSum) / Number(TotalReviews)) || 0;
}

export const factsOf = ({ DeliveryDate, Sku, StockAvailability }: ProductDetailsModel) =>
  [
    { label: 'Admin.Configuration.Settings.ProductEditor.DeliveryDate', value: DeliveryDate },
    { label: 'products.availability', value: StockAvailability },
    { label: 'admin.catalog.products.fields.sku', value: Sku },
  ].filter(({ value }) => value);

interface Section {
  /** The key of the label for the heading. */
  label: string;
  /** The text as HTML. */
  text?: string | null;
  /** The path of a file, for a section that has a file and no text. */
  file?: string | null;
}

/** Removes the escaped paragraph tag that some descriptions contain. It would be shown as text. */
const cleanDescription = (text: string | null) => text?.replace('&lt;p&gt;', '').replace('&lt;/p&gt;', '');

/** The information about a product, in sections. For a section without content, the page shows "not available". */
export const sectionsOf = (product: ProductDetailsModel): Section[] => [
  { label: 'products.Description', text: cleanDescription(product.FullDescription) },
  ...(product.IsWarrantyEnabled ? [{ label: 'products.Warranty', text: product.Warranty }] : []),
  ...(product.IsDataSheetEnabled ? [{ label: 'products.Datasheet', file: product.DataSheetUrl }] : []),
  ...(product.IsShippingPolicyEnabled ? [{ label: 'products.Shippingpolicy', text: product.ShippingPolicy }] : []),
  ...(product.IsReturnPolicyEnabled ? [{ label: 'products.Returnpolicy', text: product.ReturnPolicy }] : []),
];
