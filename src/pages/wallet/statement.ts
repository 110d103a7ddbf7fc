import { Directive } from '@angular/core';
import type { WalletPage, WalletStatement, WalletStatementRequest } from '../../records/wallet.ts';
import type { StatementFilterModel } from './wallet-account-statement-filter/wallet-account-statement-filter.page.ts';
import { WalletList } from './wallet-list.ts';

const noFilter: StatementFilterModel = {
  fromDate: '',
  toDate: '',
  statusType: 3,
  isFilterApply: false,
  isFilterClear: false,
};

/** The movements in a wallet, newest first. */
@Directive()
export abstract class Statement<Entry> extends WalletList<Entry, WalletStatement<Entry>> {
  protected eWalletReportFilterModel = noFilter;

  protected statementRequest({ Length, StartIndex }: WalletPage): WalletStatementRequest {
    const { fromDate, statusType, toDate } = this.eWalletReportFilterModel;
    return {
      StartIndex,
      Length,
      AppFilterStatus: statusType,
      AppFilterFromDate: fromDate,
      AppFilterToDate: toDate,
      CustomerId: this.values.customerId,
    };
  }

  protected entries({ DataList }: WalletStatement<Entry>): readonly Entry[] {
    return DataList;
  }

  protected async filter(): Promise<void> {
    const { WalletAccountStatementFilterPage } =
      await import('./wallet-account-statement-filter/wallet-account-statement-filter.page.ts');
    const chosen = await this.chooseFilter(
      WalletAccountStatementFilterPage,
      { ...this.eWalletReportFilterModel },
      noFilter,
    );
    if (chosen) this.resetReport(chosen);
  }

  private resetReport(filter: StatementFilterModel): void {
    this.eWalletReportFilterModel = filter;
    void this.askAgain();
  }
}
