import { DiscountType } from '../../../src/common/enums.ts';
import type { CheckoutModel } from '../../../src/records/food-order.ts';
import type { CustomerAddress } from '../../../src/records/location.ts';
import { orderRules, shopTypes } from '../../data/shop-types.ts';
import { translate, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/places.ts';
import type { Market } from '../market.ts';
import { cartModel, deliveryMethod, deliveryTexts } from './cart-model.ts';
import { isInReach, kilometres, tooFar } from './checkout.ts';
import { cash, paymentMethod } from './payment-methods.ts';
import { cashbackOf, quote } from './quote.ts';
import { deliveryDays, minutesToDoor } from './slots.ts';

const otherShopType = [
  'Your cart is from “{0}”. Clear it, or change back.',
  'Tu carrito es de «{0}». Vacíalo o vuelve a cambiar.',
  'سلتك من «{0}». أفرغها أو ارجع إلى القسم السابق.',
] as const;

interface Seen {
  address: CustomerAddress & SavedAddress;
  /** The shop type that the customer has chosen in the application. */
  shopType: number;
  language: LanguageId;
}

/** The checkout of a cart that holds something, as it goes out. */
export function checkoutModel(
  market: Market,
  customer: Customer,
  { address, language, shopType }: Seen,
): CheckoutModel {
  const cart = market.foodCarts.of(customer.id);
  const { vendor } = cart.lines[0].dish;
  const { amounts } = quote(market, customer, false);
  const ownType = shopTypes(language).find(({ Id }) => Id === vendor.shopType)!;
  const rules = orderRules(vendor.shopType, language);
  const cashback = cashbackOf(market, customer, vendor.shopType);
  const method = paymentMethod(cart.paymentMethod) ?? cash;
  const distance = kilometres(vendor, address);
  const preparation = vendor.preparation ?? 0;
  return {
    ...cartModel(cart, amounts, language),
    OrderReviewData: {
      BillingAddress: address,
      DeliveryMethodText: translate(deliveryTexts[deliveryMethod(cart)], language),
    },
    ShopType: ownType,
    VendorFarAway: isInReach(vendor, address) ? '' : translate(tooFar, language, vendor.name),
    DifferentShopType: shopType && shopType !== vendor.shopType ? translate(otherShopType, language, ownType.Name) : '',

    DayOfWeekList: rules.ScheduledDeliveryEnabled ? deliveryDays(vendor, address, market.clock.now(), language) : [],
    ScheduledDeliveryDate: '',
    ScheduledTimeSlot: '',
    TimeSlot: '',
    TotalTimeInMinutes: minutesToDoor(vendor, address),
    DistanceInKms: Number(distance.toFixed(2)),
    TotalPreparationTimeString: preparation ? String(preparation) : '',
    DeliveryCharges: 0,

    DiscountTypeId: cart.coupon ? DiscountType[cart.coupon.scope] : 0,
    PaymentMethodSystemName: method.name,
    ShortName: method.short,
    BypassPaymentMethodSelectionIfOnlyOne: false,
    CashbackWalletSettings: cashback.rules,
    OrderCashbacksCount: cashback.orders,
    OrderCashbacksTotal: cashback.collected,

    OrderCancellationEnabled: rules.OrderCancellationEnabled,
    CancellationNote: rules.CancellationNote,
    ShortDescription: rules.ShortDescription,
    CheckoutFileUrl: cart.document ?? '',
  };
}
