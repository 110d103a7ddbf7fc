/*
 * Keeps the customers' questions in memory and sees that new ones get a reply. A question is
 * stored without one, and the clock later fills in a standard text unless the operator has
 * answered by then. Looking up a customer's newest question relies on the order of the list, so
 * new questions go to the front.
 */
import { msPerMinute } from '../../../src/common/durations.ts';
import support from '../../data/life/support.json' with { type: 'json' };
import { Refusal } from '../../refusal.ts';
import { translate } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';

/** A short question to the operator, as plain text. */
export interface AskedQuestion {
  customerId: number;
  subjectId: number;
  askedAt: number;
  text: string;
  /**
   * Null until somebody or the clock has replied.
   */
  reply: string | null;
}

const minutesToReply = 3;
/**
 * Both limits are allowed: 5 and 1000 characters pass, 4 and 1001 are refused.
 */
const [minQuestionLetters, maxQuestionLetters] = [5, 1000];

const invalidQuestionText = [
  'Choose a topic, and write between {0} and {1} characters.',
  'Elige un tema y escribe entre {0} y {1} caracteres.',
  'اختر موضوعًا واكتب بين {0} و{1} حرف.',
] as const;
const defaultReplyText = [
  'Thank you for writing. The team has read it and takes it along. If something should be put right, open a ticket.',
  'Gracias por escribirnos. El equipo lo ha leído y lo tendrá en cuenta. Si hay algo que arreglar, abre un ticket.',
  'شكرًا لرسالتك. قرأها الفريق وسيأخذها في الاعتبار. إن كان هناك ما يحتاج إلى تصحيح فافتح تذكرة.',
] as const;

/** The customers' questions to the operator, newest first. */
export class Enquiries {
  readonly subjects = support.subjects;
  private readonly clock: Clock;
  private readonly all: AskedQuestion[];

  constructor(clock: Clock) {
    this.clock = clock;
    // Keeps the order of the demo data, which therefore has to be newest first.
    this.all = support.enquiries.map(({ at, customer, reply, subject, text }) => ({
      customerId: customer,
      subjectId: subject,
      askedAt: clock.parseMoment(at),
      text,
      reply,
    }));
  }

  ofCustomer({ id }: Customer): AskedQuestion[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  ask({ id: customerId, language }: Customer, subjectId: number, text: string): void {
    const isKnown = this.subjects.some(({ id }) => id === subjectId);
    if (!isKnown || text.length < minQuestionLetters || text.length > maxQuestionLetters)
      throw new Refusal(invalidQuestionText, [minQuestionLetters, maxQuestionLetters]);
    // Only the newest question is compared, so a repeated text counts as new once another question
    // came between.
    const newest = this.all.find((one) => one.customerId === customerId);
    const isSentAgain =
      newest?.subjectId === subjectId && newest.text === text && this.clock.now() - newest.askedAt < msPerMinute;
    if (isSentAgain) return; // the server's answer got lost, so the customer has sent the question again
    const question: AskedQuestion = { customerId, subjectId, askedAt: this.clock.now(), text, reply: null };
    this.all.unshift(question);
    // `??=` keeps an answer that the operator gave in the meantime.
    this.clock.schedule(minutesToReply, () => (question.reply ??= translate(defaultReplyText, language)));
  }

  answer(customerId: number, text: string): void {
    // Answers the customer's newest question and overwrites a reply that it already has. The
    // customer must have asked at least one, otherwise this throws.
    this.all.find((question) => question.customerId === customerId)!.reply = text;
  }
}
