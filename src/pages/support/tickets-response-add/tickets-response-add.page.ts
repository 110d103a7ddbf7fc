/*
 * Sends a reply to the ticket that was passed in and keeps the typed text on that ticket object.
 * The draft is read into the field at the start, and an effect then writes every change of the
 * field back. Submitting goes through sendOnce with a lookup that searches the ticket for the same
 * reply, in case the answer was lost. After success the opener is told through onSent before the
 * form closes.
 */
import { Component, effect, inject, input, signal, type OnInit } from '@angular/core';
import { form } from '@angular/forms/signals';
import { ApiResultStatus } from '../../../common/enums.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { ApiReply } from '../../../records/envelope.ts';
import type { Ticket, TicketReplyRequest } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { requireText } from '../require-text.ts';
import { isSameText } from '../same-text.ts';
import { TicketAttachmentComponent } from '../ticket-attachment.component.ts';

/**
 * The form for a reply to a ticket. The typed text is kept in the ticket's `draft`, so that it is there again if the
 * customer closes the form and opens it later.
 */
@Component({
  selector: 'app-tickets-response-add',
  templateUrl: './tickets-response-add.page.html',
  imports: [IONIC, SHARED, TicketAttachmentComponent],
})
export class TicketsResponseAddPage implements OnInit {
  /**
   * Not yet set while the constructor runs, and undefined if the page is opened without a ticket.
   */
  readonly ticketResponseDetailModel = input<Ticket>();
  /** Called when the reply has been sent, even if the customer has already closed the form. */
  readonly onSent = input<() => void>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly sendOnce = sendOnce();
  protected readonly close = pageCloser<never>('/tickets-list');

  protected readonly attachmentID = signal(0);
  protected readonly replyForm = form(signal({ text: '' }), (path) => requireText(path.text, 'Ticket.Body.Required'), {
    submission: { action: () => this.send() },
  });

  constructor() {
    // The signal itself is passed, not its value, because the input has no value yet at this
    // point.
    redirectIfMissing(this.ticketResponseDetailModel, '/tickets-list');
    // Reads both signals, so it runs again when the text or the ticket changes.
    effect(() => {
      const [ticket, { text }] = [this.ticketResponseDetailModel(), this.replyForm().value()];
      if (ticket) ticket.draft = text;
    });
  }

  ngOnInit(): void {
    // Inputs are set by now, unlike in the constructor. The draft has to be in the field before
    // the effect first copies the field to the ticket, or the empty start text would overwrite it.
    this.replyForm.text().value.set(this.ticketResponseDetailModel()?.draft ?? '');
  }

  private async send(): Promise<void> {
    const Body = this.replyForm.text().value().trim();
    // The trimmed text goes back into the field, so that field, draft and request agree: " Thanks
    // " becomes "Thanks" in all three.
    this.replyForm.text().value.set(Body);
    // Needs a ticket: without one this line throws before anything is sent.
    const TicketId = this.ticketResponseDetailModel()!.Id;
    const ticketResponse = { TicketId, Body, AttachmentId: this.attachmentID() };
    const request = this.sendOnce(this.appApiService.saveTicketResponse(ticketResponse), {
      findLostReply: () => this.findSentReply(ticketResponse),
    });
    // If this rejects, the form stays open with the text, and neither the toast nor onSent
    // follows.
    const { s } = await this.common.askByStatus(request, (status) => status === ApiResultStatus.Success);
    this.common.showSuccessToast(s ?? '');
    this.onSent()?.();
    await this.close();
  }

  /**
   * Loads the ticket again and looks through its customer lines for one with the same text,
   * ignoring differences in spacing. If the details are missing, wasSent is undefined and no reply
   * is reported as found.
   */
  private async findSentReply({ Body: text, TicketId }: TicketReplyRequest): Promise<ApiReply | undefined> {
    const ticketDetails = await this.common.ask(this.appApiService.getTicketsDetails(TicketId), 'a');
    const wasSent = ticketDetails?.Ticket.TicketCustomerLines.some(({ Body }) => isSameText(Body, text));
    return wasSent ? { Status: ApiResultStatus.Success } : undefined;
  }
}
