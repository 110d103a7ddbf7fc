import { Injectable, computed, inject, signal } from '@angular/core';
import { Agreement, type Terms } from '../../../components/widgets/agreement/agreement.ts';
import type { GoodsCheckoutModel } from '../../../records/food-order.ts';
import type { Purchase } from '../../../services/purchases/sent-purchases.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { GoodsDraft } from '../goods-draft.ts';
import { earlierTerms, orderTerms } from '../goods-terms.ts';

/** The order as the last page of the checkout shows it, and what the customer has read about it. */
@Injectable()
export class GoodsOrder {
  private readonly common = inject(CommonUtility);
  private readonly draft = inject(GoodsDraft);
  private readonly findLabel = (key: string) => this.common.getLanguageResoureString(key);

  private readonly lastModel = signal<GoodsCheckoutModel | undefined>(undefined);
  readonly model = this.lastModel.asReadonly();
  private readonly terms = computed((): Terms => {
    const model = this.model();
    return model ? orderTerms(model, this.findLabel) : {};
  });
  readonly agreement = new Agreement(this.terms);

  /** What is remembered of the order until the customer has seen its result. */
  describe(): Purchase {
    const { Items, OrderTotals } = this.model()!;
    const name = Items.map(({ ProductName }) => ProductName).join(', ');
    return { kind: 'goods', name, price: OrderTotals.OrderTotal ?? '', terms: this.agreement.fingerprint() };
  }

  /** True if one of the chosen addresses was deleted on another device. */
  hasLostAddress(): boolean {
    const { billingAddress, shippingAddress } = this.draft.entries();
    const { OrderReviewData: review, OrderTotals: totals } = this.model()!;
    const needsShipping = totals.RequiresShipping !== false;
    return (
      (!!billingAddress && !review?.BillingAddress) || (needsShipping && !!shippingAddress && !review?.ShippingAddress)
    );
  }

  /** Shows a reply. Returns true if it differs from what this page or, at first, the earlier ones have shown. */
  show(model: GoodsCheckoutModel | undefined): boolean {
    const isFirst = !this.model();
    const before = isFirst && model ? earlierTerms(this.draft.entries(), model, this.findLabel) : undefined;
    return this.agreement.update(() => this.lastModel.set(model), before);
  }
}
