import { Injectable, computed, inject, linkedSignal, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { OrderType } from '../../../common/enums.ts';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import type { ReplyWith } from '../../../records/envelope.ts';
import type { PaymentMethodModel, PaymentMethodOption, ShippingMethod } from '../../../records/food-order.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { isUnanswered } from '../../../utility/asking/retry-until-answered.ts';
import { byResponseStatus } from '../../../utility/asking/replies.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { GoodsDraft } from '../goods-draft.ts';
import { termLabels } from '../goods-terms.ts';

/** The text that tells the server which shipping method was chosen. */
export const shippingText = ({ Name, ShippingRateComputationMethodSystemName: system }: ShippingMethod) =>
  `${Name}___${system}`;
const paymentName = ({ PaymentMethodSystemName }: PaymentMethodOption) => PaymentMethodSystemName;

/**
 * Returns the choice after the options were loaded. At first `choice` is undefined, and the server's choice is taken. If
 * the chosen option is gone, the result is empty and the customer has to choose again, unless only one option is left.
 */
function keepChoice<Option extends { Selected: boolean }>(
  options: readonly Option[],
  idOf: (option: Option) => string,
  choice: string | undefined,
): string | undefined {
  if (!options.length) return choice;
  if (choice === undefined) return idOf(options.find(({ Selected }) => Selected) ?? options[0]);
  if (options.some((option) => idOf(option) === choice)) return choice;
  return options.length === 1 ? idOf(options[0]) : '';
}

/** Returns the chosen method of shipping after the methods were loaded, see `keepChoice`. */
function keepShippingChoice(methods: readonly ShippingMethod[], choice: string | undefined): string | undefined {
  if (!methods.length || !choice?.startsWith('___')) return keepChoice(methods, shippingText, choice);
  // The language has changed. Several methods can have the same system name: then the customer has to choose again.
  const matches = methods.filter((method) => shippingText({ ...method, Name: '' }) === choice);
  return matches.length === 1 ? shippingText(matches[0]) : '';
}

/** The methods of shipping and payment that the server offers, and what the customer has chosen of them. */
@Injectable()
export class PaymentOptions {
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  private readonly orderService = inject(OrderService);
  /** What the customer has chosen on an earlier visit to the page. */
  private readonly earlier = this.draft.entries();

  private readonly shippingModel = signal<{ PasswordEnabled: boolean; ShippingMethods: ShippingMethod[] } | undefined>(
    undefined,
  );
  readonly paymentModel = signal<PaymentMethodModel | undefined>(undefined);
  readonly shippingMethods = computed(() => this.shippingModel()?.ShippingMethods ?? []);
  readonly paymentMethods = computed(() => this.paymentModel()?.PaymentMethods ?? []);
  readonly hasWalletPassword = computed(() => !!this.shippingModel()?.PasswordEnabled);

  readonly shippingChoice = linkedSignal<readonly ShippingMethod[], string | undefined>({
    source: this.shippingMethods,
    computation: (methods, previous) =>
      keepShippingChoice(methods, previous ? previous.value : this.earlier.shippingChoice),
  });
  readonly paymentChoice = linkedSignal<readonly PaymentMethodOption[], string | undefined>({
    source: this.paymentMethods,
    computation: (methods, previous) =>
      keepChoice(methods, paymentName, previous ? previous.value : this.earlier.paymentChoice),
  });
  readonly usesRewardPoints = linkedSignal<PaymentMethodModel | undefined, boolean>({
    source: this.paymentModel,
    computation: (model, previous) => {
      const choice = previous?.source ? previous.value : (this.earlier.usesRewardPoints ?? model?.UseRewardPoints);
      return !!choice && !!model?.DisplayRewardPoints;
    },
  });

  /** The server's choices. The cart's total includes them as they were when the page opened. */
  private readonly selectedByServer = computed(() => {
    const { DisplayRewardPoints, UseRewardPoints } = this.paymentModel() ?? {};
    const usesRewardPoints = !!DisplayRewardPoints && !!UseRewardPoints;
    return { shippingChoice: keepChoice(this.shippingMethods(), shippingText, undefined), usesRewardPoints };
  });
  private readonly choicesInCart = signal(this.selectedByServer());
  /** False if the customer has made other choices, so that the total to pay isn't known yet. */
  readonly isCartTotalValid = computed(() => {
    const { shippingChoice, usesRewardPoints } = this.choicesInCart();
    return shippingChoice === this.shippingChoice() && usesRewardPoints === this.usesRewardPoints();
  });

  private readonly terms = computed((): Terms => {
    const shippingMethod = this.shippingMethods().find((method) => shippingText(method) === this.shippingChoice());
    const paymentMethod = this.paymentMethods().find((method) => paymentName(method) === this.paymentChoice());
    return {
      [termLabels.shippingMethod]: shippingMethod?.Name,
      [termLabels.paymentMethod]: paymentMethod && {
        id: paymentName(paymentMethod),
        text: this.common.getLanguageResoureString(paymentMethod.Name) || paymentMethod.Name,
      },
      [termLabels.points]: String((this.usesRewardPoints() && this.paymentModel()?.RewardPointsBalance) || 0),
    };
  });
  readonly agreement = new Agreement(this.terms);

  /** Loads the options, or loads them again. The customer's choices are kept if they are still offered. */
  async load(): Promise<void> {
    const { orderService } = this;
    const shippingModel = await this.askUnlessRefused(orderService.getShippingMethods());
    // The payment methods can depend on the shipping method, so they are loaded afterwards.
    const paymentModel = await this.askUnlessRefused(orderService.getPaymentMethods(OrderType.Individual));
    const isFirstLoad = !this.paymentModel();
    const showReplies = () => {
      if (shippingModel) this.shippingModel.set(shippingModel);
      if (paymentModel) this.paymentModel.set(paymentModel);
    };
    this.agreement.update(showReplies, isFirstLoad ? (this.earlier.payment ?? {}) : undefined);
    if (isFirstLoad) this.choicesInCart.set(this.selectedByServer());
  }

  /**
   * Loads a part of the page. If the server refuses that, the customer sees the reason, and the page is shown without
   * that part.
   */
  private async askUnlessRefused<Model extends object>(
    request: Observable<ReplyWith<Model>>,
  ): Promise<Model | undefined> {
    try {
      return (await this.common.ask(request, 'r')) as Model | undefined;
    } catch (failure) {
      if (isUnanswered(failure)) throw failure;
      this.common.showFailure(failure);
      return undefined;
    }
  }

  /** Saves the choices on the server, and keeps them for the next page. */
  async save(): Promise<void> {
    const { common, orderService } = this;
    const [shippingChoice, paymentChoice] = [this.shippingChoice(), this.paymentChoice()];
    const [payment, usesRewardPoints] = [this.terms(), this.usesRewardPoints()];
    if (this.shippingMethods().length)
      await common.askByStatus(orderService.SelectShippingMethod(shippingChoice ?? ''), byResponseStatus);
    await common.askByStatus(orderService.SelectPaymentMethod(paymentChoice ?? '', usesRewardPoints), byResponseStatus);
    this.draft.keep({ payment, paymentChoice, shippingChoice, usesRewardPoints });
  }
}
