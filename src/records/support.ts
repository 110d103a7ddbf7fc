import type { SelectListItem } from './envelope.ts';
import type { Parts } from './parts.ts';

export interface ChatTopic {
  Id: number;
  Name: string;
  Description: string;
}

export interface TicketListRequest {
  cid: number;
  /** The page's number, from 0. */
  StartIndex: number;
  Length: number;
}

export interface Ticket {
  Id: number;
  Subject: string;
  CreatedOn: string;
  TicketStatus: string;
  TicketCustomerLines: { Id: number }[];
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
