/*
 * Runs support tickets from the first message to the answer, with the clock in the role of the
 * staff. Opening a ticket or replying to it stores the message and schedules an answer, which is
 * given only if the ticket is still open when its time comes. The answer depends on what the
 * customer has written so far and may refund an order. Each answer changes the status and notifies
 * the customer, so the status decides which of the scheduled steps still run. An attached file is
 * uploaded first and then named by its id in the message.
 */
import { msPerMinute } from '../../../src/common/durations.ts';
import sharp from 'sharp';
import support from '../../data/life/support.json' with { type: 'json' };
import { getPicture } from '../../hosted/pictures.ts';
import { Refusal } from '../../refusal.ts';
import { linesToHtml, fillPlaceholders, escapeHtml, translate } from '../../texts.ts';
import { fullName, type Customer } from '../account/customers.ts';
import type { Market } from '../market.ts';
import { makeInvoice } from '../orders/invoice.ts';
import { ComplaintRefunds, isComplaint } from './complaint-refunds.ts';

export type TicketStatus = 'answered' | 'closed' | 'open';

export interface TicketMessage {
  author: string;
  writtenAt: number;
  /** Contains HTML. */
  body: string;
  /** The path of the file, relative to the site's URL. */
  attachment?: string;
}

/**
 * The ticket itself is the customer's first message. `answers` has everything after it, from the
 * customer as well as from the support.
 */
export interface Ticket extends TicketMessage {
  id: number;
  customerId: number;
  departmentId: number;
  subject: string;
  status: TicketStatus;
  /** Oldest first. */
  answers: TicketMessage[];
  /**
   * Limits a ticket to one refund. Complaints that follow in it are answered like any other
   * message.
   */
  isRefunded?: boolean;
}

/** What a customer sends to open a ticket. The texts are plain text, not HTML. */
export interface TicketDraft {
  departmentId: number;
  subject: string;
  text: string;
  /** 0 if there is no file. */
  attachmentId: number;
}

/**
 * If there is `html`, it is used as it is and `text` is ignored.
 */
interface DemoMessage {
  by?: string; // the author; missing for messages of the customer
  at: string; // when: "-2d 20:14" is 20:14, two days before the server started
  text?: string;
  html?: string;
  attachment?: string;
}

const staffName = 'Imke';
const ordersDepartmentId = 1901;
const minutesToAnswer = 3;
/**
 * Counted from the first answer, so a new ticket is resolved 3 + 10 = 13 minutes after it was
 * opened.
 */
const minutesToResolve = 10;
/** How long tickets of the demo data stay open, so that visitors of the demo can see open ones. */
const demoTicketsOpenMinutes = 60;
/**
 * Longer messages are cut, not refused.
 */
const maxMessageLetters = 5000;

const unknownTicketText = [
  'We couldn’t find that ticket.',
  'No encontramos ese ticket.',
  'لم نجد هذه التذكرة.',
] as const;
const incompleteTicketText = [
  'Choose a department and tell us what happened.',
  'Elige un departamento y cuéntanos qué pasó.',
  'اختر القسم وأخبرنا بما حدث.',
] as const;
const unknownFileText = [
  'We couldn’t find the attached file. Choose it again.',
  'No encontramos el archivo adjunto. Vuelve a elegirlo.',
  'لم نجد الملف المرفق. اختره من جديد.',
] as const;
const firstAnswerText = [
  'Thank you for writing, {0}. I am looking into it and will be back here as soon as I know more.',
  'Gracias por escribirnos, {0}. Lo estoy revisando y te contesto aquí en cuanto sepa más.',
  'شكرًا لرسالتك يا {0}. أتحقق من الأمر الآن وسأرد عليك هنا فور معرفة المزيد.',
] as const;

const refundedText = [
  'I’m sorry, {0}. That should not have happened. {1} for order {2} are in your wallet, and the kitchen knows about it.',
  'Lo siento, {0}. No debería haber pasado. Tienes {1} por el pedido {2} en tu monedero, y la cocina ya lo sabe.',
  'نأسف لذلك يا {0}. ما كان ينبغي أن يحدث هذا. أضفنا {1} عن الطلب {2} إلى محفظتك، وأبلغنا المطبخ بالأمر.',
] as const;
/**
 * For complaints without an order to refund: it may not have arrived yet, be too old or be
 * refunded already, or the number may match none.
 */
