/*
 * Lets the customer choose a payment method and a status by which the add-money requests are
 * listed. The form's values are derived from the inherited `filterModel`, and submitting the form
 * runs the inherited `apply`. `getChosenValues` translates the form back into the fields of the
 * model, where the status is a number rather than text.
 */
import { Component, inject, linkedSignal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { SelectListItem } from '../../../records/envelope.ts';
import { AppLanguageValues } from '../../../utility/texts/app-language-values.ts';
import { FilterFootComponent } from '../filter-foot.component.ts';
import { WalletFilter, type FilterResult } from '../wallet-filter.ts';

export interface AddMoneyFilterModel extends FilterResult {
  paymodeList: readonly SelectListItem[];
  selectedPaymodeValue: string;
  /** 3 for all requests, 0 for pending, 1 for confirmed, 2 for rejected ones. */
  selecteReportStatus: number;
}

@Component({
  selector: 'app-add-meney-report-filter',
  templateUrl: './add-meney-report-filter.page.html',
  imports: [IONIC, SHARED, FilterFootComponent],
})
export class AddMeneyReportFilterPage extends WalletFilter<AddMoneyFilterModel> {
  private readonly labels = inject(AppLanguageValues);
  /**
   * `Object.entries` gives the keys as strings, so each `Value` is text like "2". A label that
   * can't be found is shown as its key.
   */
  protected readonly statuses = Object.entries({
    3: 'app.reports.header.all',
    0: 'app.reports.header.pending',
    1: 'app.reports.header.confirm',
    2: 'app.reports.header.reject',
  }).map(([Value, key]) => ({ Value, Text: this.labels.find(key) ?? key }));

  /**
   * The values are computed again whenever `filterModel` changes, which discards edits made in
   * between. The status becomes text to match `statuses`: 3 turns into "3".
   */
  private readonly formValues = linkedSignal(() => {
    const { selectedPaymodeValue: paymode = '', selecteReportStatus: status = 3 } = this.filterModel();
    return { paymode, status: String(status) };
  });
  protected readonly form = form(this.formValues, { submission: { action: () => this.apply() } });

  constructor() {
    super('/add-money-report');
  }

  protected getChosenValues() {
    const { paymode, status } = this.formValues();
    return { selectedPaymodeValue: paymode, selecteReportStatus: Number(status) };
  }
}
