/*
 * Shows the wallet's transactions together with its balances. The base classes handle the paging,
 * the filter and the password, while this page supplies the request and chooses which extra
 * balances to show.
 */
import { Component, computed } from '@angular/core';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { PagedRequest, WalletStatementEntry } from '../../../records/wallet.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';
import { StatementPage } from '../statement.ts';
import { WalletBalanceComponent } from '../wallet-balance.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';

@Component({
  selector: 'app-wallet-account-statement',
  templateUrl: './wallet-account-statement.page.html',
  imports: [IONIC, SHARED, LedgerPlaceholderComponent, WalletBalanceComponent, WalletGateComponent],
})
export class WalletAccountStatementPage extends StatementPage<WalletStatementEntry> {
  /**
   * Until the account balance is known, both rows are kept, even without an amount. After that, a
   * row without an amount is dropped: with an account balance of 50, an actual balance of 0 and
   * nothing pending, only the row with 0 remains.
   */
  protected readonly balances = computed(() => {
    const balances = [
      { label: 'creditnote.label.actual', amount: this.actualBalance() },
      { label: 'creditnote.label.pending', amount: this.pendingEncash() },
    ];
    return balances.filter(({ amount }) => amount !== undefined || this.accountBalance() === undefined);
  });

  protected requestEntries(page: PagedRequest) {
    return this.eWallet.eWalleAccountStatementReport(this.statementRequest(page));
  }
}
