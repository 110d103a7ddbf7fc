import type { MenuProduct } from '../../../records/vendor.ts';
import { menuSections, type MenuFilter } from './menu.ts';

const [soups, mains, empty] = [1, 2, 3];
const [veg, meat] = [1, 2];
const dish = (Name: string, SecondaryCategoryId: number, ProductSubTypeId: number) =>
  ({ Name, ProductSubTypeId, SecondaryCategoryId }) as MenuProduct;

const categories = [
  { Id: soups, Name: 'Soups', AssociatedProductsCount: 3 },
  { Id: mains, Name: 'Mains', AssociatedProductsCount: 2 },
  { Id: empty, Name: 'Later', AssociatedProductsCount: 0 },
];
const products = [
  dish('Chicken soup', soups, meat),
  dish('Fries', mains, veg),
  dish('Tomato soup', soups, veg),
  dish('Chicken pie', mains, meat),
  dish('Hot water', soups, 0),
  dish('Chicken for later', empty, veg),
];

it.each<[MenuFilter, Record<string, [count: number, ...dishes: string[]]>]>([
  [
    { subTypeIds: [], search: ' ' },
    { Soups: [3, 'Chicken soup', 'Tomato soup', 'Hot water'], Mains: [2, 'Fries', 'Chicken pie'], Later: [0] },
  ],
  [
    { subTypeIds: [veg], search: '' },
    { Soups: [1, 'Tomato soup'], Mains: [1, 'Fries'], Later: [0] },
  ],
  [
    { subTypeIds: [veg, meat], search: '' },
    { Soups: [2, 'Tomato soup', 'Chicken soup'], Mains: [2, 'Fries', 'Chicken pie'], Later: [0] },
  ],
  [
    { subTypeIds: [], search: 'CHICKEN' },
    { Soups: [3, 'Chicken soup'], Mains: [2, 'Chicken pie'], Later: [0] },
  ],
  [
    { subTypeIds: [veg], search: 'chicken' },
    { Soups: [1], Mains: [1], Later: [0] },
  ],
])('%j', (choice, expected) => {
  const shown = menuSections(categories, products, choice).map(({ matches, Name, Products }) => [
    Name,
    [Products.length, ...[...matches].map((product) => product.Name)],
  ]);
  expect(Object.fromEntries(shown)).toEqual(expected);
});
