import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { showFile } from '../../../platform/viewer.ts';
import type {
  AddMoneyReport,
  AddMoneyReportEntry,
  AddMoneyReportRequest,
  WalletPage,
} from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { slideIn, slideOut } from '../../../utility/pages/modal-animation.ts';
import type { AddMoneyFilterModel } from '../add-meney-report-filter/add-meney-report-filter.page.ts';
import { LedgerGhostComponent } from '../ledger-ghost.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { WalletRequests, standing } from '../wallet-requests.ts';

const noFilter: AddMoneyFilterModel = {
  paymodeList: [],
  selectedPaymodeValue: '',
  selecteReportStatus: 3,
  isFilterApply: false,
  isFilterClear: false,
};

/** What the customer has paid in elsewhere, and whether it has arrived. */
@Component({
  selector: 'app-add-money-report',
  templateUrl: './add-money-report.page.html',
  imports: [KIT, SHARED, LedgerGhostComponent, WalletGateComponent],
})
export class AddMoneyReportPage extends WalletRequests<AddMoneyReportEntry, AddMoneyReport> {
  protected readonly question = {
    header: 'admin.common.confirm',
    message: 'addmoneyreport.message.cancelrequest',
  };
  protected readonly standing = standing;
  protected eWalletAddReportFilterModel = { ...noFilter };
  /** What the list asks for. The filter's record also keeps what was chosen there and never applied. */
  private wanted: Pick<AddMoneyReportRequest, 'Paymode' | 'Status'> = {
    Paymode: null,
    Status: noFilter.selecteReportStatus,
  };

  constructor() {
    super();
    inject(EventsService)
      .getAddMoneyRequestData()
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.narrow(noFilter)); // this page is read when it comes to the front
  }

  protected request(page: WalletPage) {
    const { customerId: CustomerId, selectedLanguageId: languageId } = this.values;
    return this.eWallet.eWalletAddMoneyReport({ ...page, ...this.wanted, CustomerId, languageId });
  }

  protected entries({ dataTable, PaymodeList }: AddMoneyReport): readonly AddMoneyReportEntry[] {
    this.eWalletAddReportFilterModel.paymodeList = PaymodeList;
    return dataTable;
  }

  protected override startOver(): void {
    this.resetReport(noFilter);
  }

  private resetReport(chosen: AddMoneyFilterModel): void {
    this.narrow(chosen);
    void this.askAgain();
  }

  private narrow(chosen: AddMoneyFilterModel): void {
    const { paymodeList } = this.eWalletAddReportFilterModel;
    this.eWalletAddReportFilterModel = { ...chosen, paymodeList };
    this.wanted = { Paymode: chosen.selectedPaymodeValue, Status: chosen.selecteReportStatus };
  }

  protected async cancel(id: number): Promise<string> {
    await this.common.askByStatus(this.eWallet.rejectAddMoneyRequest(id), (status) => status === 1);
    return 'Admin.Ewallet.RejectApproveMoneyRequest';
  }

  protected async openFilter(): Promise<void> {
    const part = loadNow(
      async () => (await import('../add-meney-report-filter/add-meney-report-filter.page.ts')).AddMeneyReportFilterPage,
    );
    const filterModel = this.eWalletAddReportFilterModel;
    const look = { enterAnimation: slideIn, leaveAnimation: slideOut };
    const chosen = await this.dialogs.open<AddMoneyFilterModel>(part, { filterModel }, look);
    if (chosen) this.resetReport(chosen.isFilterApply ? chosen : noFilter);
  }

  protected redirectToAddMoney(): void {
    this.openForm('/add-money');
  }

  protected viewPaymentProof(address: string): void {
    void showFile(address);
  }
}
