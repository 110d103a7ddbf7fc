/*
 * Matches the options that a customer picked for a dish with the menu and returns them with the
 * menu's names and prices. Picks are crossed off a set as the menu is walked through, and any that
 * remain are refused.
 */
import type { ProductAttributeSelection } from '../../../src/records/food-order.ts';
import { AttributeControlType } from '../../../src/utility/enums.ts';
import { Refusal } from '../../refusal.ts';
import { attributeId, optionsOf, valueId, type DishInfo } from '../vendor/catalogue.ts';
import type { Choice } from './food-carts.ts';

const chooseOne = ['Please choose: {0}.', 'Elige una opción: {0}.', 'يرجى الاختيار: {0}.'] as const;
const noSuchChoice = [
  'That choice is no longer on the menu. Please open the dish again.',
  'Esa opción ya no está en la carta. Vuelve a abrir el plato.',
  'هذا الخيار لم يعد في القائمة. افتح الطبق من جديد.',
] as const;

/** What a customer has chosen of a dish's options, with the menu's own names and prices. */
export function choicesOf(dish: DishInfo, selections: readonly ProductAttributeSelection[]): Choice[] {
  // Keys look like `7/31`, attribute before value. In a set, a value sent twice counts once.
  const chosen = new Set(
    selections.flatMap(({ ProductAttributeMappingId: attribute, ProductAttributeSelectedValues: values }) =>
      values.map(({ ProductAttributeSelectedValueId: value }) => `${attribute}/${value}`),
    ),
  );
  const choices = optionsOf(dish).flatMap((option, at) => {
    const attribute = attributeId(dish.id, at);
    // `delete` returns true only if the key was there, so the filter selects a value and crosses
    // it off in one go.
    const taken = option.values
      .map(({ name, plus = 0 }, place) => ({ attributeId: attribute, valueId: valueId(attribute, place), name, plus }))
      .filter(({ valueId: value }) => chosen.delete(`${attribute}/${value}`));
    // Checkboxes allow none or several values, other controls exactly one.
    const isFree = AttributeControlType[option.control] === AttributeControlType.Checkboxes;
    if (!isFree && taken.length !== 1) throw new Refusal(chooseOne, [option.name]);
    return taken;
  });
  if (chosen.size) throw new Refusal(noSuchChoice);
  return choices;
}
