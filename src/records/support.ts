import type { MessageTypes } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import type { NestedFields } from './nested-fields.ts';

export interface ChatTopic {
  Id: number;
  Name: string;
  Description: string;
}

/** A conversation between a customer and a provider about one topic. */
export interface ConversationWithUser {
  CustomerUnReadCount: number;
  PartnerUnReadCount: number;
  CustomerId: number;
  PartnerId: number;
  ConversationId: string;
}

/** A chat message. Any field can be missing, because other applications write messages too. */
export interface ChatMessage {
  /** Null while a file is being uploaded. */
  Content: string | null;
  SenderId: number;
  ReceiverId: number;
  type: MessageTypes;
  InProgress: boolean;
  SendDateTime: Date | null;
  FileUrl?: string | null;
  isSelected?: false;
  sender?: null;
}

/**
 * The text that the input field shows when the customer opens the chat again. It contains messages that perhaps haven't
 * arrived, and text that wasn't sent yet. `id` is the id of the first message that perhaps hasn't arrived.
 */
export interface UnsentMessage {
  id?: string;
  text: string;
}

export interface TicketListRequest {
  cid: number;
  /** The number of the page; the first one is 0. */
  StartIndex: number;
  Length: number;
}

export interface Ticket {
  Id: number;
  Subject: string;
  TicketStatus: string;
  CreatedOn: string;
  /** The department. The server misspells the name. */
  Deparment: string;
  /** 0 if there is no file. */
  AttachmentId: number;
  Attachment: string;
  /** HTML. */
  Body: string;
  TicketCustomerLines: TicketCustomerLine[];
  /** The customer's reply that isn't sent yet. */
  draft?: string;
}

/** A reply in a ticket, by the support or the customer. */
export interface TicketCustomerLine {
  CreatedOn: string;
  User: string;
  /** Empty if there is no file. */
  Attachment: string;
  /** HTML. */
  Body: string;
}

export const ticketNestedFields: NestedFields<Ticket> = { TicketCustomerLines: [] };

export interface NewTicketForm {
  AvailableDepartments: SelectListItem[];
}

export interface NewTicket {
  FullName: string;
  Subject: string;
  Enquiry: string;
  DepartmentId: number;
  CanAddAttachment: false;
  CanSelectPriority: false;
  CustomerId: number;
  /** 0 if there is no file. */
  AttachmentId: number;
  Email: string;
}

export interface TicketResponse {
  TicketId: number;
  Body: string;
  /** 0 if there is no file. */
  AttachmentId: number;
}

export interface EnquirySubject {
  Id: number;
  Name: string;
}

export interface EnquiryRequest {
  Description: string;
  CustomerId: number;
  EnquiryTypeId: 1;
  CustomerRoleId: number;
  SubjectId: number;
}

export interface Enquiry {
  Subject: string;
  /** As "/Date(1735689600000)/". */
  CreatedOnUtc: string;
  Description: string;
  IsReplied: boolean;
  ReplyText: string;
}
