/*
 * Lets the customer choose a period and a transaction type for the wallet statement. The list's
 * filter is converted into form values, and the form's values are converted back when the dialog
 * closes. The base class merges them into the filter record and closes the modal.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { checkDays, parseDays, formatDays } from '../day-range.ts';
import { FilterFootComponent } from '../filter-foot.component.ts';
import { WalletFilter, type FilterResult } from '../wallet-filter.ts';

export interface StatementFilterModel extends FilterResult {
  /** A day as "31/01/2027", or empty. */
  fromDate: string;
  toDate: string;
  /** 3 for all entries, 0 for money received, 1 for money spent. */
  statusType: number;
}

@Component({
  selector: 'app-wallet-account-statement-filter',
  templateUrl: './wallet-account-statement-filter.page.html',
  imports: [IONIC, SHARED, FilterFootComponent],
})
export class WalletAccountStatementFilterPage extends WalletFilter<StatementFilterModel> {
  private readonly labels = inject(AppLanguageValues);
  /**
   * `Object.entries` puts such integer keys in ascending order, so the options are 0, 1 and 3. A
   * label that isn't found is shown as its key.
   */
  protected readonly transactionTypes = Object.entries({
    3: 'admin.common.all',
    0: 'accountstatement.filter.option',
    1: 'accountstatement.filter.debited',
  }).map(([Value, key]) => ({ Value, Text: this.labels.find(key) ?? key }));

  /**
   * Follows the `filterModel` input, but stays writable for the form. The default 3 is needed
   * because the input is an empty record if nothing is passed in.
   */
  private readonly formValues = linkedSignal(() => {
    const { statusType = 3, ...days } = this.filterModel();
    return { ...parseDays(days), transaction: String(statusType) };
  });
  protected readonly form = form(this.formValues, (path) => checkDays(path), {
    submission: { action: () => this.apply() },
  });

  constructor() {
    super('/wallet-account-statement');
  }

  /**
   * Reverses the conversion above: the option "1" becomes the number 1, and the days become text
   * with slashes.
   */
  protected getChosenValues() {
    const { transaction, ...days } = this.formValues();
    return { ...formatDays(days, '/'), statusType: Number(transaction) };
  }
}
