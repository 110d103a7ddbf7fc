/*
 * Collects a new ticket in a signal form, sends it and closes the page. Submitting the form calls
 * send(), which builds the request from the field values and the id of the uploaded file. The
 * request goes through sendOnce together with a lookup that searches the server for the same
 * ticket, in case the reply was lost. On success come the toast, the onSent callback and the
 * closing, in this order.
 */
import { Component, inject, input, resource, signal } from '@angular/core';
import { form, required } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ApiReply } from '../../../records/envelope.ts';
import type { NewTicket } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { requireText } from '../require-text.ts';
import { isSameText } from '../same-text.ts';
import { TicketAttachmentComponent } from '../ticket-attachment.component.ts';

@Component({
  selector: 'app-tickets-new',
  templateUrl: './tickets-new.page.html',
  imports: [IONIC, SHARED, TicketAttachmentComponent],
})
export class TicketsNewPage {
  /** Called when the ticket has been sent, even if the customer has already closed the form. */
  readonly onSent = input<() => void>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly sendOnce = sendOnce();
  private readonly values = inject(AppVariables);
  protected readonly close = pageCloser<never>('/tickets-list');

  protected readonly emptyTicket = resource({
    loader: () => this.common.require(this.appApiService.getAddNewTicket(), 'a'),
  });
  /**
   * Stays 0 as long as no file has been uploaded, and is sent with that value.
   */
  protected readonly attachmentID = signal(0);
  /**
   * The name starts with the customer's full name but can be changed. Subject and enquiry go
   * through requireText because `required` alone accepts a text of spaces, which trimming would
   * leave empty.
   */
  protected readonly ticket = form(
    signal({ department: '', fullname: this.values.fullName ?? '', subject: '', enquiry: '' }),
    (path) => {
      required(path.department, { message: 'admin.addnewticket.error.department' });
      required(path.fullname, { message: 'ticket.contactform.fullname.required' });
      requireText(path.subject, 'Ticket.ContactForm.Subject.Required');
      requireText(path.enquiry, 'Ticket.ContactForm.Enquiry.Required');
    },
    { submission: { action: () => this.send() } },
  );

  private async send(): Promise<void> {
    const { common, values } = this;
    const { department, enquiry, fullname, subject } = this.ticket().value();
    // Subject and enquiry are trimmed here, and findSentTicket compares these same trimmed values
    // with those of the server.
    const ticket = {
      FullName: fullname,
      Subject: subject.trim(),
      Enquiry: enquiry.trim(),
      DepartmentId: Number(department),
      CanAddAttachment: false,
      CanSelectPriority: false,
      CustomerId: values.customerId,
      AttachmentId: this.attachmentID(),
      Email: values.username ?? '',
    } as const;
    const request = this.sendOnce(this.appApiService.addNewTicket(ticket), {
      findLostReply: () => this.findSentTicket(ticket),
    });
    // Success is the one accepted status. The steps below wait for it, so if this rejects, the
    // form stays open with its content.
    const { s } = await common.askByStatus(request, (status) => status === ApiResultStatus.Success);
    common.showSuccessToast(s ?? '');
    // Called before closing, so the opener hears of the ticket without waiting for the page to
    // close.
    this.onSent()?.();
    await this.close();
  }

  /**
   * Decides whether the ticket has already arrived. It takes the first ticket with the same
   * subject from the start of the list, loads its details and compares the body with the enquiry.
   * A match is reported as a Success reply, anything else as undefined.
   */
  private async findSentTicket(ticket: NewTicket): Promise<ApiReply | undefined> {
    const { appApiService, common, values } = this;
    const listRequest = { cid: values.customerId, StartIndex: 0, Length: values.recordPerPageCount };
    const { Tickets = [] } = (await common.ask(appApiService.getTicketsDataList(listRequest), 'a')) ?? {};
    const similarTicket = Tickets.find(({ Subject }) => Subject === ticket.Subject);
    const ticketDetails = similarTicket && (await common.ask(appApiService.getTicketsDetails(similarTicket.Id), 'a'));
    // Without a similar ticket the body is undefined and counts as empty text. That cannot match,
    // because the form requires an enquiry that is not blank.
    return isSameText(ticketDetails?.Ticket.Body, ticket.Enquiry) ? { Status: ApiResultStatus.Success } : undefined;
  }
}
