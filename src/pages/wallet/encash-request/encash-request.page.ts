/*
 * Lets the customer ask for money from the wallet to be paid out. `load` fetches the details that
 * supply the balance and the minimum for the form's checks. A valid form is sent to the server.
 * After a success, the page shows the result, publishes an event for the list of withdrawals and
 * closes; after a refusal, it shows the reason and loads the details again. An invalid form leads
 * to a toast if the balance is below the minimum.
 */
import { Component, computed, inject, signal, viewChild, type OnInit } from '@angular/core';
import { form } from '@angular/forms/signals';
import { ActivatedRoute } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { ApiResultStatus, ModalPopupTypeEnum } from '../../../common/enums.ts';
import { amountText, findCurrencySymbol, withAmount } from '../../../common/money.ts';
import { normalizeAmount } from '../../../common/typed-numbers.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { resultReporter } from '../../../components/popups/result-reporter.ts';
import { SHARED } from '../../../components/shared.ts';
import type { EncashDetails } from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { EWalletService } from '../../../services/server/e-wallet.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { WalletSumComponent } from '../wallet-sum.component.ts';
import { parseBalance, checkPayout, balanceTooLowLabel, type Payout } from './payout-rules.ts';

const emptyPayout: Payout = { encashAmt: '', remark: '' };

/** The form to withdraw money from the wallet. */
@Component({
  selector: 'app-encash-request',
  templateUrl: './encash-request.page.html',
  imports: [IONIC, SHARED, WalletSumComponent],
})
export class EncashRequestPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly eWallet = inject(EWalletService);
  private readonly goBack = pageCloser();
  private readonly sendOnce = sendOnce();
  private readonly showResult = resultReporter();
  private readonly values = inject(AppVariables);

  /**
   * Any text in `showBack` that isn't empty turns this on. The snapshot is read once, when the
   * page is created.
   */
  protected readonly showBackButton = !!inject(ActivatedRoute).snapshot.queryParams['showBack'];
  protected readonly loading = new Loading();
  /**
   * Undefined until the first load succeeds. The code that reads `details()!` must not run before
   * that, because taking fields from undefined throws.
   */
  protected readonly details = signal<EncashDetails | undefined>(undefined);
  protected readonly formDirective = viewChild(FormDirective);

  /**
   * Takes the currency symbol from the balance, or the app's own symbol if the balance has none.
   * The balance can be a plain number, hence `String`.
   */
  protected readonly minimumAmountText = computed(() => {
    const { lblactbal, MinimumAddMoneyAmount } = this.details()!;
    return amountText(MinimumAddMoneyAmount, findCurrencySymbol(String(lblactbal)) || this.values.currencySymbol);
  });

  /**
   * The form writes the typed values into this signal, so `requestWithdrawal` can read them here.
   */
  private readonly formValues = signal(emptyPayout);
  protected readonly form = form(
    this.formValues,
    (path) => {
      // The limits and the message are passed as functions because `details` is still undefined
      // when the form is built. They read signals, so the checks run again when a reload brings
      // another balance or minimum.
      checkPayout(
        path,
        () => {
          const { lblactbal, MinimumAddMoneyAmount } = this.details()!;
          // A balance of "$ 1500.00" and a minimum of 50 give 1500 and 50. A balance without a
          // readable number gives NaN, which is never below the minimum, so it doesn't block the
          // form. A minimum that can't be read counts as 0.
          return { balance: parseBalance(lblactbal), minimumAmount: Number(MinimumAddMoneyAmount) || 0 };
        },
        () => {
          const text = this.common.getLanguageResoureString('Admin.Ewallet.EnterAmountGreaterThanEncashAmount');
          return withAmount(text, this.minimumAmountText());
        },
      );
    },
    { submission: { action: () => this.requestWithdrawal(), onInvalid: () => this.warnOfLowBalance() } },
  );

  /**
   * Ionic finds this hook by its name, so under another name the page would no longer reload, and
   * no error would tell.
   */
  readonly ionViewWillEnter = reloadOnReturn(() => this.load());

  constructor() {
    this.values.isDataLoadedOnPage = true;
  }

  ngOnInit(): void {
    void this.load();
  }

  /**
   * Serves the first load, the return to the page and the reload after a refusal. It replaces the
   * details but not the typed values.
   */
  protected load(): Promise<void> {
    return this.loading.refresh(async () => {
      // If the request fails, `set` isn't reached, and the details of the last successful load
      // stay.
      this.details.set(await this.common.require(this.eWallet.getEWalletEncashTransaction(), 'r'));
    });
  }

  private warnOfLowBalance(): void {
    // Looks at the first fault of the amount alone, so `checkPayout` has to keep its balance check
    // ahead of the other checks of this field.
    const isBalanceTooLow = this.form.encashAmt().errors()[0]?.message === balanceTooLowLabel;
    if (isBalanceTooLow) this.common.showWarningToast(this.common.getLanguageResoureString(balanceTooLowLabel));
  }

  private async requestWithdrawal(): Promise<void> {
    const { encashAmt, remark: txtha } = this.formValues();
    // In this request, `txtuname` carries the amount and `txtha` the remark.
    const request = this.eWallet.eWalletEncashAmountRequest({ txtha, txtuname: normalizeAmount(encashAmt) });
    const pageToCheck = { name: 'Account.Ewallet.EncashAmount', path: '/encash-report' };
    const { e, Status } = await firstValueFrom(this.sendOnce(request, { pageToCheck }));
    // A reply without a status counts as -1 and is thrown like any other negative status. Of the
    // rest, the two values compared below are refusals, and any other is a success.
    const status = Status ?? -1;
    if (status < 0) throw e;
    const isRefused = status === ApiResultStatus.Fail || status === ApiResultStatus.EwallletAmountShouldGreaterError;
    // Not awaited, so the form's submission ends without waiting for the popup and the steps after
    // it.
    void (isRefused ? this.explainRefusal(e) : this.leave());
  }

  /** Shows the reason. The form keeps its values, and the balance is loaded again, so that the customer can correct it. */
  private async explainRefusal(reason: string | null | undefined): Promise<void> {
    await this.showResult(ModalPopupTypeEnum.Failure, this.common.failureText(reason));
    await this.load();
  }

  /** Shows the result, resets the filter of the list of withdrawals, and closes the page. */
  private async leave(): Promise<void> {
    const text = this.common.getLanguageResoureString('Admin.Ewallet.RequestSentSuccessfully');
    await this.showResult(ModalPopupTypeEnum.Success, text);
    // Published before the page closes, so that the list can drop its filter before the customer
    // sees it again.
    this.events.publishEnCashRequestData(true);
    await this.goBack();
  }
}
