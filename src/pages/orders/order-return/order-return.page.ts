import { Component, computed, inject, linkedSignal, resource, viewChild } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { ApiResultStatus, ModalPopupTypeEnum } from '../../../common/enums.ts';
import { amountText } from '../../../common/money.ts';
import { FormDirective } from '../../../components/form/form.directive.ts';
import { IONIC } from '../../../components/kit.ts';
import { resultReporter } from '../../../components/popups/result-reporter.ts';
import { SHARED } from '../../../components/shared.ts';
import { Agreement } from '../../../components/widgets/agreement/agreement.ts';
import { ChangedTermsComponent } from '../../../components/widgets/agreement/changed-terms.component.ts';
import type { ApiReply } from '../../../records/envelope.ts';
import type { ReturnRequestModel, SubmitReturnRequestModel } from '../../../records/orders.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { sendOnce } from '../../../utility/asking/send-once.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { pageCloser } from '../../../utility/pages/page-closer.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import {
  isReturned,
  joinIdAndQuantity,
  returnForm,
  toReturnRequest,
  updateForm,
  type Item,
  type ReturnForm,
} from './return-form.ts';
import { ReturnPictureComponent } from './return-picture.component.ts';

@Component({
  selector: 'app-order-return',
  templateUrl: './order-return.page.html',
  styleUrl: './order-return.page.css',
  imports: [IONIC, SHARED, ChangedTermsComponent, ReturnPictureComponent],
})
export class OrderReturnPage {
  private readonly appApiService = inject(AppApiService);
  private readonly close = pageCloser('/order-list');
  private readonly common = inject(CommonUtility);
  private readonly sendOnce = sendOnce();
  private readonly reportResult = resultReporter();
  private readonly values = inject(AppVariables);

  protected readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id');
  protected readonly modelResource = resource({
    params: () => this.id ?? undefined,
    loader: ({ params }) => this.loadModel(params),
  });
  protected readonly model = computed(() => (this.modelResource.hasValue() ? this.modelResource.value() : undefined));
  protected readonly items = computed(() =>
    (this.model()?.Items ?? []).map((item) => ({
      ...item,
      price: amountText(item.UnitPrice, this.values.currencySymbol),
      choices: [{ Text: String(item.Quantity), Value: joinIdAndQuantity(item) }],
    })),
  );
  protected readonly reasons = computed(() => toOptions(this.model()?.AvailableReturnReasons));
  protected readonly actions = computed(() => toOptions(this.model()?.AvailableReturnActions));
  protected readonly form = returnForm(
    linkedSignal<readonly Item[], ReturnForm>({
      source: this.items,
      computation: (items, old) => updateForm(items, old?.value),
    }),
    () => this.Returnrequest(),
  );

  protected readonly agreement = new Agreement(() => ({
    'Order.Product(s)': this.items()
      .filter((_, index) => isReturned(this.form().value().quantities[index]))
      .map(({ ProductName, Quantity }) => ({ text: `${Quantity} × ${ProductName}` })),
  }));

  protected readonly formDirective = viewChild(FormDirective);

  constructor() {
    redirectIfMissing(() => this.id, '/order-list');
  }

  private loadModel(id: string): Promise<ReturnRequestModel | undefined> {
    return this.common.askWithStatusCheck(this.appApiService.getReturnRequestDetail(id), 'r');
  }

  /**
   * Finds out whether the server has accepted a return request although its answer was lost. If it has, the requested
   * items can't be returned again.
   */
  private async findSentRequest({
    AvailableQuntity: requestedQuantities,
  }: SubmitReturnRequestModel): Promise<ApiReply | undefined> {
    const reloadedModel = await this.loadModel(this.id!);
    const canStillReturn = reloadedModel?.Items.some(
      (item) => item.Quantity > 0 && requestedQuantities.includes(joinIdAndQuantity(item)),
    );
    return reloadedModel && !canStillReturn ? { Status: ApiResultStatus.Success } : undefined;
  }

  /** After a refusal: perhaps some of the items were returned on another device. */
  private async showWhatIsLeft(): Promise<void> {
    const model = await this.loadModel(this.id!).catch(() => undefined);
    if (model) this.agreement.update(() => this.modelResource.set(model));
  }

  private async Returnrequest(): Promise<void> {
    this.agreement.accept();
    const request = toReturnRequest(this.id!, this.items(), this.form);
    const sending = this.sendOnce(this.appApiService.postReturnRequest(request), {
      findLostReply: () => this.findSentRequest(request),
      pageToCheck: { name: 'account.customerreturnrequests', path: '/customer-return-request' },
    });
    // A refusal has the status 0 and doesn't throw here. It is reported below, and then the form closes.
    const { Status } = await this.common
      .askByStatus(sending, (status) => status >= 0)
      .catch(async (failure: unknown) => {
        await this.showWhatIsLeft();
        throw failure;
      });
    const { Failure, Success } = ModalPopupTypeEnum;
    const [outcome, label] = Status
      ? ([Success, 'orderreturn.popupmsg.returnrequest'] as const)
      : ([Failure, 'orderreturn.errormsg.transactionfailled'] as const);
    await this.reportResult(outcome, this.common.getLanguageResoureString(label));
    await this.close();
  }
}

const toOptions = (entries: readonly { Id: number; Name: string }[] = []) =>
  entries.map(({ Id, Name }) => ({ Text: Name, Value: String(Id) }));
