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
  complete: (isPaid: boolean) => string[];
  /** What the application reads once the payment has ended. */
  status?: string;
}

/** Payments on the gateway's page. Its text is the page's only credential. */
export class Payments {
  private readonly payments = new Map<string, Payment>();

  /** Begins a payment. An older one of the same customer ends: nobody pays twice. */
  begin(payment: Payment): string {
    for (const [text, { customerId, status }] of this.payments) {
      if (customerId === payment.customerId && !status) this.payments.delete(text);
    }
    const text = randomUUID();
    this.payments.set(text, payment);
    return text;
  }

  find(text: string): Payment | undefined {
    return this.payments.get(text);
  }

  /** Ends a payment. Ending it again changes nothing and gives the same answer. */
  end(payment: Payment, outcome: Outcome, reason: string): string {
    return (payment.status ??= this.statusAfter(payment, outcome, reason));
  }

  private statusAfter({ complete, language }: Payment, outcome: Outcome, reason: string): string {
    const failureStatus = (status: string, text: string) => `${status}||${text.replaceAll('|', ' ')}`;
    if (outcome !== 'success' && outcome !== 'pending') return failureStatus(outcome, reason);
    try {
      return [outcome, '', ...complete(outcome === 'success')].join('|');
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      return failureStatus('fail', translate(refusal.texts, language, ...refusal.values));
    }
  }
}
