/*
 * Answers requests about support tickets, their attachments and general enquiries. The actions
 * take the market, the member and the language from the context and turn stored entries into the
 * records of the application, which travel as encrypted JSON. An attachment takes two calls: the
 * upload returns an id, and the ticket or reply that is sent afterwards names this id. New tickets
 * and replies run through a shared helper that adds a translated confirmation.
 */
import { ApiResultStatus } from '../../src/common/enums.ts';
import type { BrowserFileUpload } from '../../src/records/envelope.ts';
import type {
  Enquiry,
  EnquiryRequest,
  EnquirySubject,
  NewTicket,
  NewTicketForm,
  Ticket as TicketRecord,
  TicketListRequest,
  TicketReplyRequest,
} from '../../src/records/support.ts';
import { encryptJson } from '../cipher.ts';
import support from '../data/life/support.json' with { type: 'json' };
import type { Ticket } from '../market/support/tickets.ts';
import { decodeFile, checkFile, withExtension } from '../market/uploads.ts';
import type { UploadedFile } from '../multipart.ts';
import { withRefusalStatus, textFromRequest } from '../refusal.ts';
import { nameIn, translate, formatDateTime } from '../texts.ts';
import { success, type Actions, type Context } from './action.ts';
import { getPage } from './paging.ts';

const acceptedFileKinds = ['doc', 'docx', 'xls', 'xlsx', 'pdf', 'txt', 'jpg', 'png'] as const;

/**
 * The texts stand in the order English, Spanish, Arabic, as in the other lists here. Keep this
 * order, because `translate` gets nothing but the list and the language.
 */
const ticketOpenedText = [
  'Your ticket is with us. We’ll answer here.',
  'Hemos recibido tu ticket. Te contestaremos aquí.',
  'وصلتنا تذكرتك. سنرد عليك هنا.',
] as const;
const replySentText = ['Your reply has been sent.', 'Tu respuesta se ha enviado.', 'تم إرسال ردك.'] as const;
const questionReceivedText = [
  'Thank you! You’ll find our reply here.',
  '¡Gracias! Encontrarás nuestra respuesta aquí.',
  'شكرًا لك! ستجد ردنا هنا.',
] as const;

/**
 * Builds the record for one ticket with its answers. The list and the detail view share it, so a
 * changed field reaches both.
 */
function ticketModel(ticket: Ticket, context: Context): TicketRecord {
  const { language, market, site } = context;
  // Without a path the result is an empty string, not the bare address of the site. No slash is
  // added between the two parts.
  const urlOf = (path?: string) => (path ? site + path : '');
  // The `!` relies on support.json having an entry for each status that a ticket can take. The
  // departments below need the same: one that tickets still use must stay in the list.
  const status = support.ticketStatuses.find(({ key }) => key === ticket.status)!;
  return {
    Id: ticket.id,
    Subject: ticket.subject,
    TicketStatus: nameIn(status, language),
    CreatedOn: formatDateTime(ticket.writtenAt, language),
    Deparment: nameIn(
      market.tickets.departments.find(({ id }) => id === ticket.departmentId)!,
      language,
    ),
    AttachmentId: ticket.attachment ? ticket.id : 0,
    Attachment: urlOf(ticket.attachment),
    Body: ticket.body,
    TicketCustomerLines: ticket.answers.map(({ writtenAt, attachment, body, author }) => ({
      CreatedOn: formatDateTime(writtenAt, language),
      User: author,
      Attachment: urlOf(attachment),
      Body: body,
    })),
  };
}

/** Stores an attachment and returns its id as `c`. The message that it belongs to is sent later, with this id. */
function storeAttachment(content: Buffer, name: string, { market, member }: Context) {
  // The check comes before the storing, so if it throws, no file and no attachment id are created.
  // The kind that it returns also goes into the stored name.
  const { kind, type } = checkFile(content, acceptedFileKinds);
  const path = market.files.store({
    name: withExtension(name, kind),
    type,
    content: () => content,
    senderId: member.id,
  });
  // `d` is the stored path without the site in front, unlike `Attachment` in `ticketModel`.
  return { c: market.tickets.addFile(member, path), d: path };
}

/**
 * Runs a change and answers with `message` in `s`. The action has to finish synchronously: a
 * promise would not be awaited, and the confirmation would go out before the change was done.
 */
