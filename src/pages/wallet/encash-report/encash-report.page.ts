import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { firstValueFrom } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { EncashReportEntry, EncashRequestReport, WalletPage } from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { slideIn, slideOut } from '../../../utility/pages/modal-animation.ts';
import type { EncashFilterModel } from '../encash-filter-reports/encash-filter-reports.page.ts';
import { LedgerGhostComponent } from '../ledger-ghost.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { WalletRequests, standing } from '../wallet-requests.ts';

const noFilter: EncashFilterModel = { fromDate: '', toDate: '', isFilterApply: false, isFilterClear: false };

/** How a cancellation can end, with the label for it. */
const outcomes: Partial<Record<number, string>> = {
  [-1]: 'Admin.Ewallet.RequestConfirmedByAdmin',
  [-2]: 'Admin.Ewallet.RequestCancelledByAdmin',
};

/** What the customer wants paid out, and what has become of it. */
@Component({
  selector: 'app-encash-report',
  templateUrl: './encash-report.page.html',
  imports: [KIT, SHARED, LedgerGhostComponent, WalletGateComponent],
})
export class EncashReportPage extends WalletRequests<EncashReportEntry, EncashRequestReport> {
  protected readonly question = { header: 'common.confirm.title', message: 'encashreport.alert.message' };
  protected readonly standing = standing;
  protected eWalletReportFilterModel = { ...noFilter };
  /** Nothing until the list has been narrowed or begun anew. */
  private bounds: { AppFilterFromDate?: string; AppFilterToDate?: string } = {};

  constructor() {
    super();
    inject(EventsService)
      .getEnCashRequestData()
      .pipe(takeUntilDestroyed())
      .subscribe(() => {
        this.eWalletReportFilterModel = { ...noFilter };
        this.bounds = {}; // this page is read when it comes to the front
      });
  }

  protected request(page: WalletPage) {
    return this.eWallet.eWalleViewRequestReport({ ...page, AppFilterStatus: 3, ...this.bounds });
  }

  protected entries({ dataTable }: EncashRequestReport): readonly EncashReportEntry[] {
    return dataTable;
  }

  protected override startOver(): void {
    this.resetReport(noFilter);
  }

  private resetReport(chosen: EncashFilterModel): void {
    this.eWalletReportFilterModel = { ...chosen };
    this.bounds = { AppFilterFromDate: chosen.fromDate, AppFilterToDate: chosen.toDate };
    void this.askAgain();
  }

  protected async cancel(id: number): Promise<string> {
    const { e, Status } = await firstValueFrom(this.eWallet.cancelEncashRequest(id));
    const status = Status ?? -3;
    const outcome = status >= 0 ? 'Admin.Ewallet.RequestCancelledSuccessfully' : outcomes[status];
    if (!outcome) throw e;
    return outcome;
  }

  protected async openFilter(): Promise<void> {
    const part = loadNow(
      async () => (await import('../encash-filter-reports/encash-filter-reports.page.ts')).EncashFilterReportsPage,
    );
    const filterModel = this.eWalletReportFilterModel;
    const look = { enterAnimation: slideIn, leaveAnimation: slideOut };
    const chosen = await this.dialogs.open<EncashFilterModel>(part, { filterModel }, look);
    if (chosen) this.resetReport(chosen.isFilterApply ? chosen : noFilter);
  }

  protected redirectToEncashRequest(): void {
    this.openForm('/encash-request');
  }
}
