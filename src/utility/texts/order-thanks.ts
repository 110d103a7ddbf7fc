import type { CommonUtility } from '../common-utility.ts';

/** The thanks for an order, as in "Thank you! We’ve got your order 40068". The number is left out if it is unknown. */
export function orderThanks(common: CommonUtility, number: number | string = ''): string {
  const text = common.getLanguageResoureString('order.orderplacedSuccess');
  return number ? text.replaceAll('{0}', () => String(number)) : text.replaceAll(/\s*#?\{0\}/g, '');
}
