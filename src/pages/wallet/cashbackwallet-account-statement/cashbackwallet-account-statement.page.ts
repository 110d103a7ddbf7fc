import { Component, computed } from '@angular/core';
import { findCurrencySymbol } from '../../../common/money.ts';
import { KIT } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { CashbackEntry, PagedRequest } from '../../../records/wallet.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';
import { Statement } from '../statement.ts';
import { WalletBalanceComponent } from '../wallet-balance.component.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { cashbackLines } from './cashback-lines.ts';

@Component({
  selector: 'app-cashbackwallet-account-statement',
  templateUrl: './cashbackwallet-account-statement.page.html',
  imports: [KIT, SHARED, LedgerPlaceholderComponent, WalletBalanceComponent, WalletGateComponent],
})
export class CashbackwalletAccountStatementPage extends Statement<CashbackEntry> {
  protected readonly currencySymbol = computed(() => findCurrencySymbol(`${this.accountBalance()}`));
  protected readonly cashbackLines = cashbackLines;

  protected requestEntries(page: PagedRequest) {
    return this.eWallet.getcashbackWalletAccountStatement(this.statementRequest(page));
  }
}
