/*
 * Collects the details of a payment and sends them to the server as a request to add money. The
 * server first supplies a model with the payment methods, the banks and the minimum amount, and
 * the form's rules and choices are computed from it. On submission, `fillForm` has merged the
 * typed values into that model, and `MoneyForms` and `sendOnce` wrap the sending. A refusal is
 * shown and the model is loaded again. Success empties the form, announces the new request to the
 * report page and closes this page.
 */
import { Component, computed, inject, signal, viewChild, type OnInit } from '@angular/core';
import { form, validate } from '@angular/forms/signals';
import { addIcons } from 'ionicons';
import { businessOutline, calendarOutline, cashOutline, documentTextOutline, walletOutline } from 'ionicons/icons';
import { PaymentMethods } from '../../../common/app-constant.ts';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { ModalPopupTypeEnum } from '../../../common/enums.ts';
import { money, findCurrencySymbol, withAmount } from '../../../common/money.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { Popups } from '../../../components/popups/popups.ts';
import { resultReporter } from '../../../components/popups/result-reporter.ts';
import { SHARED } from '../../../components/shared.ts';
import type { AddEWalletMoneyModel } from '../../../records/wallet.ts';
import { EventsService } from '../../../services/events.service.ts';
import { EWalletService } from '../../../services/server/e-wallet.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { reloadOnReturn } from '../../../utility/pages/reload-on-return.ts';
import { Today } from '../../../utility/texts/today.ts';
import { MoneyForms, keepUsedKey } from '../money-form.ts';
import { WalletSumComponent } from '../wallet-sum.component.ts';
import { PaymentProofComponent } from './payment-proof.component.ts';
import { checkTopUp, fillForm, emptyTopUp } from './top-up-rules.ts';

addIcons({ businessOutline, calendarOutline, cashOutline, documentTextOutline, walletOutline });

const { BankTransfer, CashDeposit, ChequeOrder, COD } = PaymentMethods;
/** The payment methods that the page supports. A method without a `label` is shown with the server's text. */
const supportedPaymentMethods: Partial<Record<string, { icon: string; label?: string }>> = {
  [BankTransfer]: { icon: 'business-outline', label: 'admin.payoutbanktransfer' },
  [COD]: { icon: 'cash-outline' },
  [CashDeposit]: { icon: 'wallet-outline', label: 'Admin.label.cashdeposit' },
  [ChequeOrder]: { icon: 'document-text-outline', label: 'addmoney.lebel.chequemoney' },
};

/**
 * The form to add money to the wallet. The customer pays outside the app, for example by bank transfer, and reports the
 * payment here. The operator then adds the amount to the balance.
 */
