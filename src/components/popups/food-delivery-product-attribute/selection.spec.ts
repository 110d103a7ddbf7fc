/*
 * Checks how proposed and tapped values become the records that are sent, and the price text that
 * goes with them. In the table, `attribute` builds the product from short texts,
 * `selectPreselected` makes the first selection, and `choose` is applied for each tap. `summary`
 * and `priceWithOptions` then turn the outcome into two strings. Because `summary` shows ids
 * alone, the last test compares complete records.
 */
import { AttributeControlType } from '../../../common/enums.ts';
import type { ProductAttribute, ProductPrice } from '../../../records/storefront.ts';
import { choose, priceWithOptions, selectPreselected, type Selection } from './selection.ts';

/**
 * Creates an attribute from a text such as "RadioList 0 *2.5": the control, then the surcharge of each value. An
 * asterisk marks preselected values.
 */
function attribute(id: number, text: string): ProductAttribute {
  // The ids of values are derived from the attribute and the position: the second value of
  // attribute 2 is 2 * 10 + 1 = 21. With more than ten values the ids would run into those of the
  // next attribute.
  const [control, ...values] = text.split(' ');
  return {
    Id: id,
    ProductId: 7,
    Name: control,
    AttributeControlType: AttributeControlType[control as keyof typeof AttributeControlType],
    Values: values.map((value, index) => ({
      Id: id * 10 + index,
      Name: value,
      IsPreSelected: value.startsWith('*'),
      PriceAdjustment: null,
      PriceAdjustmentValue: Number(value.replace('*', '')),
      ColorSquaresRgb: '',
      ImageSquaresPictureModel: null,
    })),
  };
}

/**
 * The text has no space after the currency sign, while calculated prices do. So "$8.90" in the
 * table means that the server's text was passed through, and "$ 8.90" that the sum was formatted.
 */
const price: ProductPrice = {
  Price: '$8.90',
  PriceValue: 8.9,
  OldPrice: null,
  PercentageOff: null,
  FreeTrialPrice: null,
};

/**
 * Writes a selection as "1: 10 11, 2:": the ids of the attributes, each followed by its chosen values, in the order in
 * which they are sent.
 */
const summary = (selection: Selection) =>
  selection
    .map((item) =>
      [
        `${item.ProductAttributeMappingId}:`,
        ...item.ProductAttributeSelectedValues.map((value) => value.ProductAttributeSelectedValueId),
      ].join(' '),
    )
    .join(', ');

describe('a selection', () => {
  // Each choice is a pair of an attribute's id and a value's id. In "one more check box", the
  // proposals are two records, 1: 10 and 1: 11; the tap on 12 merges them into one, and the price
  // becomes 8.9 + 1 + 2 + 4 = 15.9.
  it.each<[string, string[], [attribute: number, value: number][], string, string]>([
    ['nothing proposed or chosen: the server’s own text', ['RadioList 0 1', 'Checkboxes 2'], [], '', '$8.90'],
    ['a proposed radio button', ['RadioList 0 *2.5'], [], '1: 11', '$ 11.40'],
    ['two proposals in a list with one choice', ['DropdownList *1 *2'], [], '1: 10', '$ 9.90'],
    ['proposed check boxes', ['Checkboxes *1 2 *4'], [], '1: 10, 1: 12', '$ 13.90'],
    ['a square, proposed alone', ['ColorSquares 0 *1', 'RadioList 0 *0'], [], '1: 11, 2: 21', '$ 9.90'],
    ['a square, proposed after something else', ['RadioList *0 1', 'ColorSquares 0 *1'], [], '1: 10', '$ 8.90'],
    ['two proposed squares', ['ImageSquares *1 *2'], [], '', '$ 8.90'],
    ['another radio button', ['RadioList *1 2', 'RadioList *0 1'], [[1, 11]], '2: 20, 1: 11', '$ 10.90'],
    [
      'the same square twice',
      ['ColorSquares 0 1.5'],
      [
        [1, 11],
        [1, 11],
      ],
      '1: 11',
      '$ 10.40',
    ],
    ['one more check box', ['Checkboxes *1 *2 4'], [[1, 12]], '1: 10 11 12', '$ 15.90'],
    ['the last check box taken away', ['Checkboxes *1 2'], [[1, 10]], '1:', '$ 8.90'],
    [
      'check boxes of two attributes',
      ['Checkboxes 1.1', 'Checkboxes 2.2'],
      [
        [2, 20],
        [1, 10],
      ],
      '2: 20, 1: 10',
      '$ 12.20',
    ],
  ])('%s', (_name, texts, choices, expected, total) => {
    // Ids count from 1, which is why the reducer below looks up `attributes[id - 1]`.
    const attributes = texts.map((text, index) => attribute(index + 1, text));
    // The choices are applied in order, and `choose` puts the changed attribute last. That is why
    // changing attribute 1 gives "2: 20, 1: 11".
    const selection = choices.reduce(
      (all, [id, value]) => choose(all, attributes[id - 1], value),
      selectPreselected(attributes),
    );
    // The no-break space of the formatted price is replaced, so that the table can be written with
    // ordinary spaces.
    expect([summary(selection), priceWithOptions(price, attributes, selection).replace('\u00a0', ' ')]).toEqual([
      expected,
      total,
    ]);
  });

  // The two functions create slightly different records: a proposal has no `EnteredQuantity` of
  // its own but an empty list in each value, and a choice has it the other way round.
  it('is sent in the form that the server reads', () => {
    const sauce = attribute(1, 'Checkboxes *1 2');
    const value = { EnteredQuantity: 1, ProductId: 7 };
    const entry = {
      ProductId: 7,
      UpdatedShoppingCartItemId: 7,
      ProductAttributeMappingId: 1,
      attributeSelectedValues: [],
    };
    const proposal = selectPreselected([sauce]);
    expect(proposal).toEqual([
      {
        ...entry,
        PriceAdjustmentValue: 1,
        ProductAttributeSelectedValues: [
          { ...value, ProductAttributeSelectedValueId: 10, attributeSelectedValues: [] },
        ],
      },
    ]);
    // The surcharge of the merged record is the sum of both values, 1 + 2 = 3.
    expect(choose(proposal, sauce, 11)).toEqual([
      {
        ...entry,
        EnteredQuantity: 1,
        PriceAdjustmentValue: 3,
        ProductAttributeSelectedValues: [
          { ...value, ProductAttributeSelectedValueId: 10 },
          { ...value, ProductAttributeSelectedValueId: 11 },
        ],
      },
    ]);
  });
});
