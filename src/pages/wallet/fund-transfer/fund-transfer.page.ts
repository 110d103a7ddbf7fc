import { Component, inject, signal, viewChild } from '@angular/core';
import { form } from '@angular/forms/signals';
import { firstValueFrom } from 'rxjs';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { amountText, findCurrencySymbol, withAmount } from '../../../common/money.ts';
import { normalizeAmount } from '../../../common/typed-numbers.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import type { FundTransferModel, WalletMember } from '../../../records/wallet.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { MoneyForms, keepUsedKey } from '../money-form.ts';
import { WalletForm } from '../wallet-form.ts';
import { WalletGateComponent } from '../wallet-gate.component.ts';
import { WalletSumComponent } from '../wallet-sum.component.ts';
import { checkTransfer, type Transfer } from './transfer-rules.ts';

const emptyTransfer: Transfer = { MemName: '', selectedMemberId: '', transferAmt: '', remark: '' };
const minSearchLetters = 4;
/** With this status, the server asks for the wallet's password again. */
const passwordNeededStatus = -1;

/** The form to send money from the customer's wallet to another customer, who is called a member here. */
@Component({
  selector: 'app-fund-transfer',
  templateUrl: './fund-transfer.page.html',
  imports: [IONIC, SHARED, WalletGateComponent, WalletSumComponent],
})
export class FundTransferPage extends WalletForm {
  protected readonly eWalletFundTransferModel = signal<FundTransferModel | undefined>(undefined);
  private readonly formValues = signal(emptyTransfer);
  protected readonly form = form(
    this.formValues,
    (path) => checkTransfer(path, () => this.eWalletFundTransferModel()?.lblBalanceAmount ?? 0),
    { submission: { action: () => this.fundTransfer() } },
  );

  /** Used by the button at the bottom of the page, which is outside the form. */
  protected readonly formDirective = viewChild(FormDirective);

  private readonly moneyForms = inject(MoneyForms);
  private readonly search = new LatestRequest();
  protected readonly memberNames = signal<readonly WalletMember[]>([]);
  protected readonly showList = signal(false);

  protected load(): Promise<void> {
    return this.getFundTransfer();
  }

  private async getFundTransfer(): Promise<void> {
    const model = this.readFirstReply(await firstValueFrom(this.eWallet.getEWalletFundTransfer()));
    if (model && this.showPageIfVerified()) {
      this.eWalletFundTransferModel.update((old) => keepUsedKey(model, old, this.form().dirty()));
    }
  }

  /**
   * Clears the chosen member. Then searches for the typed name, unless it is too short or the customer is deleting
   * letters.
   */
  protected async updateSearch({ inputType, target }: Event & { inputType?: string }): Promise<void> {
    const term = (target as HTMLInputElement).value;
    this.formValues.update((transfer) => ({ ...transfer, MemName: term, selectedMemberId: '' }));
    this.search.cancel();
    if (term.length < minSearchLetters || inputType?.startsWith('delete')) return this.showList.set(false);
    this.memberNames.set([]);
    try {
      const request = this.eWallet.getAutoSearchDownlineMem(term);
      this.memberNames.set(await this.search.ask(this.common.ask(request, 'r')));
      if (this.memberNames().length) this.showList.set(true);
    } catch (failure) {
      if (this.isInFront()) this.common.showFailure(failure);
    }
  }

  protected chooseItem({ MJD_MemNo, Name }: WalletMember): void {
    this.search.cancel();
    this.formValues.update((transfer) => ({ ...transfer, MemName: Name, selectedMemberId: MJD_MemNo }));
    this.showList.set(false);
  }

  private async fundTransfer(): Promise<void> {
    const { MemName: txtMemberName, remark, selectedMemberId, transferAmt } = this.formValues();
    const model = this.eWalletFundTransferModel()!;
    const filledForm = {
      ...model,
      txtremark: remark,
      txtamt: normalizeAmount(transferAmt),
      txtMemberName,
      txtspon: selectedMemberId,
    };
    const request = this.moneyForms.send(this.formValues(), filledForm, (form) =>
      this.eWallet.eWalletTransferAmountRequest(form),
    );
    const pageToCheck = { name: 'web.catalog.membermenu.accountstatement', path: '/wallet-account-statement' };
    const { e, r, Status } = await firstValueFrom(this.sendOnce(request, { pageToCheck }));
    if (Status === passwordNeededStatus) return this.askPasswordAgain(e);
    if (Status == null || Status < 0) throw e;
    const { Failure, Success } = ModalPopupTypeEnum;
    if (Status > 0) this.formValues.set(emptyTransfer); // after a refusal, the customer can correct the form
    const [kind, text] =
      Status > 0
        ? ([Success, this.successText(String(r ?? '').trim(), model)] as const)
        : ([Failure, this.common.failureText(e)] as const);
    void this.showMessage(kind, text, { backdropDismiss: false });
  }

  /** The message after a transfer. Some servers send the amount without a currency, which is then added. */
  private successText(amount: string, { lblbal }: FundTransferModel): string {
    const label = this.common.getLanguageResoureString('Admin.Ewallet.AmountTransfered');
    const symbol = findCurrencySymbol(String(lblbal)) || this.values.currencySymbol;
    return amount ? withAmount(label, amountText(amount, symbol)) : label;
  }

  /** Asks for the password again: it may have been changed on another device. The form keeps its values. */
  private askPasswordAgain(reason: string | null | undefined): void {
    this.common.showFailure(reason);
    this.values.isEwalletPasswordVerified = false;
    this.enterEWalletPassword();
  }
}
