/*
 * Lets the customer choose the first and last day for the list of withdrawals. The texts in the
 * inherited `filterModel` are parsed into calendar days, which the form edits and checks. A valid
 * submission runs `apply`, and `getChosenValues` gives the days back as text.
 */
import { Component, linkedSignal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { checkDays, parseDays, formatDays } from '../day-range.ts';
import { FilterFootComponent } from '../filter-foot.component.ts';
import { WalletFilter, type FilterResult } from '../wallet-filter.ts';

/**
 * Goes both ways: the list of withdrawals passes its current filter in and gets one back, where
 * `isFilterApply` decides whether the days are used.
 */
export interface EncashFilterModel extends FilterResult {
  /** A day as "31-01-2027", or empty. */
  fromDate: string;
  toDate: string;
}

@Component({
  selector: 'app-encash-filter-reports',
  templateUrl: './encash-filter-reports.page.html',
  imports: [IONIC, SHARED, FilterFootComponent],
})
export class EncashFilterReportsPage extends WalletFilter<EncashFilterModel> {
  /**
   * Writable, so that the form can edit the days, and linked, so that a new `filterModel` replaces
   * them along with any edits.
   */
  private readonly days = linkedSignal(() => parseDays(this.filterModel()));
  /**
   * Both days are required, so a range with one open end can't be applied.
   */
  protected readonly form = form(this.days, (path) => checkDays(path, { areRequired: true }), {
    submission: { action: () => this.apply() },
  });

  constructor() {
    super('/encash-report');
  }

  /**
   * Writes the days with hyphens, as the model holds them: 31 January 2027 becomes "31-01-2027". A
   * day that isn't chosen becomes an empty text.
   */
  protected getChosenValues() {
    return formatDays(this.days(), '-');
  }
}
