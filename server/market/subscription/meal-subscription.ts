/*
 * Builds the record that describes one subscription to the customer, with texts in the customer's
 * language. `mealSubscription` puts it together: it takes the dates and status from the market's
 * subscriptions, the prices from `amountFields`, and the progress and pauses from `stateFields`.
 * `pauseText` words a pause, and is exported for use elsewhere. The code only reads the
 * subscription and the market's data; it changes neither.
 */
import type { CalendarDay } from '../../../src/common/calendar-day.ts';
import { OrderStatus, SubscriptionScheduleType, SubscriptionType } from '../../../src/common/enums.ts';
import type { TaxSummary } from '../../../src/records/food-order.ts';
import type { MealSubscription } from '../../../src/records/subscription.ts';
import { kitchens, scheduleNames, slots, tenures, typeNames, type Tax } from '../../data/subscriptions.ts';
import { nameIn, translate, formatDay, type LanguageId, type Texts } from '../../texts.ts';
import { dayAsDateTime } from '../clock.ts';
import { paymentMethodText } from '../food-order/payment-methods.ts';
import { formatTimeSlot } from '../food-order/slots.ts';
import type { Market } from '../market.ts';
import { roundToCents, formatAmount } from '../money.ts';
import { weekdayModels } from './options.ts';
import { planAddress } from './plan-address.ts';
import type { Subscription } from './subscriptions.ts';
import type { Pause } from './vacations.ts';

const { Cancelled, Complete, Pending, Placed, Processing, Rejected } = OrderStatus;

/**
 * `mealSubscription` looks up its status here without a check, so each status that a subscription
 * can have needs an entry.
 */
const statusTexts: Partial<Record<OrderStatus, Texts>> = {
  [Placed]: ['Begins soon', 'Empieza pronto', 'يبدأ قريبًا'],
  [Processing]: ['Running', 'En marcha', 'جارٍ'],
  [Complete]: ['Completed', 'Completada', 'مكتمل'],
  [Cancelled]: ['Cancelled', 'Cancelada', 'ملغى'],
  [Rejected]: ['Declined', 'Rechazada', 'مرفوض'],
};
const pausedFromToText = [
  'No deliveries from {0} to {1}',
  'Sin entregas del {0} al {1}',
  'لا توصيل من {0} إلى {1}',
] as const;
const seeVacationText = [
  '(see “Vacation” in the menu)',
  '(mira «Vacaciones» en el menú)',
  '(انظر «الإجازة» في القائمة)',
] as const;
const pausedOnText = ['No delivery on {0}', 'Sin entrega el {0}', 'لا توصيل يوم {0}'] as const;

/** A short date: "Jan 31". */
const shortDay = (day: CalendarDay, language: LanguageId) =>
  formatDay(day, language, { month: 'short', day: 'numeric' });

/**
 * Says on which days there are no deliveries. If the customer has paused all subscriptions together, the text also says
 * where to end that pause.
 */
export function pauseText({ from, isForAll, to }: Pause, language: LanguageId): string {
  const [first, last] = [shortDay(from, language), shortDay(to, language)];
  // A pause of one day has the same text for both ends and gets the shorter sentence.
  const text =
    first === last ? translate(pausedOnText, language, first) : translate(pausedFromToText, language, first, last);
  return isForAll ? `${text} ${translate(seeVacationText, language)}` : text;
}

/**
 * Works out the tax contained in a charge that already includes it. The list is empty if the
 * charge is zero or has no tax.
 */
function includedTaxes(amount: number, tax: Tax | undefined, currency: number): TaxSummary[] {
  if (!tax || !amount) return [];
  // Dividing by 1 + rate / 100 gives the net amount: 105 at a rate of 5 is 100 net, so the tax is
  // 5.
  const includedTax = roundToCents(amount - amount / (1 + tax.rate / 100));
  return [
    { TaxName: tax.name, TaxRate: tax.rate, TaxTypeId: tax.type, TaxAmountString: formatAmount(includedTax, currency) },
  ];
}

/**
 * Gives the amounts as formatted texts and mostly also as plain numbers. The amounts are those
 * kept with the subscription, but the names and rates of the taxes come from the kitchen's
 * settings. If no kitchen matches the vendor, the tax lists are empty.
 */
function amountFields({ amounts, coupon, dish, payment }: Subscription) {
  const { currency, delivery, deposit, discount, packaging, subTotal, tax, total } = amounts;
  const kitchen = kitchens.find(({ vendor }) => vendor === dish.vendor.id);
  const text = (amount: number) => formatAmount(amount, currency);
  // A zero amount becomes an empty text, while its `Value` field still holds 0.
  const textOrEmpty = (amount: number) => (amount ? text(amount) : '');
  // `total` already has the discount taken off, so adding it back gives the price before the
  // discount. With a total of 90, a discount of 10 and 30 from the wallet, `grandTotal` is 100 and
  // `amountToPay` is 60.
  const [grandTotal, amountToPay] = [roundToCents(total + discount), roundToCents(total - payment.fromWallet)];
  const foodTax = kitchen?.tax;
  return {
    SubtotalExclTax: text(subTotal),
    DisplayTaxRates: !!foodTax,
    Tax: textOrEmpty(tax),
    TaxValue: tax,
    Taxes: foodTax
      ? [{ TaxName: foodTax.name, TaxRate: foodTax.rate, TaxTypeId: foodTax.type, TaxAmountString: text(tax) }]
      : [],
    PackagingChargesInclTax: textOrEmpty(packaging),
    PackagingChargesInclTaxValue: packaging,
    PackagingChargesTaxRateInfo: includedTaxes(packaging, kitchen?.packaging?.tax, currency),
    SecurityDepositInclTax: textOrEmpty(deposit),
    SecurityDepositInclTaxValue: deposit,
    SecurityDepositTaxRateInfo: [],
    DeliveryChargesInclTax: textOrEmpty(delivery),
    DeliveryChargesInclTaxValue: delivery,
    DeliveryChargesTaxInfo: includedTaxes(delivery, kitchen?.delivery?.tax, currency),
    GrandTotal: text(grandTotal),
    GrandTotalValue: grandTotal,
    Ewallet: textOrEmpty(payment.fromWallet),
    EwalletValue: payment.fromWallet,
    Discount: textOrEmpty(discount),
    DiscountCouponCode: coupon ?? '',
    AmountToPay: text(amountToPay),
    AmountToPayValue: amountToPay,
  };
}

