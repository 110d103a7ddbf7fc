import type { ShoppingCartItem } from '../../../records/food-order.ts';
import type { Term } from './agreement.ts';

type Product = Pick<ShoppingCartItem, 'AttributeInfo' | 'ProductName' | 'Quantity' | 'SubTotal'>;

/** The products of an order as a term of an agreement, for example "2 × Lamb korma, $ 760.00". */
export const productTerms = (items: readonly Product[]): readonly Term[] =>
  items.map(({ AttributeInfo, ProductName, Quantity, SubTotal }) => ({
    id: [ProductName, AttributeInfo, Quantity, SubTotal].join(),
    text: `${Quantity} × ${ProductName}, ${SubTotal}`,
  }));
