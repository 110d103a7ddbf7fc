import { PaymentMethods } from '../../../common/app-constant.ts';
import { CalendarDay } from '../../../common/calendar-day.ts';
import { withPaymentMethod, emptyPaymentForm, type OrderToPay } from './payment-choice.ts';

const cheque = { BankName: 'Lumevo', BranchName: 'Harbour', ChequeDDNo: '0071' };

it.each([
  [PaymentMethods.ChequeOrder, { ...cheque, HChequeDDDate: '2027-02-01' }],
  [PaymentMethods.EWallet, {}],
])('passes on an order paid by %s, but no password or code of the wallet', (PaymentMethodSystemName, details) => {
  const model = { VendorId: 11, txtPassword: '1357', txtUniqueCode: '2468' } as OrderToPay;
  const typed = { ...emptyPaymentForm, ...cheque, HChequeDDDate: new CalendarDay(2027, 2, 1) };
  expect(withPaymentMethod(model, PaymentMethodSystemName, typed)).toEqual({
    VendorId: 11,
    PaymentMethodSystemName,
    ...details,
  });
});
