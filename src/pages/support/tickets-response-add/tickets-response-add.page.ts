import { Component, effect, inject, input, signal, type OnInit } from '@angular/core';
import { form } from '@angular/forms/signals';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { Ticket } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { closer } from '../../../utility/pages/closer.ts';
import { needs } from '../../../utility/pages/needs.ts';
import { filled } from '../filled.ts';
import { TicketAttachmentComponent } from '../ticket-attachment.component.ts';

/** A reply on a ticket. What is written and not sent stays with the ticket. */
@Component({
  selector: 'app-tickets-response-add',
  templateUrl: './tickets-response-add.page.html',
  imports: [KIT, SHARED, TicketAttachmentComponent],
})
export class TicketsResponseAddPage implements OnInit {
  readonly ticketResponseDetailModel = input<Ticket>();
  /** Hears that the reply is there, also when the customer has closed the form meanwhile. */
  readonly sent = input<() => void>();

  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  protected readonly close = closer<never>('/tickets-list');

  protected readonly attachmentID = signal(0);
  protected readonly response = form(signal({ text: '' }), (path) => filled(path.text, 'Ticket.Body.Required'), {
    submission: { action: () => this.send() },
  });

  constructor() {
    needs(this.ticketResponseDetailModel, '/tickets-list');
    effect(() => {
      const [ticket, { text }] = [this.ticketResponseDetailModel(), this.response().value()];
      if (ticket) ticket.draft = text;
    });
  }

  ngOnInit(): void {
    this.response.text().value.set(this.ticketResponseDetailModel()?.draft ?? '');
  }

  private async send(): Promise<void> {
    const Body = this.response.text().value().trim();
    this.response.text().value.set(Body);
    const TicketId = this.ticketResponseDetailModel()!.Id;
    const request = this.appApiService.saveTicketResponse({ TicketId, Body, AttachmentId: this.attachmentID() });
    const { s, Status } = await this.common.ask(request);
    if (!Status) throw undefined;
    this.common.showSuccessToast(s ?? '');
    this.sent()?.();
    await this.close();
  }
}