const whichOrderText = [
  'I’m sorry, {0}. Which order is it about? Write its number here once it has arrived, and I’ll put it right.',
  'Lo siento, {0}. ¿De qué pedido se trata? Escribe aquí su número cuando haya llegado y lo arreglaré.',
  'نأسف لذلك يا {0}. أي طلب تقصد؟ اكتب رقمه هنا بعد وصوله وسأصحح الأمر.',
] as const;
const answeredNotice = [
  'We have answered your ticket “{0}”.',
  'Hemos contestado a tu ticket «{0}».',
  'أجبنا على تذكرتك «{0}».',
] as const;
const passedOnText = [
  'I have spoken to everybody concerned, {0}, and they know what to do now. If anything is left, write here at any time.',
  'He hablado con todas las personas implicadas, {0}, y ya saben qué hacer. Si queda algo, escríbenos aquí cuando quieras.',
  'تحدثت مع جميع المعنيين يا {0}، وهم يعرفون الآن ما يجب فعله. إن بقي أي شيء فاكتب لنا هنا في أي وقت.',
] as const;

/** Whether the message came twice within a minute: customers send it again if the server's answer got lost. */
const isSentAgain = (message: TicketMessage, last?: TicketMessage) =>
  last?.author === message.author &&
  last.body === message.body &&
  last.attachment === message.attachment &&
  message.writtenAt - last.writtenAt < msPerMinute;

/** The picture for every photo that is attached to a ticket of the demo data. */
const drawDemoPhoto = async () => sharp(await getPicture('shop', { things: ['1f514', '1f6aa'], background: 'sky' }));

/** The support tickets of all customers, newest first. */
export class Tickets {
  readonly departments = support.departments;
  private readonly refunds: ComplaintRefunds;
  private readonly market: Market;
  private readonly all: Ticket[];
  /** Uploaded files by id. Customers upload a file before they send the message that it belongs to. */
  private readonly files = new Map<number, { path: string; senderId: number }>();

  /**
   * Reading the demo data uses the market's customers, clock, files and order book, so these have
   * to exist before the tickets. `this.market` is set before the list for the same reason.
   */
  constructor(market: Market) {
    this.refunds = new ComplaintRefunds(market);
    this.market = market;
    this.all = support.tickets.map(({ answers, customer, department, id, status, subject, ...firstMessage }) => ({
      ...this.fromDemoData(firstMessage, customer),
      id,
      customerId: customer,
      departmentId: department,
      subject,
      status: status as TicketStatus,
      answers: answers.map((message: DemoMessage) => this.fromDemoData(message, customer)),
    }));
    // Tickets with another status are scheduled too. If the customer has reopened one by a reply
    // and it is still open after the hour, it is resolved then.
    for (const ticket of this.all) {
      this.runLaterIfOpen(ticket, demoTicketsOpenMinutes, () =>
        this.resolve(ticket, market.customers.byId(ticket.customerId)!),
      );
    }
  }

  ofCustomer({ id }: Customer): Ticket[] {
    return this.all.filter(({ customerId }) => customerId === id);
  }

  find(customer: Customer, id: unknown): Ticket {
    // Searches only the customer's own tickets, so the number of somebody else's ticket is refused
    // just like an unknown one. The id may be a string: "12" finds ticket 12.
    const found = this.ofCustomer(customer).find((ticket) => ticket.id === Number(id));
    if (!found) throw new Refusal(unknownTicketText);
    return found;
  }

  addFile(customer: Customer, path: string): number {
    // Ids start at 1, which leaves 0 free for "no file". Entries are never removed, so the size
    // gives an unused id.
    const id = this.files.size + 1;
    this.files.set(id, { path, senderId: customer.id });
    return id;
  }

  create(customer: Customer, { attachmentId, departmentId, subject, text }: TicketDraft): void {
    const isKnown = this.departments.some(({ id }) => id === departmentId);
    if (!isKnown || !subject.trim()) throw new Refusal(incompleteTicketText);
    // Comes before the check for repeats, which compares the finished HTML and the path of the
    // file.
    const message = this.createMessage(customer, text, attachmentId);
    const newest = this.ofCustomer(customer)[0];
    // Returns without an error, so that a customer who sends the ticket twice sees it as accepted
    // and has it only once.
    if (newest?.subject === subject && newest.departmentId === departmentId && isSentAgain(message, newest)) return;
    // Goes by the highest id, not by the number of tickets, because the demo data brings its own
    // ids. After 7 and 9 comes 10.
    const id = Math.max(...this.all.map((ticket) => ticket.id)) + 1;
    const ticket: Ticket = {
      ...message,
      id,
      customerId: customer.id,
      departmentId,
      subject,
      status: 'open',
      answers: [],
    };
    this.all.unshift(ticket);
    const { firstName, language } = customer;
    // The status stays "open" here. With the default "answered", the step below would find the
    // ticket no longer open and never resolve it.
    this.runLaterIfOpen(ticket, minutesToAnswer, () =>
      this.answer(ticket.id, translate(firstAnswerText, language, firstName), 'open'),
    );
    // Does nothing if a reply has led to an answer earlier. After a reply in minute 5, the ticket
    // is resolved in minute 8 and is no longer open in minute 13.
    this.runLaterIfOpen(ticket, minutesToAnswer + minutesToResolve, () => this.resolve(ticket, customer));
  }

