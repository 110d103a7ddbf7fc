/*
 * Handles the options of a product, from showing them to pricing what was chosen. attributeModels
 * describes the options for the app, findChoices checks the values that come back, and
 * priceWithChoices adds their surcharges to the price. Surcharges stay in dollars inside a Choice
 * and are converted only when a price is calculated or shown.
 */
import { AttributeControlType } from '../../src/common/enums.ts';
import type { ProductAttribute } from '../../src/records/storefront.ts';
import type { NumberedOption } from '../data/vendors.ts';
import { Refusal } from '../refusal.ts';
import type { Customer } from './account/customers.ts';
import { roundToCents, fromDollars, formatDollars } from './money.ts';

export interface Choice {
  attributeId: number;
  valueId: number;
  name: string;
  surcharge: number;
}

export interface Viewer {
  customer?: Customer;
  currency: number;
  site: string; // the site's URL, ending in "/"; the paths of pictures are relative to it
}

/** The fields of a submitted choice that the server reads. */
export interface Selection {
  ProductAttributeMappingId: number;
  ProductAttributeSelectedValues: readonly { ProductAttributeSelectedValueId: number }[];
}

const chooseOneText = ['Please choose: {0}.', 'Elige una opción: {0}.', 'يرجى الاختيار: {0}.'] as const;
const choiceNotOfferedText = [
  'That choice is no longer offered. Please open the product again.',
  'Esa opción ya no se ofrece. Vuelve a abrir el producto.',
  'هذا الخيار لم يعد متاحًا. افتح المنتج من جديد.',
] as const;

/**
 * Finds the chosen values, with their names and surcharges. Refuses unknown values. Each option needs exactly one
 * value, except for options with checkboxes.
 */
export function findChoices(options: readonly NumberedOption[], selections: readonly Selection[]): Choice[] {
  // Each key joins option and value, such as "7/1", so a value counts only under its own option.
  // Values sent twice collapse into one.
  const chosenKeys = new Set(
    selections.flatMap(({ ProductAttributeMappingId: attribute, ProductAttributeSelectedValues: values }) =>
      values.map(({ ProductAttributeSelectedValueId: value }) => `${attribute}/${value}`),
    ),
  );
  // Deleting a key returns true only if it was there, so the filter picks the chosen values and
  // uses up their keys. The result follows the order of the options, not that of the request.
  const choices = options.flatMap(({ id: attributeId, name: option, control, values }) => {
    const selected = values
      .map(({ id: valueId, name, surcharge = 0 }) => ({ attributeId, valueId, name, surcharge }))
      .filter(({ valueId }) => chosenKeys.delete(`${attributeId}/${valueId}`));
    const allowsSeveral = AttributeControlType[control] === AttributeControlType.Checkboxes;
    // Both no value and two values are refused here, while checkboxes may stay empty.
    if (!allowsSeveral && selected.length !== 1) throw new Refusal(chooseOneText, [option]);
    return selected;
  });
  // Keys that are left match no offered value. If option 7 offers 1 and 2, then "7/1" with "7/9"
  // leaves "7/9" and is refused.
  if (chosenKeys.size) throw new Refusal(choiceNotOfferedText);
  return choices;
}

/**
 * Ignores the order. Comparing lengths and then one direction is enough as long as no value id
 * occurs twice in a list.
 */
export const areSameChoices = (first: readonly Choice[], second: readonly Choice[]): boolean =>
  first.length === second.length && second.every(({ valueId }) => first.some((choice) => choice.valueId === valueId));

/**
 * The price with all choices, in the given currency. Each surcharge is converted and rounded separately, because
 * customers see it separately.
 */
export const priceWithChoices = (price: number, choices: readonly Choice[], currency?: number): number =>
  roundToCents(
    fromDollars(price, currency) + choices.reduce((sum, { surcharge }) => sum + fromDollars(surcharge, currency), 0),
  );

export const attributeModels = (
  productId: number,
  options: readonly NumberedOption[],
  { currency, site }: Viewer,
): ProductAttribute[] =>
  options.map(({ control, id, name, values }) => ({
    Id: id,
    ProductId: productId,
    Name: name,
    AttributeControlType: AttributeControlType[control],
    Values: values.map((value) => {
      // The address is used only if the value has a picture; otherwise the picture model is null.
      const url = `${site}pictures/thing/${value.picture}.webp`;
      return {
        Id: value.id,
        Name: value.name,
        IsPreSelected: !!value.preselected,
        PriceAdjustment: value.surcharge ? `+${formatDollars(value.surcharge, currency)}` : null,
        PriceAdjustmentValue: fromDollars(value.surcharge ?? 0, currency),
        ColorSquaresRgb: value.colour ?? '',
        ImageSquaresPictureModel: value.picture ? { ImageUrl: url, FullSizeImageUrl: url } : null,
      };
    }),
  }));
