/*
 * Shows the withdrawal requests page by page, and lets the customer filter them by day, cancel one
 * or open the form for a new one. The filter is kept twice: as the model that the filter dialog
 * starts from, and as the days that go out with each request for entries. `resetReport` sets both
 * and reloads the list. An event from `EventsService` clears both when a withdrawal has been sent.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { EncashReportEntry, EncashRequestReport, PagedRequest } from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { slideIn, slideOut } from '../../../utility/pages/modal-animation.ts';
import type { EncashFilterModel } from '../encash-filter-reports/encash-filter-reports.page.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { WalletRequests, requestStatus } from '../wallet-requests.ts';

/**
 * Shared, so it is copied whenever it becomes the page's model. A change to that model then can't
 * alter the empty filter.
 */
const noFilter: EncashFilterModel = { fromDate: '', toDate: '', isFilterApply: false, isFilterClear: false };

/** The labels for a cancellation that came too late, by the reply's status. */
const lateCancellationLabels: Partial<Record<number, string>> = {
  [-1]: 'Admin.Ewallet.RequestConfirmedByAdmin',
  [-2]: 'Admin.Ewallet.RequestCancelledByAdmin',
};

/** Lists the customer's requests to withdraw money, with their status. */
@Component({
  selector: 'app-encash-report',
  templateUrl: './encash-report.page.html',
  imports: [IONIC, SHARED, LedgerPlaceholderComponent, WalletGateComponent],
})
export class EncashReportPage extends WalletRequests<EncashReportEntry, EncashRequestReport> {
  protected readonly cancelQuestion = { header: 'common.confirm.title', message: 'encashreport.alert.message' };
  protected readonly cancelledStatus = 'Cancelled';
  protected readonly requestStatus = requestStatus;
  protected eWalletReportFilterModel = { ...noFilter };
  /** The days of the applied filter. `eWalletReportFilterModel` also keeps days that the customer hasn't applied. */
  private requestedDays: { AppFilterFromDate?: string; AppFilterToDate?: string } = {};

  constructor() {
    super();
    // `takeUntilDestroyed` without an argument needs an injection context, so the subscription is
    // made in the constructor. It ends with the page.
    inject(EventsService)
      .getEnCashRequestData()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        // This handler resets the filter but doesn't load the list itself. The new values count
        // from the next request on.
        this.eWalletReportFilterModel = { ...noFilter };
        this.requestedDays = {}; // so that the list shows the request that the customer has just sent
      });
  }

  /**
   * Adds the applied days to the page that is asked for. With `requestedDays` as {}, the request
   * has no day fields; after `resetReport(noFilter)`, it has both as empty texts.
   */
  protected requestEntries(page: PagedRequest) {
    return this.eWallet.eWalleViewRequestReport({ ...page, AppFilterStatus: 3, ...this.requestedDays });
  }

  protected readEntries({ dataTable }: EncashRequestReport): readonly EncashReportEntry[] {
    return dataTable;
  }

  /**
   * Drops the filter as well, so that the new list isn't limited to the days chosen before the
   * change.
   */
  protected override reloadAfterChange(): void {
    this.resetReport(noFilter);
  }

  private resetReport(chosenFilter: EncashFilterModel): void {
    this.eWalletReportFilterModel = { ...chosenFilter };
    // Must be set before the reload, because `requestEntries` reads these days when it builds the
    // request.
    this.requestedDays = { AppFilterFromDate: chosenFilter.fromDate, AppFilterToDate: chosenFilter.toDate };
    void this.reload();
  }

  /**
   * Returns the label of the outcome. A status of 0 or more is a success, and -1 and -2 have
   * labels of their own, so they count as answers and not as errors. Any other negative status,
   * such as -3, finds no label, and `e` from the reply is thrown.
   */
  protected async cancel(id: number): Promise<string> {
    const { e, Status } = await firstValueFrom(this.sendCancellation(this.eWallet.cancelEncashRequest(id), id));
    const status = Status ?? -3; // a reply without a status counts as a failure; -1 and -2 have other meanings
    const outcomeLabel = status >= 0 ? 'Admin.Ewallet.RequestCancelledSuccessfully' : lateCancellationLabels[status];
    if (!outcomeLabel) throw e;
    return outcomeLabel;
  }

  protected async openFilter(): Promise<void> {
    // The filter's code is imported when the customer opens it. The import at the top takes just
    // its type, which loads nothing, so a normal import there would undo this.
    const component = loadNow(
      async () => (await import('../encash-filter-reports/encash-filter-reports.page.ts')).EncashFilterReportsPage,
    );
    const filterModel = this.eWalletReportFilterModel;
    const modalOptions = { enterAnimation: slideIn, leaveAnimation: slideOut };
    const chosenFilter = await this.dialogs.open<EncashFilterModel>(component, { filterModel }, modalOptions);
    // If the dialog returns nothing, the list and its filter stay as they are. A result without
    // `isFilterApply` clears the filter, whatever days it holds.
    if (chosenFilter) this.resetReport(chosenFilter.isFilterApply ? chosenFilter : noFilter);
  }

  protected redirectToEncashRequest(): void {
    this.openForm('/encash-request');
  }
}
