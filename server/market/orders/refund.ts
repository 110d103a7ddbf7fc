import { translate, type LanguageId, type Texts } from '../../texts.ts';
import { formatAmount } from '../money.ts';

/** What a customer has back of an order that was cancelled or returned, in the order's currency. */
export interface Refund {
  currency: number;
  /** In the wallet, whichever way it was paid. */
  money: number;
  cashback?: number;
  /** Below nothing, when the goods had brought more than they cost. */
  points?: number;
}

const moneyRefunded: Texts = [
  '{0} are back in your wallet.',
  'Has recuperado {0} en tu monedero.',
  'عاد مبلغ {0} إلى محفظتك.',
];
const cashbackRefunded: Texts = [
  'You can use {0} of cashback again.',
  'Vuelves a tener {0} de cashback.',
  'يمكنك استخدام {0} من الاسترداد النقدي مجددًا.',
];
const pointsRefunded: Texts = ['Reward points back: {0}.', 'Puntos recuperados: {0}.', 'النقاط المستردة: {0}.'];
const pointsTakenOff: Texts = ['Reward points taken off: {0}.', 'Puntos descontados: {0}.', 'النقاط المخصومة: {0}.'];

/** Each kind in a sentence of its own; empty when nothing moves. */
export function refundText({ cashback = 0, currency, money, points = 0 }: Refund, language: LanguageId): string {
  const sentences = [
    money > 0 && translate(moneyRefunded, language, formatAmount(money, currency)),
    cashback > 0 && translate(cashbackRefunded, language, formatAmount(cashback, currency)),
    points > 0 && translate(pointsRefunded, language, points),
    points < 0 && translate(pointsTakenOff, language, -points),
  ];
  return sentences.filter(Boolean).join(' ');
}
