import { required, validate, type SchemaPathTree } from '@angular/forms/signals';
import { PaymentMethods } from '../../../common/app-constant.ts';
import type { CalendarDay } from '../../../common/calendar-day.ts';
import type { CheckoutModel } from '../../../records/food-order.ts';

/** The order that the payment page gets in its navigation state, and passes on to the checkout page. */
export type OrderToPay = CheckoutModel & {
  selectedBillingAddressId?: number | string | null;
  selectedShippingAddressId?: number | string | null;
  BypassShippingMethodSelectionIfOnlyOne?: boolean;
  txtAccHolder?: string;
  txtPassword?: string;
  txtUniqueCode?: string;
};

export interface PaymentForm {
  BankName: string;
  BranchName: string;
  ChequeDDNo: string;
  HChequeDDDate: CalendarDay | null;
  acceptPrivacy: boolean;
}

export const emptyPaymentForm: PaymentForm = {
  BankName: '',
  BranchName: '',
  ChequeDDNo: '',
  HChequeDDDate: null,
  acceptPrivacy: false,
};

export function paymentFormRules(path: SchemaPathTree<PaymentForm>, isCheque: () => boolean): void {
  required(path.BankName, { when: isCheque, message: 'account.fields.bankname.required' });
  required(path.BranchName, { when: isCheque, message: 'Account.Fields.BranchName.Required' });
  required(path.ChequeDDNo, { when: isCheque, message: 'app.register.validation.chequenumber.required' });
  required(path.HChequeDDDate, { when: isCheque, message: 'Admin.Validation.EnterValidChequeDate' });
  validate(path.acceptPrivacy, ({ value }) =>
    value() ? undefined : { kind: 'terms', message: 'Account.Fields.AcceptTermsOfService.Required' },
  );
}

/** Returns the order for the checkout page: with the payment method, but without the wallet's password and code. */
export function withPaymentMethod(
  model: OrderToPay,
  PaymentMethodSystemName: string,
  { BankName, BranchName, ChequeDDNo, HChequeDDDate }: PaymentForm,
): OrderToPay {
  const order: OrderToPay = { ...model, PaymentMethodSystemName };
  delete order.txtPassword;
  delete order.txtUniqueCode;
  if (PaymentMethodSystemName !== PaymentMethods.ChequeOrder) return order;
  return { ...order, BankName, BranchName, ChequeDDNo, HChequeDDDate: `${HChequeDDDate}` };
}
