/*
 * Adds a date and type filter to a password-protected wallet list. Each request combines the
 * wanted page with the filter that is held at that moment. The filter dialog works on a copy, and
 * its result either replaces the held filter or resets it, after which the list starts again.
 * Subclasses send the request that is built here.
 */
import { Directive, inject } from '@angular/core';
import type { PagedRequest, WalletStatement, WalletStatementRequest } from '../../records/wallet.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { loadNow } from '../../utility/pages/load-code.ts';
import { slideIn, slideOut } from '../../utility/pages/modal-animation.ts';
import type { StatementFilterModel } from './wallet-account-statement-filter/wallet-account-statement-filter.page.ts';
import { WalletList } from './wallet-list.ts';

/**
 * This object is shared by all statement pages and is also the value for a cleared filter, so it
 * must never be changed in place.
 */
const noFilter: StatementFilterModel = {
  fromDate: '',
  toDate: '',
  statusType: 3,
  isFilterApply: false,
  isFilterClear: false,
};

/** The base class of the pages that list a wallet's transactions. */
@Directive()
export abstract class StatementPage<Entry> extends WalletList<Entry, WalletStatement<Entry>> {
  private readonly dialogs = inject(Dialogs);
  protected eWalletReportFilterModel = noFilter;

  /**
   * `StartIndex` is the number of the page, not of an entry: with 10 entries a page, page 2 alone
   * is requested as `StartIndex` 2 and `Length` 10.
   */
  protected statementRequest({ Length, StartIndex }: PagedRequest): WalletStatementRequest {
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

  protected readEntries({ DataList }: WalletStatement<Entry>): readonly Entry[] {
    return DataList;
  }

  protected async openFilter(): Promise<void> {
    // The filter's code is imported only when it is needed. The import at the top is for the type
    // alone and loads nothing.
    const component = loadNow(
      async () =>
        (await import('./wallet-account-statement-filter/wallet-account-statement-filter.page.ts'))
          .WalletAccountStatementFilterPage,
    );
    // The dialog writes the form's values into the record it gets, even if it is closed without
    // applying. Without the copy, that would alter the active filter or `noFilter` itself.
    const filterModel = { ...this.eWalletReportFilterModel };
    const animations = { enterAnimation: slideIn, leaveAnimation: slideOut };
    const chosenFilter = await this.dialogs.open<StatementFilterModel>(component, { filterModel }, animations);
    // A cleared filter still carries the form's last values, so it is replaced by `noFilter`.
    // Without a result, the filter and the list stay as they are.
    if (chosenFilter) this.resetReport(chosenFilter.isFilterApply ? chosenFilter : noFilter);
  }

  /**
   * The filter has to be set before the reload, because the new request reads it.
   */
  private resetReport(filter: StatementFilterModel): void {
    this.eWalletReportFilterModel = filter;
    void this.reload();
  }
}
