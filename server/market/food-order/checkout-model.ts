/*
 * Builds the data of the checkout page on top of `cartModel`. The customer's cart supplies the
 * lines, the coupon and the payment method, `makeQuote` the amounts, and the vendor of the first
 * line the shop type with its rules. Distance, delivery time and delivery days are worked out
 * between that vendor and the given address. A vendor too far away or another shop type doesn't
 * stop the model: each becomes a warning text in it.
 */
import { DiscountType } from '../../../src/common/enums.ts';
import type { CheckoutModel } from '../../../src/records/food-order.ts';
import type { CustomerAddress } from '../../../src/records/location.ts';
import { orderRules, shopTypes } from '../../data/shop-types.ts';
import { translate, type LanguageId } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { SavedAddress } from '../location/address-book.ts';
import type { Market } from '../market.ts';
import { cartModel, selectedDeliveryMethod, deliveryTexts } from './cart-model.ts';
import { deliversTo, distanceToVendor, tooFarText } from './checkout.ts';
import { cash, findPaymentMethod } from './payment-methods.ts';
import { cashbackState, makeQuote } from './quote.ts';
import { deliveryDays, minutesToDelivery } from './slots.ts';

/**
 * The placeholder takes the name of the cart's shop type, not of the one selected in the
 * application.
 */
const otherShopTypeText = [
  'Your cart is from “{0}”. Clear it, or change back.',
  'Tu carrito es de «{0}». Vacíalo o vuelve a cambiar.',
  'سلتك من «{0}». أفرغها أو ارجع إلى القسم السابق.',
] as const;

interface CheckoutModelInput {
  /**
   * It is returned as the billing address and is also the place to which the distance is measured.
   */
  address: CustomerAddress & SavedAddress;
  /** Id of the shop type that is selected in the application. */
  shopType: number;
  language: LanguageId;
}

/** The checkout as the server sends it. The cart must not be empty. */
export function checkoutModel(
  market: Market,
  customer: Customer,
  { address, language, shopType }: CheckoutModelInput,
): CheckoutModel {
  const cart = market.foodCarts.ofCustomer(customer.id);
  // This throws if the cart has no lines. The first line's vendor stands for the whole cart.
  const { vendor } = cart.lines[0].dish;
  const { amounts } = makeQuote(market, customer, false);
  // The `!` checks nothing at run time: the vendor's shop type must be in the list.
  const vendorShopType = shopTypes(language).find(({ Id }) => Id === vendor.shopType)!;
  const rules = orderRules(vendor.shopType, language);
  const cashback = cashbackState(market, customer, vendor.shopType);
  // Cash is shown if no payment method is found for the cart. The cart isn't updated with it.
  const method = findPaymentMethod(cart.paymentMethod) ?? cash;
  const kilometres = distanceToVendor(vendor, address);
  const preparationMinutes = vendor.preparation ?? 0;
  // Fields below replace those of the same name from `cartModel`, because it is spread first. A
  // `shopType` of 0 gives no warning about another shop type. The distance is rounded but stays a
  // number: 3.14159 becomes 3.14. A preparation time of 25 becomes "25", while a missing one or 0
  // gives an empty text.
  return {
    ...cartModel(cart, amounts, language),
    OrderReviewData: {
      BillingAddress: address,
      DeliveryMethodText: translate(deliveryTexts[selectedDeliveryMethod(cart)], language),
    },
    ShopType: vendorShopType,
    VendorFarAway: deliversTo(vendor, address) ? '' : translate(tooFarText, language, vendor.name),
    DifferentShopType:
      shopType && shopType !== vendor.shopType ? translate(otherShopTypeText, language, vendorShopType.Name) : '',

    DayOfWeekList: rules.ScheduledDeliveryEnabled ? deliveryDays(vendor, address, market.clock.now(), language) : [],
    ScheduledDeliveryDate: '',
    ScheduledTimeSlot: '',
    TimeSlot: '',
    TotalTimeInMinutes: minutesToDelivery(vendor, address),
    DistanceInKms: Number(kilometres.toFixed(2)),
    TotalPreparationTimeString: preparationMinutes ? String(preparationMinutes) : '',
    DeliveryCharges: 0,

    DiscountTypeId: cart.coupon ? DiscountType[cart.coupon.scope] : 0,
    PaymentMethodSystemName: method.name,
    ShortName: method.shortName,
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
