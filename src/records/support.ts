import type { MessageTypes } from '../common/enums.ts';
import type { SelectListItem } from './envelope.ts';
import type { Parts } from './parts.ts';

export interface ChatTopic {
  Id: number;
  Name: string;
  Description: string;
}

/** What a customer and a provider have under a topic; both read and write it. */
export interface ConversationWithUser {
  CustomerUnReadCount: number;
  PartnerUnReadCount: number;
  CustomerId: number;
  PartnerId: number;
  ConversationId: string;
}

/** Other applications write messages, too: any field may be missing. */
export interface ChatMessage {
  /** Null while a file is on its way. */
  Content: string | null;
  SenderId: number;
  ReceiverId: number;
  type: MessageTypes;
  /** The file is on its way. */
  InProgress: boolean;
  SendDateTime: Date | null;
  /** Of a file. */
  FileUrl?: string | null;
  isSelected?: false;
  sender?: null;
}

/** What a customer has written and not sent, or not known to have arrived: then it has its message's id. */
export interface UnsentMessage {
  id?: string;
  text: string;
}

export interface TicketListRequest {
  cid: number;
  /** The page's number, from 0. */
  StartIndex: number;
  Length: number;
}

/** The interface spells "Deparment" so. */
export interface Ticket {
  Id: number;
  Subject: string;
  TicketStatus: string;
  CreatedOn: string;
  Deparment: string;
  /** 0: no file. */
  AttachmentId: number;
  Attachment: string;
  /** HTML. */
  Body: string;
  TicketCustomerLines: TicketCustomerLine[];
  /** A reply that the customer has begun. */
  draft?: string;
}

/** A reply, by the support or by the customer. */
export interface TicketCustomerLine {
  CreatedOn: string;
  User: string;
  /** Empty without a file. */
  Attachment: string;
  /** HTML. */
  Body: string;
}

export const ticketParts: Parts<Ticket> = { TicketCustomerLines: [] };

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
  /** 0: no file. */
  AttachmentId: number;
  Email: string;
}

export interface TicketResponse {
  TicketId: number;
  Body: string;
  /** 0: no file. */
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
