import { Directive, computed, signal, type OnInit } from '@angular/core';
import type { Observable } from 'rxjs';
import type { WalletBalances } from '../../records/wallet.ts';
import type { WalletReport } from '../../services/server/e-wallet.service.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';
import { WalletGate } from './wallet-gate.ts';

/** The base class of the lists that the wallet's password protects. */
@Directive()
export abstract class WalletList<Entry, Report extends WalletBalances> extends WalletGate implements OnInit {
  private readonly report = signal<Report | undefined>(undefined);
  readonly accountBalance = computed(() => this.report()?.AccountBalance ?? undefined);
  readonly actualBalance = computed(() => this.report()?.ActualBalance ?? undefined);
  readonly pendingEncash = computed(() => this.report()?.PendingEncash ?? undefined);

  readonly allRecordList = new PagedList<Entry, WalletReport<Report>>(
    ({ page, pageCount }) =>
      this.requestEntries({ StartIndex: page, Length: pageCount * this.values.recordPerPageCount }),
    {
      read: (reply) => this.read(reply),
      pageSize: this.values.recordPerPageCount,
      // The list shows that it couldn't load, so only a refusal needs a message. If the password form hides the list,
      // every failure needs one.
      onFailure: (failure) => (this.isClosed() ? this.common.showFailure(failure) : this.common.showRefusal(failure)),
    },
  );

  protected abstract requestEntries(page: { StartIndex: number; Length: number }): Observable<WalletReport<Report>>;
  protected abstract readEntries(report: Report): readonly Entry[];

  ngOnInit(): void {
    void this.allRecordList.restart();
  }

  protected reload(): Promise<void> {
    return this.allRecordList.restart({ clear: true });
  }

  protected refresh(): Promise<void> {
    return this.allRecordList.refresh();
  }

  /** Returns the entries of a reply, or none if the customer has to enter or set the password first. */
  private read(reply: WalletReport<Report>): readonly Entry[] {
    const report = this.readFirstReply(reply);
    if (!report) return [];
    if (report.PasswordEnabled && !this.checkEWalletPasswordVerified()) {
      this.enterEWalletPassword();
      return [];
    }
    this.showPage();
    this.report.set(report);
    return this.readEntries(report);
  }
}