@Component({
  selector: 'app-add-money',
  templateUrl: './add-money.page.html',
  imports: [IONIC, SHARED, PaymentProofComponent, WalletSumComponent],
})
export class AddMoneyPage implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly eWallet = inject(EWalletService);
  private readonly goBack = pageCloser();
  private readonly moneyForms = inject(MoneyForms);
  private readonly popups = inject(Popups);
  private readonly sendOnce = sendOnce();
  private readonly showResult = resultReporter();
  private readonly today = inject(Today).day;
  private readonly values = inject(AppVariables);

  protected readonly PaymentMethods = PaymentMethods;
  protected readonly loading = new Loading();
  protected readonly addEWalletMoneyModel = signal<AddEWalletMoneyModel | undefined>(undefined);
  /**
   * Keeps the server's order but drops each method that `supportedPaymentMethods` doesn't know:
   * returning an empty array makes `flatMap` skip the entry.
   */
  protected readonly offeredPaymentMethods = computed(() =>
    (this.addEWalletMoneyModel()?.PaymodeList ?? []).flatMap(({ Text, Value }) => {
      const paymentMethod = supportedPaymentMethods[Value];
      return paymentMethod ? [{ Value, icon: paymentMethod.icon, text: paymentMethod.label ?? Text }] : [];
    }),
  );
  /**
   * Ids become text because the form keeps `bankId` as a string: a bank with the id 2 is offered
   * as "2".
   */
  protected readonly banks = computed(() =>
    (this.addEWalletMoneyModel()?.bankInfoList ?? []).map(({ BankName, Id }) => ({ Text: BankName, Value: `${Id}` })),
  );

  /**
   * A missing or unreadable minimum becomes 0, which means that there is no lower limit:
   * `checkTopUp` never finds an amount below it.
   */
  private readonly minimumAmount = () => Number(this.addEWalletMoneyModel()?.MinimumAddMoneyAmount) || 0;
  /**
   * The currency symbol is taken from the balance text if it contains one, otherwise from the
   * app's settings. Without a minimum the text stays empty.
   */
  protected readonly minimumAmountText = computed(() => {
    const balance = String(this.addEWalletMoneyModel()?.AccountBalance ?? '');
    return this.minimumAmount()
      ? money(this.minimumAmount(), findCurrencySymbol(balance) || this.values.currencySymbol)
      : '';
  });

  private readonly formValues = signal(emptyTopUp);
  protected readonly form = form(
    this.formValues,
    (path) => {
      // This is a function so that the text is looked up when the message is needed, not when the
      // form is created.
      const text = () => this.common.getLanguageResoureString('admin.traderewallet.fields.amount.lessthan');
      checkTopUp(path, this.minimumAmount, () => withAmount(text(), this.minimumAmountText()));
      // The chosen way to pay or bank may not be offered any more.
      const checkOffered = (field: typeof path.paymethods, offered: () => { Value: string }[], message: string) =>
        validate(field, ({ value }) =>
          !value() || offered().some(({ Value }) => Value === value()) ? undefined : { kind: 'gone', message },
        );
      // An empty field passes here, because `checkTopUp` already reports missing values. Until the
      // model has arrived nothing is offered, so any chosen method counts as gone and the form
      // can't be valid.
      checkOffered(path.paymethods, this.offeredPaymentMethods, 'Member.AddMoney.paymoderequired');
      checkOffered(path.bankId, this.banks, 'Admin.TraderEwallet.Fields.tranfertobank.required');
    },
    { submission: { action: () => this.addMoneyEWalletRequest() } },
  );
  /**
   * Stays undefined until the model is loaded, and afterwards follows each change of the form. It
   * is the record that is finally sent.
   */
  protected readonly filledForm = computed(() => {
    const model = this.addEWalletMoneyModel();
    return model && fillForm(model, this.formValues(), this.values.customerId);
  });
  protected readonly formDirective = viewChild(FormDirective);

  readonly ionViewWillEnter = reloadOnReturn(() => this.getEwalletAddMoneyData());

  ngOnInit(): void {
    this.values.isDataLoadedOnPage = true;
    void this.getEwalletAddMoneyData();
  }

  protected getEwalletAddMoneyData(): Promise<void> {
    return this.loading.refresh(async () => {
      const model = await this.common.require(this.eWallet.getMemberEWalletAddMoney(), 'r');
      // The new model is combined with the previous one instead of simply replacing it. Whether
      // the customer has already edited the form is passed along, as it matters for the key of the
      // request.
      this.addEWalletMoneyModel.update((old) => keepUsedKey(model, old, this.form().dirty()));
    });
  }

  protected async chooseTransactionDate(): Promise<void> {
    const field = this.form.transactionDate();
    // The day is read once, so that the starting day and both limits agree even if midnight passes
    // while the dialog opens.
    const today = this.today();
    // An empty or unreadable date starts the dialog at today. The customer can go back 3660 days,
    // roughly ten years, but can't choose a future day.
    const initialDay = CalendarDay.parseDayFirst(field.value()) ?? today;
    const day = await this.popups.chooseDay(initialDay, today.plus(-3660), today);
    // Closing the dialog without a choice keeps the date that was there.
    if (day) field.value.set(day.toDayFirstText());
  }

  private async addMoneyEWalletRequest(): Promise<void> {
    // The assertion on `filledForm` holds because the action runs only for a valid form. A valid
    // form has a payment method that is offered, and methods are offered only by a loaded model.
    const request = this.moneyForms.send(this.formValues(), this.filledForm()!, (form) =>
      this.eWallet.eWalletAddMoneyRequest(form),
    );
    const pageToCheck = { name: 'Account.Ewallet.AddMoneyReport', path: '/add-money-report' };
    try {
      // The form must stay filled until this succeeds, so that the customer can correct it and try
      // again after a failure.
      await this.common.ask(this.sendOnce(request, { pageToCheck }));
    } catch (reason) {
      // Only a refusal is shown here: `FormDirective` handles every other failure.
      if (!isRefusal(reason)) throw reason;
      await this.showResult(ModalPopupTypeEnum.Failure, this.common.failureText(reason));
      return void this.getEwalletAddMoneyData(); // perhaps the smallest amount or the ways to pay have changed
    }
    // The form is emptied as soon as the server has accepted the request, before the message
    // appears, so the same values can't be submitted again from behind it.
    this.formValues.set(emptyTopUp);
    // Not awaited, so the submission ends without waiting for the customer to close the message.
    void this.nevigateToAddMoneyReport();
  }

  private async nevigateToAddMoneyReport(): Promise<void> {
    const text = this.common.getLanguageResoureString('admin.ewallet.addmoneyrquestsentsuccessfully');
    await this.showResult(ModalPopupTypeEnum.Success, text);
    // Published before the page closes, so that `AddMoneyReportPage` has already reset its filter
    // when the customer returns to it.
    this.events.publishAddmoneyRequestData(true);
    await this.goBack();
  }
}
