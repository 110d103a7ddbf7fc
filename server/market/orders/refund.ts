import { translate, type LanguageId, type Texts } from '../../texts.ts';
import { formatAmount } from '../money.ts';

/** What a customer gets back after a cancellation or a return. Amounts are in the order's currency. */
export interface Refund {
  currency: number;
  /** The amount that goes into the wallet, regardless of how the order was paid. */
  money: number;
  cashback?: number;
  /** Negative if the order had earned more points than it used. */
  points?: number;
}

const moneyRefundedText: Texts = [
  '{0} are back in your wallet.',
  'Has recuperado {0} en tu monedero.',
  'عاد مبلغ {0} إلى محفظتك.',
];
const cashbackRefundedText: Texts = [
  'You can use {0} of cashback again.',
  'Vuelves a tener {0} de cashback.',
  'يمكنك استخدام {0} من الاسترداد النقدي مجددًا.',
];
const pointsRefundedText: Texts = ['Reward points back: {0}.', 'Puntos recuperados: {0}.', 'النقاط المستردة: {0}.'];
const pointsTakenOffText: Texts = [
  'Reward points taken off: {0}.',
  'Puntos descontados: {0}.',
  'النقاط المخصومة: {0}.',
];

/** One sentence for each kind of refund; empty if there is nothing to refund. */
export function refundText({ cashback = 0, currency, money, points = 0 }: Refund, language: LanguageId): string {
  const sentences = [
    money > 0 && translate(moneyRefundedText, language, formatAmount(money, currency)),
    cashback > 0 && translate(cashbackRefundedText, language, formatAmount(cashback, currency)),
    points > 0 && translate(pointsRefundedText, language, points),
    points < 0 && translate(pointsTakenOffText, language, -points),
  ];
  return sentences.filter(Boolean).join(' ');
}
