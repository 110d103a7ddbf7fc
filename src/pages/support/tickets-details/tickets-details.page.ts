/*
 * Loads one ticket by the id in the route and keeps the last loaded version for the template. The
 * resource does the loading, and a linked signal on top of it bridges the times when it has no
 * value. Both a new visit and a sent reply reload the same resource. The reply form is opened as a
 * dialog with the ticket that is shown.
 */
import { Component, inject, linkedSignal, resource } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { addIcons } from 'ionicons';
import { arrowUndoOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { DownloadBannerComponent } from '../../../components/widgets/download-banner/download-banner.component.ts';
import { FileDownload } from '../../../components/widgets/download-banner/file-download.ts';
import type { Ticket } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { TicketsResponseAddPage } from '../tickets-response-add/tickets-response-add.page.ts';
import { AttachedFileComponent } from './attached-file.component.ts';

addIcons({ arrowUndoOutline });

/** Shows a ticket with its replies. Both are loaded again at each visit. If that fails, the last content stays. */
@Component({
  selector: 'app-tickets-details',
  templateUrl: './tickets-details.page.html',
  imports: [IONIC, SHARED, AttachedFileComponent, DownloadBannerComponent],
})
export class TicketsDetailsPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /**
   * Read once from the snapshot. The ticket list passes the id as a matrix parameter, which
   * paramMap includes.
   */
  protected readonly ticketId = inject(ActivatedRoute).snapshot.paramMap.get('id');
  protected readonly ticketResource = resource({
    // A null id becomes undefined, which keeps the resource idle, so the loader is never called
    // without an id.
    params: () => this.ticketId ?? undefined,
    loader: async ({ params }) => (await this.common.require(this.appApiService.getTicketsDetails(params), 'a')).Ticket,
  });
  protected readonly ticketDetails = linkedSignal<Ticket | undefined, Ticket | undefined>({
    // hasValue() is asked first because value() throws when the resource is in its error state.
    source: () => (this.ticketResource.hasValue() ? this.ticketResource.value() : undefined),
    // If ticket 7 was loaded and a reload fails, the source turns undefined and the previous
    // value, ticket 7, is kept.
    computation: (loadedTicket, last) => loadedTicket ?? last?.value,
  });
  protected readonly download = new FileDownload();

  constructor() {
    redirectIfMissing(() => this.ticketId, '/tickets-list');
  }

  ionViewWillEnter(): void {
    // During the first load this has no effect, because a resource that is loading ignores
    // reload().
    this.ticketResource.reload();
  }

  protected addTicketResponse(ticketResponseDetailModel: Ticket): void {
    const onSent = () => void this.ticketResource.reload();
    // The form keeps its draft on the ticket object that it is given here.
    void this.dialogs.open(TicketsResponseAddPage, { ticketResponseDetailModel, onSent });
  }
}
