import { randomUUID } from 'node:crypto';
import { Refusal } from '../refusal.ts';
import { translate, type LanguageId } from '../texts.ts';

/** How a payment page ends. Any other word is a failure with a reason, too. */
export const outcomes = ['success', 'pending', 'fail', 'expired'] as const;
export type Outcome = (typeof outcomes)[number];

export interface Payment {
  customerId: number;
  amount: number;
  currency: number;
  language: LanguageId;
  /** Makes what is paid for, and gives what the application has to know of it. Refuses when that can't be made any more. */
  deliver: (isPaid: boolean) => string[];
  /** What the application reads once the payment has ended. */
  status?: string;
}

/** Payments on the gateway's page. Its text is the page's only credential. */
export class Payments {
  private readonly open = new Map<string, Payment>();

  /** Begins a payment. An older one of the same customer ends: nobody pays twice. */
  begin(payment: Payment): string {
    for (const [text, { customerId, status }] of this.open) {
      if (customerId === payment.customerId && !status) this.open.delete(text);
    }
    const text = randomUUID();
    this.open.set(text, payment);
    return text;
  }

  find(text: string): Payment | undefined {
    return this.open.get(text);
  }

  /** Ends a payment. Ending it again changes nothing and gives the same answer. */
  end(payment: Payment, outcome: Outcome, reason: string): string {
    return (payment.status ??= this.outcomeOf(payment, outcome, reason));
  }

  private outcomeOf({ deliver, language }: Payment, outcome: Outcome, reason: string): string {
    const failed = (word: string, text: string) => `${word}||${text.replaceAll('|', ' ')}`;
    if (outcome !== 'success' && outcome !== 'pending') return failed(outcome, reason);
    try {
      return [outcome, '', ...deliver(outcome === 'success')].join('|');
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      return failed('fail', translate(refusal.texts, language, ...refusal.values));
    }
  }
}