const runAndReply = (action: () => void, message: string) =>
  withRefusalStatus(ApiResultStatus.Fail, () => {
    action();
    return { ...success, s: message };
  });

export const supportActions: Actions = {
  'POST Tickets/GetTickets': ({ s }: { s: TicketListRequest }, context) => {
    const { market, member } = context;
    // `StartIndex` is the index of a page, counted from 0, not of an entry. The page is cut out
    // before the mapping, so no records are built for tickets that aren't shown.
    const Tickets = getPage(market.tickets.ofCustomer(member), s.StartIndex, s.Length).map((ticket) =>
      ticketModel(ticket, context),
    );
    return { ResponseStatus: true, a: encryptJson({ Tickets }) };
  },

  'POST Tickets/GetTicketDetail': ({ s }: { s: string }, context) => {
    const Ticket = ticketModel(context.market.tickets.find(context.member, s), context);
    return { ResponseStatus: true, a: encryptJson({ Ticket }) };
  },

  'GET Tickets/GetAddNewTicket': (_request, { language, market }) => {
    // The ids go out as strings for the choice in the form. `PostAddNewTicket` turns the chosen
    // one back into a number.
    const AvailableDepartments = market.tickets.departments.map((department) => ({
      Text: nameIn(department, language),
      Value: String(department.id),
    }));
    return { a: encryptJson<NewTicketForm>({ AvailableDepartments }) };
  },

  'POST Tickets/PostAddNewTicket': ({ s }: { s: NewTicket }, { language, market, member }) => {
    // The form's ids become numbers here, so "3" gives 3 and an empty string gives 0.
    // `AttachmentId` is the `c` of an earlier upload.
    const draft = {
      departmentId: Number(s.DepartmentId),
      subject: textFromRequest(s.Subject),
      text: textFromRequest(s.Enquiry),
      attachmentId: Number(s.AttachmentId),
    };
    return runAndReply(() => market.tickets.create(member, draft), translate(ticketOpenedText, language));
  },

  'POST Tickets/PostResponse': ({ s }: { s: TicketReplyRequest }, { language, market, member }) => {
    // Wrapped in a function so that nothing is sent until `runAndReply` calls it, where a refusal
    // passes through `withRefusalStatus`.
    const reply = () => market.tickets.reply(member, s.TicketId, textFromRequest(s.Body), Number(s.AttachmentId));
    return runAndReply(reply, translate(replySentText, language));
  },

  'POST Tickets/PostUploadAttachment': ({ file }: { file: UploadedFile }, context) =>
    storeAttachment(file.content, file.name, context),

  'POST Tickets/PostUploadAttachmentWeb': ({ s }: { s: BrowserFileUpload }, context) =>
    storeAttachment(decodeFile(s), textFromRequest(s.FileName), context),

  'GET Enquiry/GetEnquirySubject': (_request, { language, market }) => {
    const subjects = market.enquiries.subjects.map((subject): EnquirySubject => ({
      Id: subject.id,
      Name: nameIn(subject, language),
    }));
    return { ...success, r: encryptJson(subjects) };
  },

  'POST Enquiry/EnquiryOfUser': ({ r }: { r: EnquiryRequest }, { language, market, member }) =>
    withRefusalStatus(ApiResultStatus.Fail, () => {
      market.enquiries.ask(member, Number(r.SubjectId), textFromRequest(r.Description));
      return { ...success, l: translate(questionReceivedText, language) };
    }),

  'GET Enquiry/GetEnquirySubjectReport': (
    { pageIndex, pageSize }: { pageIndex: number; pageSize: number },
    { language, market: { enquiries }, member },
  ) => {
    // An empty reply still counts as a reply, because `IsReplied` tests for null alone.
    // `CreatedOnUtc` wraps the number in the older Microsoft JSON date form, so 5000 becomes
    // "/Date(5000)/".
    const found = getPage(enquiries.ofCustomer(member), pageIndex, pageSize).map((question): Enquiry => ({
      Subject: nameIn(
        enquiries.subjects.find(({ id }) => id === question.subjectId)!,
        language,
      ),
      CreatedOnUtc: `/Date(${question.askedAt})/`,
      Description: question.text,
      IsReplied: question.reply !== null,
      ReplyText: question.reply ?? '',
    }));
    return { ...success, r: encryptJson(found) };
  },
};
