import { randomUUID } from 'node:crypto';
import { Refusal } from '../refusal.ts';
import { translate, type LanguageId } from '../texts.ts';

const nothingChargedText = ['Nothing has been charged.', 'No se ha cobrado nada.', 'لم يُخصم أي مبلغ.'] as const;

/** The results that the payment page can report. With "pending", the order is placed although it isn't paid yet. */
export const outcomes = ['success', 'pending', 'fail', 'expired'] as const;
export type Outcome = (typeof outcomes)[number];

export interface Payment {
  customerId: number;
  amount: number;
  currency: number;
  language: LanguageId;
  /**
   * Places the order, and returns what the payment's result says about it, such as its id. `isPaid` is false if the
   * payment is still pending. Refuses if the order can't be placed any more.
   */
  complete: (isPaid: boolean) => string[];
  /** The result that the application reads; missing until `end()` is called. */
  status?: string;
}

/** The online payments, by token. The token is in the URL of the payment page: whoever has it can open the page. */
export class Payments {
  private readonly payments = new Map<string, Payment>();

  /** Starts a payment and returns its token. Deletes the customer's unfinished payments, so that nobody pays twice. */
  begin(payment: Payment): string {
    for (const [token, { customerId, status }] of this.payments) {
      if (customerId === payment.customerId && !status) this.payments.delete(token);
    }
    const token = randomUUID();
    this.payments.set(token, payment);
    return token;
  }

  find(token: string): Payment | undefined {
    return this.payments.get(token);
  }

  /** Ends a payment and returns its result. A second call changes nothing and returns the same result. */
  end(payment: Payment, outcome: Outcome, reason: string): string {
    return (payment.status ??= this.process(payment, outcome, reason));
  }

  private process({ complete, language }: Payment, outcome: Outcome, reason: string): string {
    const failureStatus = (status: string, text: string) => `${status}||${text.replaceAll('|', ' ')}`;
    if (outcome !== 'success' && outcome !== 'pending') return failureStatus(outcome, reason);
    try {
      return [outcome, '', ...complete(outcome === 'success')].join('|');
    } catch (refusal) {
      if (!(refusal instanceof Refusal)) throw refusal;
      const reason = translate(refusal.texts, language, ...refusal.values);
      return failureStatus('fail', `${reason} ${translate(nothingChargedText, language)}`);
    }
  }
}
