import type { CommonUtility } from '../common-utility.ts';

/** "Thank you! We’ve got your order 40068", without the number where nobody names it. */
export function orderThanks(common: CommonUtility, number: number | string = ''): string {
  const text = common.getLanguageResoureString('order.orderplacedSuccess');
  return number ? text.replaceAll('{0}', () => String(number)) : text.replaceAll(/\s*#?\{0\}/g, '');
}
