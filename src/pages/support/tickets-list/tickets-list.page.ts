/*
 * Shows the customer's tickets page by page and leads to the details or to the form for a new one.
 * PagedList asks getTicket for a position, which is translated into the request of the server.
 * Entering the page and sending a new ticket both refresh the same list.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add, chevronForward } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { Ticket } from '../../../records/support.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList, type Position } from '../../../utility/lists/paged-list.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { TicketsNewPage } from '../tickets-new/tickets-new.page.ts';

addIcons({ add, chevronForward });

/** Lists the customer's tickets. They are loaded again at each visit, because their status can change. */
@Component({
  selector: 'app-tickets-list',
  templateUrl: './tickets-list.page.html',
  imports: [IONIC, SHARED],
})
export class TicketsListPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  protected readonly tickets = new PagedList((position) => this.getTicket(position), {
    pageSize: this.values.recordPerPageCount,
  });

  ionViewWillEnter(): void {
    void this.tickets.refresh();
  }

  /**
   * One request can cover several pages: with 10 records per page and a pageCount of 3, Length is
   * 30. An answer without tickets gives an empty list.
   */
  private async getTicket({ page: StartIndex, pageCount }: Position): Promise<readonly Ticket[]> {
    const { customerId: cid, recordPerPageCount } = this.values;
    const request = { cid, StartIndex, Length: pageCount * recordPerPageCount };
    const { a } = await this.common.askByStatus(this.appApiService.getTicketsDataList(request), byResponseStatus);
    return this.common.readField(a)?.Tickets ?? [];
  }

  protected addNewTicket(): void {
    // The callback refreshes the list after sending, since closing the dialog without a ticket
    // changes nothing here.
    void this.dialogs.open(TicketsNewPage, { onSent: () => void this.tickets.refresh() });
  }

  protected viewTicketDetails(id: number): void {
    // The object adds a matrix parameter to the path: id 7 leads to /tickets-details;id=7, where
    // the details page reads it.
    void this.navigation.navigateForward(['/tickets-details', { id }]);
  }
}
