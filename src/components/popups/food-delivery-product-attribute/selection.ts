import { AttributeControlType } from '../../../common/enums.ts';
import { roundToCents, money } from '../../../common/money.ts';
import type { ProductAttributeSelection } from '../../../records/food-order.ts';
import type { ProductAttribute, ProductAttributeValue, ProductPrice } from '../../../records/storefront.ts';

/**
 * The chosen values of a product's attributes, in the form in which they are sent. The attribute that was changed last
 * comes last.
 */
export type Selection = readonly ProductAttributeSelection[];

const { Checkboxes, ColorSquares, DropdownList, ImageSquares, RadioList } = AttributeControlType;
const shownTypes: number[] = [DropdownList, RadioList, Checkboxes, ColorSquares, ImageSquares];
const listTypes: number[] = [DropdownList, RadioList, Checkboxes];

export const shownAttributes = (attributes: readonly ProductAttribute[]) =>
  attributes.filter(({ AttributeControlType: type, Values }) => shownTypes.includes(type) && Values.length);

const preselectedValues = ({ Values }: ProductAttribute) => Values.filter(({ IsPreSelected }) => IsPreSelected);

/** Creates the record of one attribute with its chosen values. `extraFields` are added to the record of each value. */
function selectionEntry(
  { Id, ProductId }: ProductAttribute,
  values: readonly ProductAttributeValue[],
  extraFields: { attributeSelectedValues?: [] } = { attributeSelectedValues: [] },
): ProductAttributeSelection {
  return {
    ProductId,
    UpdatedShoppingCartItemId: ProductId,
    ProductAttributeMappingId: Id,
    PriceAdjustmentValue: roundToCents(values.reduce((sum, { PriceAdjustmentValue }) => sum + PriceAdjustmentValue, 0)),
    ProductAttributeSelectedValues: values.map((value) => ({
      EnteredQuantity: 1,
      ProductAttributeSelectedValueId: value.Id,
      ProductId,
      ...extraFields,
    })),
    attributeSelectedValues: [],
  };
}

/**
 * Selects the values that the server has marked as preselected. A list that allows one choice takes the first of them.
 * A colour or picture square is selected only if no other value is preselected in its attribute or those before it.
 */
export function selectPreselected(attributes: readonly ProductAttribute[]): Selection {
  let preselectedCount = 0;
  return attributes.flatMap((attribute) => {
    const values = preselectedValues(attribute);
    preselectedCount += values.length;
    const isList = listTypes.includes(attribute.AttributeControlType);
    if (!isList && preselectedCount !== 1) return [];
    const chosenValues = attribute.AttributeControlType === Checkboxes ? values : values.slice(0, 1);
    return chosenValues.map((value) => selectionEntry(attribute, [value]));
  });
}

export const chosenValueIds = (selection: Selection, attribute: ProductAttribute): number[] =>
  selection
    .filter(({ ProductAttributeMappingId: id }) => id === attribute.Id)
    .flatMap((item) => item.ProductAttributeSelectedValues.map((value) => value.ProductAttributeSelectedValueId));

/** Chooses a value. A check box is added to the other chosen ones, or removed if it was already chosen. */
export function choose(selection: Selection, attribute: ProductAttribute, valueId: number): Selection {
  const others = selection.filter(({ ProductAttributeMappingId: id }) => id !== attribute.Id);
  const valuesWithIds = (ids: number[]) => ids.flatMap((id) => attribute.Values.filter((value) => value.Id === id));
  if (attribute.AttributeControlType !== Checkboxes) {
    return [...others, { EnteredQuantity: 1, ...selectionEntry(attribute, valuesWithIds([valueId])) }];
  }
  const previousIds = chosenValueIds(selection, attribute);
  const otherIds = previousIds.filter((id) => id !== valueId);
  const chosenIds = otherIds.length < previousIds.length ? otherIds : [...previousIds, valueId];
  return [...others, { EnteredQuantity: 1, ...selectionEntry(attribute, valuesWithIds(chosenIds), {}) }];
}

/**
 * The price including the chosen options. If nothing is preselected or chosen, or the server sent no number, the
 * server's own text is returned.
 */
export function priceWithOptions(
  price: ProductPrice | null,
  attributes: readonly ProductAttribute[],
  selection: Selection,
): string {
  const { Price = '', PriceValue } = price ?? {};
  const hasChosenOptions = selection.length > 0 || attributes.some((attribute) => preselectedValues(attribute).length);
  if (!hasChosenOptions || typeof PriceValue !== 'number') return Price;
  const sum = selection.reduce((total, { PriceAdjustmentValue }) => total + PriceAdjustmentValue, PriceValue);
  return money(sum, Price);
}
