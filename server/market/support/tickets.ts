import sharp from 'sharp';
import support from '../../data/life/support.json' with { type: 'json' };
import { picture } from '../../hosted/pictures.ts';
import { Refusal } from '../../refusal.ts';
import { asHtml, say } from '../../texts.ts';
import { fullName, type Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { invoice } from '../orders/invoice.ts';

export type TicketStatus = 'answered' | 'closed' | 'open';

/** What somebody has written on a ticket. */
export interface TicketLine {
  by: string;
  at: number;
  /** HTML. */
  body: string;
  /** Path below the site address. */
  attachment?: string;
}

export interface Ticket extends TicketLine {
  id: number;
  customerId: number;
  departmentId: number;
  subject: string;
  status: TicketStatus;
  /** Oldest first. */
  answers: TicketLine[];
}

/** As customers send it, in plain words. */
export interface TicketDraft {
  departmentId: number;
  subject: string;
  text: string;
  /** 0: no file. */
  attachmentId: number;
}

interface PastLine {
  by?: string;
  at: string;
  text?: string;
  html?: string;
  attachment?: string;
}

const staff = 'Imke';
const minutesToAnswer = 3;
const minute = 60_000;
const mostLetters = 5000;

const unknownTicket = ['We couldn’t find that ticket.', 'No encontramos ese ticket.', 'لم نجد هذه التذكرة.'] as const;
const incomplete = [
  'Choose a department and tell us what happened.',
  'Elige un departamento y cuéntanos qué pasó.',
  'اختر القسم وأخبرنا بما حدث.',
] as const;
const unknownFile = [
  'We couldn’t find the attached file. Choose it again.',
  'No encontramos el archivo adjunto. Vuelve a elegirlo.',
  'لم نجد الملف المرفق. اختره من جديد.',
] as const;
const answer = [
  'Thank you for writing, {0}. I am looking into it and will be back here as soon as I know more.',
  'Gracias por escribirnos, {0}. Lo estoy revisando y te contesto aquí en cuanto sepa más.',
  'شكرًا لرسالتك يا {0}. أتحقق من الأمر الآن وسأرد عليك هنا فور معرفة المزيد.',
] as const;

/** The answer to the last one never came. */
const isSentAgain = (line: TicketLine, last?: TicketLine) =>
  last?.by === line.by && last.body === line.body && last.attachment === line.attachment && line.at - last.at < minute;

const doorbell = async () => sharp(await picture('shop', { things: ['1f514', '1f6aa'], ground: 'sky' }));

/** What customers have asked the support, newest first, and what came back. */
export class Tickets {
  readonly departments = support.departments;
  private readonly market: Market;
  private readonly all: Ticket[];
  /** By id: files that have arrived before the words that they belong to. */
  private readonly files = new Map<number, { path: string; senderId: number }>();

  constructor(market: Market) {
    this.market = market;
    this.all = support.tickets.map(({ answers, customer, department, id, status, subject, ...own }) => ({
      ...this.asWritten(own, customer),
      id,
      customerId: customer,
      departmentId: department,
      subject,
      status: status as TicketStatus,
      answers: answers.map((line: PastLine) => this.asWritten(line, customer)),
    }));
  }

  of({ id }: Customer): Ticket[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  /** The customer's ticket with this number; somebody else's is as unknown as one that never was. */
  find(customer: Customer, id: unknown): Ticket {
    const found = this.of(customer).find((ticket) => ticket.id === Number(id));
    if (!found) throw new Refusal(unknownTicket);
    return found;
  }

  keepFile(customer: Customer, path: string): number {
    const id = this.files.size + 1;
    this.files.set(id, { path, senderId: customer.id });
    return id;
  }

  open(customer: Customer, { attachmentId, departmentId, subject, text }: TicketDraft): void {
    const isKnown = this.departments.some(({ id }) => id === departmentId);
    if (!isKnown || !subject.trim()) throw new Refusal(incomplete);
    const line = this.line(customer, text, attachmentId);
    const last = this.of(customer)[0];
    if (last?.subject === subject && last.departmentId === departmentId && isSentAgain(line, last)) return;
    const id = Math.max(...this.all.map((ticket) => ticket.id)) + 1;
    const ticket: Ticket = { ...line, id, customerId: customer.id, departmentId, subject, status: 'open', answers: [] };
    this.all.unshift(ticket);
    this.promiseAnswer(ticket, customer);
  }

  reply(customer: Customer, id: unknown, text: string, attachmentId: number): void {
    const ticket = this.find(customer, id);
    const line = this.line(customer, text, attachmentId);
    if (isSentAgain(line, ticket.answers.at(-1))) return;
    ticket.answers.push(line);
    ticket.status = 'open';
    this.promiseAnswer(ticket, customer);
  }

  answer(id: number, text: string): void {
    const ticket = this.all.find((one) => one.id === id)!;
    ticket.answers.push({ by: staff, at: this.market.clock.now(), body: asHtml(text) });
    ticket.status = 'answered';
  }

  /** Somebody reads it after a while, unless that has happened before. */
  private promiseAnswer(ticket: Ticket, { firstName, language }: Customer): void {
    this.market.clock.later(minutesToAnswer, () => {
      if (ticket.status === 'open') this.answer(ticket.id, say(answer, language, firstName));
    });
  }

  private line(customer: Customer, text: string, attachmentId: number): TicketLine {
    if (!text.trim()) throw new Refusal(incomplete);
    const file = this.files.get(attachmentId);
    if (attachmentId && file?.senderId !== customer.id) throw new Refusal(unknownFile);
    const body = asHtml(text.slice(0, mostLetters));
    return { by: fullName(customer), at: this.market.clock.now(), body, attachment: file?.path };
  }

  private asWritten({ at, attachment, by, html, text = '' }: PastLine, customerId: number): TicketLine {
    const customer = this.market.customers.byId(customerId)!;
    return {
      by: by ?? fullName(customer),
      at: this.market.clock.at(at),
      body: html ?? asHtml(text),
      attachment: attachment && this.drawn(attachment, customer),
    };
  }

  /** The starting data only names files. */
  private drawn(name: string, customer: Customer): string {
    const { orderBook, papers } = this.market;
    if (!name.endsWith('.pdf')) {
      return papers.keep({ name, type: 'image/jpeg', content: async () => (await doorbell()).jpeg().toBuffer() });
    }
    const order = () => orderBook.of(customer).at(-1)!;
    return papers.keep({ name, type: 'application/pdf', content: () => invoice(order(), customer, customer.language) });
  }
}
