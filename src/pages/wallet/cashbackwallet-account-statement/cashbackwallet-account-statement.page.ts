/*
 * Shows the statement of the cashback wallet. The class supplies the request for one page of
 * entries, which goes through the inherited `statementRequest`, and offers the template the
 * currency symbol and the texts of an entry.
 */
import { Component, computed } from '@angular/core';
import { findCurrencySymbol } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CashbackEntry, PagedRequest } from '../../../records/wallet.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';
import { StatementPage } from '../statement.ts';
import { WalletBalanceComponent } from '../wallet-balance.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { cashbackTexts } from './cashback-lines.ts';

@Component({
  selector: 'app-cashbackwallet-account-statement',
  templateUrl: './cashbackwallet-account-statement.page.html',
  imports: [IONIC, SHARED, LedgerPlaceholderComponent, WalletBalanceComponent, WalletGateComponent],
})
export class CashbackwalletAccountStatementPage extends StatementPage<CashbackEntry> {
  /**
   * Follows the balance when it changes. The balance is made into text first, because the symbol
   * is searched for in a text.
   */
  protected readonly currencySymbol = computed(() => findCurrencySymbol(`${this.accountBalance()}`));
  /**
   * A template can reach the members of its class but not an imported function, so the function is
   * kept in a field.
   */
  protected readonly cashbackTexts = cashbackTexts;

  protected requestEntries(page: PagedRequest) {
    return this.eWallet.getcashbackWalletAccountStatement(this.statementRequest(page));
  }
}
