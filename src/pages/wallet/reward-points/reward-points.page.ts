/*
 * Lists the customer's reward points page by page, with notes on the current and the minimum
 * balance. The list starts loading when the page is initialised. A single reply feeds both parts:
 * `read` hands its entries to the list and passes the whole record on to the notes. The notes are
 * signals that a reply without balances leaves as they are.
 */
import { Component, inject, signal, type OnInit } from '@angular/core';
import { amountText, withAmount } from '../../../common/money.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { RewardPoints, WalletAmount } from '../../../records/wallet.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { PagedList } from '../../../utility/lists/paged-list.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { withCount } from '../../../utility/texts/with-count.ts';
import { LedgerPlaceholderComponent } from '../ledger-placeholder.component.ts';

@Component({
  selector: 'app-reward-points',
  templateUrl: './reward-points.page.html',
  imports: [IONIC, SHARED, LedgerPlaceholderComponent],
})
export class RewardPointsPage implements OnInit {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly values = inject(AppVariables);

  /**
   * Both notes stay empty until a reply brings the points together with their amount.
   */
  protected readonly currentbBalanceNote = signal('');
  protected readonly minimumBalanceNOte = signal('');
  /**
   * The list's page number is raised by one for the server, so page 0 is requested as `PageNumber`
   * 1.
   */
  protected readonly rewardPointsList = new PagedList(({ page }) => this.getrewardPointsList(page + 1), {
    read: (history) => {
      // The balances come in the same reply as the entries, so they are taken here, before the
      // entries are returned.
      this.updateBalanceNotes(history);
      return history.RewardPoints;
    },
    pageSize: this.values.recordPerPageCount,
    onFailure: (failure) => this.common.showRefusal(failure),
  });

  readonly ionViewWillEnter = reloadOnReturn(() => this.rewardPointsList.refresh());

  ngOnInit(): void {
    this.values.isDataLoadedOnPage = true;
    void this.rewardPointsList.restart();
  }

  private getrewardPointsList(PageNumber: number): Promise<RewardPoints | undefined> {
    return this.common.ask(this.appApiService.getRewardPoints({ PageNumber }), 'r');
  }

  private updateBalanceNotes(history: RewardPoints): void {
    const { MinimumRewardPointsAmount, MinimumRewardPointsBalance, RewardPointsAmount, RewardPointsBalance } = history;
    // Gives undefined if the points or the amount are missing, so that no half-filled note is
    // shown. The points may come as text: "120" is turned into 120 before it is put into the
    // label.
    const formatNote = (key: string, points: number | string, amount: WalletAmount) => {
      if (this.common.isEmptyOrNull(points) || this.common.isEmptyOrNull(amount)) return undefined;
      const label = withCount(this.common.getLanguageResoureString(key), Number(points));
      return withAmount(label, amountText(amount, this.values.currencySymbol));
    };
    const current = formatNote('rewardpoints.currentbalance', RewardPointsBalance, RewardPointsAmount);
    const minimum = formatNote('rewardpoints.minimumbalance', MinimumRewardPointsBalance, MinimumRewardPointsAmount);
    // Only undefined falls back to the old text. If the first reply has a balance and the next one
    // doesn't, the first note remains.
    this.currentbBalanceNote.update((old) => current ?? old);
    this.minimumBalanceNOte.update((old) => minimum ?? old);
  }
}
