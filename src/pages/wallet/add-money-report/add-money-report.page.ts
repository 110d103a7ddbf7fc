/*
 * Shows the customer's add-money requests page by page and lets them filter, cancel or add
 * requests. The page keeps two views of the filter: the model that the filter dialog works on, and
 * the smaller `requestFilter` that goes to the server. `setFilter` writes both, and
 * `requestEntries` reads only the second. Each reply also brings the payment methods that the
 * dialog offers, so `readEntries` stores them in the dialog's model.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { showFile } from '../../../platform/viewer.ts';
import type {
  AddMoneyReport,
  AddMoneyReportEntry,
  AddMoneyReportRequest,
  PagedRequest,
} from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { slideIn, slideOut } from '../../../utility/pages/modal-animation.ts';
import type { AddMoneyFilterModel } from '../add-meney-report-filter/add-meney-report-filter.page.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { WalletRequests, requestStatus } from '../wallet-requests.ts';

/**
 * The filter that selects every request. It is shared, so it must never be changed in place:
 * `readEntries` writes to the current model, which is why the model starts as a copy.
 */
const noFilter: AddMoneyFilterModel = {
  paymodeList: [],
  selectedPaymodeValue: '',
  selecteReportStatus: 3,
  isFilterApply: false,
  isFilterClear: false,
};

/** Lists the customer's requests to add money to the wallet, with their status. */
@Component({
  selector: 'app-add-money-report',
  templateUrl: './add-money-report.page.html',
  imports: [IONIC, SHARED, LedgerPlaceholderComponent, WalletGateComponent],
})
export class AddMoneyReportPage extends WalletRequests<AddMoneyReportEntry, AddMoneyReport> {
  protected readonly cancelQuestion = {
    header: 'admin.common.confirm',
    message: 'addmoneyreport.message.cancelrequest',
  };
  protected readonly cancelledStatus = 'Rejected';
  protected readonly requestStatus = requestStatus;
  protected eWalletAddReportFilterModel = { ...noFilter };
  /** The applied filter. `eWalletAddReportFilterModel` also keeps choices that the customer hasn't applied. */
  private requestFilter: Pick<AddMoneyReportRequest, 'Paymode' | 'Status'> = {
    Paymode: null,
    Status: noFilter.selecteReportStatus,
  };

  constructor() {
    super();
    // Falsy values are ignored. This subscription only resets the filter and doesn't call `reload`
    // itself. `takeUntilDestroyed` without an argument needs an injection context, so it has to be
    // called while the page is being constructed.
    inject(EventsService)
      .getAddMoneyRequestData()
      .pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe(() => this.setFilter(noFilter)); // so that the list shows the request that the customer has just sent
  }

  protected requestEntries(page: PagedRequest) {
    const { customerId: CustomerId, selectedLanguageId: languageId } = this.values;
    // The customer and the language come last, so they win over fields of the same name in `page`.
    return this.eWallet.eWalletAddMoneyReport({ ...page, ...this.requestFilter, CustomerId, languageId });
  }

  protected readEntries({ dataTable, PaymodeList }: AddMoneyReport): readonly AddMoneyReportEntry[] {
    this.eWalletAddReportFilterModel.paymodeList = PaymodeList;
    return dataTable;
  }

  protected override reloadAfterChange(): void {
    this.resetReport(noFilter);
  }

  private resetReport(chosenFilter: AddMoneyFilterModel): void {
    // The filter has to be set before the reload starts, because `requestEntries` reads
    // `requestFilter` when it builds the request.
    this.setFilter(chosenFilter);
    void this.reload();
  }

  private setFilter(chosenFilter: AddMoneyFilterModel): void {
    // The known payment methods are carried over, since `noFilter` has an empty list and would
    // otherwise leave the dialog without choices until the next reply.
    const { paymodeList } = this.eWalletAddReportFilterModel;
    this.eWalletAddReportFilterModel = { ...chosenFilter, paymodeList };
    this.requestFilter = { Paymode: chosenFilter.selectedPaymodeValue, Status: chosenFilter.selecteReportStatus };
  }

  protected async cancel(id: number): Promise<string> {
    // The cancellation is wrapped together with the id of its entry, and only status 1 counts as
    // success. Any failure thrown on the way prevents the text key below from being returned.
    const cancellation = this.sendCancellation(this.eWallet.rejectAddMoneyRequest(id), id);
    await this.common.askByStatus(cancellation, (status) => status === 1);
    return 'Admin.Ewallet.RejectApproveMoneyRequest';
  }

  protected async openFilter(): Promise<void> {
    // The dialog's code is imported on demand. The import at the top of the file takes only a
    // type, so it doesn't pull the dialog into this page's code.
    const component = loadNow(
      async () => (await import('../add-meney-report-filter/add-meney-report-filter.page.ts')).AddMeneyReportFilterPage,
    );
    const filterModel = this.eWalletAddReportFilterModel;
    const modalOptions = { enterAnimation: slideIn, leaveAnimation: slideOut };
    const chosenFilter = await this.dialogs.open<AddMoneyFilterModel>(component, { filterModel }, modalOptions);
    // Closing the dialog without a result leaves the list as it is. Any result that isn't marked
    // as applied, such as a cleared filter, brings back `noFilter`.
    if (chosenFilter) this.resetReport(chosenFilter.isFilterApply ? chosenFilter : noFilter);
  }

  protected redirectToAddMoney(): void {
    this.openForm('/add-money');
  }

  protected viewPaymentProof(url: string): void {
    void showFile(url);
  }
}