  reply(customer: Customer, id: unknown, text: string, attachmentId: number): void {
    const ticket = this.find(customer, id);
    const message = this.createMessage(customer, text, attachmentId);
    // Compares only with the last message. Once the support has answered, the same text counts as
    // a new reply.
    if (isSentAgain(message, ticket.answers.at(-1))) return;
    ticket.answers.push(message);
    // Reopens the ticket whatever its status was, because the scheduled step below skips tickets
    // that aren't open. If two replies come within three minutes, the first step answers both and
    // the second finds the ticket answered.
    ticket.status = 'open';
    this.runLaterIfOpen(ticket, minutesToAnswer, () => this.resolve(ticket, customer));
  }

  /**
   * Expects plain text and the id of an existing ticket; an unknown id throws. Besides the
   * scheduled steps, the deeds and test commands of the support call it, and their answer sets the
   * status to "answered", which stops the steps that are still waiting.
   */
  answer(id: number, text: string, status: TicketStatus = 'answered'): void {
    const ticket = this.all.find((one) => one.id === id)!;
    ticket.answers.push({ author: staffName, writtenAt: this.market.clock.now(), body: linesToHtml(text) });
    ticket.status = status;
    this.market.notifications.notify(ticket.customerId, fillPlaceholders(answeredNotice, escapeHtml(ticket.subject)));
  }

  private runLaterIfOpen(ticket: Ticket, minutes: number, action: () => void): void {
    this.market.clock.schedule(minutes, () => {
      // The status is read when the time has come, not when the step is scheduled, so everything
      // that happened in between counts.
      if (ticket.status === 'open') action();
    });
  }

  /**
   * Answers a ticket. For a complaint about food, the support refunds the order or asks for its number. For anything
   * else, the answer says that the support has passed the message on.
   */
  private resolve(ticket: Ticket, { firstName, id, language }: Customer): void {
    // Tells the customer's messages from those of the support by the author's name. The support's
    // own words must not count, since they could look like a complaint or contain an order number.
    const customerTexts = [ticket, ...ticket.answers]
      .filter(({ author }) => author === ticket.author)
      .map(({ body }) => body);
    // The subject is included, so an order number or a complaint that appears only there is found
    // too.
    const text = [ticket.subject, ...customerTexts].join(' ');
    const isFoodComplaint = !ticket.isRefunded && ticket.departmentId === ordersDepartmentId && isComplaint(text);
    // Without a refund, the answer asks for the order number. When the customer replies with it,
    // the ticket opens again and this method reads all the texts once more, now with the number. A
    // text without any number leads to the last delivered order that can still be refunded.
    const refund = isFoodComplaint ? this.refunds.refund(id, text) : undefined;
    if (!refund)
      return this.answer(ticket.id, translate(isFoodComplaint ? whichOrderText : passedOnText, language, firstName));
    ticket.isRefunded = true;
    this.answer(ticket.id, translate(refundedText, language, firstName, refund.amount, refund.order));
  }

  private createMessage(customer: Customer, text: string, attachmentId: number): TicketMessage {
    if (!text.trim()) throw new Refusal(incompleteTicketText);
    const file = this.files.get(attachmentId);
    // An id of 0 skips this check and leaves the message without an attachment. Any other id must
    // belong to a file that the same customer uploaded.
    if (attachmentId && file?.senderId !== customer.id) throw new Refusal(unknownFileText);
    // Cuts the plain text before it becomes HTML, because a cut afterwards could split a tag or an
    // escaped character.
    const body = linesToHtml(text.slice(0, maxMessageLetters));
    return { author: fullName(customer), writtenAt: this.market.clock.now(), body, attachment: file?.path };
  }

  private fromDemoData({ at, attachment, by, html, text = '' }: DemoMessage, customerId: number): TicketMessage {
    const customer = this.market.customers.byId(customerId)!;
    return {
      author: by ?? fullName(customer),
      writtenAt: this.market.clock.parseMoment(at),
      body: html ?? linesToHtml(text),
      attachment: attachment && this.addAttachment(attachment, customer),
    };
  }

  /**
   * Creates the file of an attachment, because the demo data has only the file's name. It is an invoice if the name
   * ends with ".pdf", otherwise a picture.
   */
  private addAttachment(name: string, customer: Customer): string {
    const { orderBook, files } = this.market;
    if (!name.endsWith('.pdf')) {
      return files.store({ name, type: 'image/jpeg', content: async () => (await drawDemoPhoto()).jpeg().toBuffer() });
    }
    // The order is looked up only when the content of the file is requested. The customer needs at
    // least one order by then.
    const oldestOrder = () => orderBook.ofCustomer(customer).at(-1)!;
    return files.store({
      name,
      type: 'application/pdf',
      content: () => makeInvoice(oldestOrder(), customer, customer.language),
    });
  }
}