/**
 * Works out what the customer can still do with the subscription and whether it is paused. Once it
 * has ended or has no delivery left to start, it can't be cancelled or paused and shows no pause.
 */
function stateFields(
  { clock, planDeliveries, settings, subscriptions }: Market,
  subscription: Subscription,
  language: LanguageId,
) {
  const { customerId, end, id, isTrial, plan } = subscription;
  // The two counts aren't interchangeable: `notStarted` decides whether the subscription still
  // runs, and `delivered` gives the number of pending deliveries.
  const { delivered, notStarted } = planDeliveries.progress(subscription);
  const isRunning = !end && notStarted > 0;
  // `IsPaused` depends on this vacation and is true only from its first day: one from the 12th
  // doesn't count on the 10th. The message comes from `currentPause` instead, which can also be a
  // pause of all subscriptions.
  const subscriptionVacation = subscriptions.vacations.current(customerId, id);
  const currentPause = isRunning && subscriptions.vacations.currentPause(customerId, id);
  return {
    CanCancel: isRunning,
    AllowCustomerToPauseIndividualSubscription: isRunning && !isTrial && settings.canPauseSingleSubscription,
    IsPaused: isRunning && !!subscriptionVacation && subscriptionVacation.from <= clock.today(),
    PausedMessage: currentPause ? pauseText(currentPause, language) : '',
    PendingDeliveries: plan.deliveryCount - delivered,
  };
}

/**
 * Combines the subscription's own data with its current dates, status and progress. The slot,
 * tenure, schedule and type are looked up by id without a check, so those ids must stay in the
 * data tables as long as subscriptions use them.
 */
export function mealSubscription(
  market: Market,
  subscription: Subscription,
  { language, site }: { language: LanguageId; site: string },
): MealSubscription {
  const { address, amounts, dish, end, id, isTrial, payment, plan, quantity, slotId, tenureId } = subscription;
  // The start and end dates below are the first and last of these days, not the start that was
  // chosen. If there are none, both fall back to `plan.start`.
  const days = market.subscriptions.deliveryDays(subscription);
  const status = market.subscriptions.status(subscription);
  const slot = slots.get(slotId)!;
  const type = isTrial ? SubscriptionType.FreeTrial : SubscriptionType.Subscription;
  // A completed subscription counts as paid even if its payment was never marked so.
  const isPaid = payment.isPaid || status === Complete;
  // The ids in `weekdayModels` start at 1, but the plan's weekdays start at 0, hence `dayId - 1`:
  // Monday has id 2 and is 1 in the plan. A monthly plan gets no weekdays, because it goes by days
  // of the month.
  return {
    Id: id,
    InvoiceNo: String(id),
    SubscriptionTypeId: type,
    SubscriptionType: translate(typeNames.get(type)!, language),
    FreeTrialsEnabled: isTrial,
    StatusId: status,
    Status: translate(statusTexts[status]!, language),
    CancellationReason: end?.reason ?? null,
    PictureModel: { FullSizePictureUrl: `${site}pictures/wide-dish/${dish.id}.webp` },
    Product: { Name: dish.name, VendorName: dish.vendor.name },
    ShippingAddress: planAddress(address),
    Quantity: quantity,
    UnitPrice: formatAmount(amounts.unitPrice, amounts.currency),
    SubscriptionScheduleTypeId: plan.schedule,
    SubscriptionScheduleType: translate(scheduleNames.get(plan.schedule)!, language),
    SubscriptionTenure: nameIn(tenures.get(tenureId)!, language),
    SubscriptionTimeSlot: formatTimeSlot(slot.from, slot.to, language),
    StartDate: dayAsDateTime(days[0] ?? plan.start),
    EndDate: dayAsDateTime(days.at(-1) ?? plan.start),
    SelectedDates: days.map(dayAsDateTime),
    Weekdays:
      plan.schedule === SubscriptionScheduleType.Monthly
        ? []
        : weekdayModels([], language).map(({ day, id: dayId }) => ({
            day,
            isChecked: plan.weekdays.includes(dayId - 1),
          })),
    MonthlyScheduleDays: plan.monthDays.join(', '),
    NoOfDeliveries: plan.deliveryCount,
    PaymentMethod: paymentMethodText(payment.method, language),
    PaymentMethodStatusId: isPaid ? Complete : Pending,
    ...amountFields(subscription),
    ...stateFields(market, subscription, language),
  };
}
