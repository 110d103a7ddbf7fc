import type { MessageTypes } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import type { FieldsToFill } from './fields-to-fill.ts';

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

/** A chat message as this application writes it. In messages from other applications, any field can be missing. */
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

/** What a customer has typed in a chat but perhaps not sent. The input field shows it again at the next visit. */
export interface UnsentMessage {
  /** Set if the text was perhaps sent already. It is sent again with this id, so that it doesn't appear twice. */
  id?: string;
  text: string;
}

export interface TicketListRequest {
  /** The customer's id. */
  cid: number;
  /** Which page of the list: 0 for the first `Length` entries, 1 for the next ones. */
  StartIndex: number;
  Length: number;
}

export interface Ticket {
  Id: number;
  Subject: string;
  TicketStatus: string;
  CreatedOn: string;
  /** The department. The server misspells this field's name. */
  Deparment: string;
  /** 0 if there is no file. */
  AttachmentId: number;
  Attachment: string;
  /** HTML. */
  Body: string;
  TicketCustomerLines: TicketCustomerLine[];
  /** The reply that the customer is writing. Only the application sets it. */
  draft?: string;
}

/** A reply in a ticket, by the support or the customer. */
export interface TicketCustomerLine {
  CreatedOn: string;
  User: string;
  /** The file's URL; empty if there is no file. */
  Attachment: string;
  /** HTML. */
  Body: string;
}

export const ticketFieldsToFill: FieldsToFill<Ticket> = { TicketCustomerLines: [] };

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

export interface TicketReplyRequest {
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
