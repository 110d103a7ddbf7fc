/*
 * Checks a review's validation and the record built from it, for an order delivered home and for
 * one taken away. A single form instance goes through the whole test, so each step relies on the
 * model and flags that the step before left behind.
 */
import { DeliveryMethod } from '../../utility/enums.ts';
import { OrderReviewForm } from './order-review-form.ts';

const home = { Id: 7, VendorId: 1, DeliveryMethodId: DeliveryMethod.HomeDelivery };
const takeAway = { ...home, DeliveryMethodId: DeliveryMethod.TakeAway };

/**
 * Lists the names of the properties that are exactly true, so nested models and texts are skipped.
 */
const missing = (form: OrderReviewForm) =>
  Object.entries(form)
    .filter(([, value]) => value === true)
    .map(([name]) => name);

it('asks for everything that belongs to the order, and for nothing else', () => {
  const form = new OrderReviewForm();
  expect(form.validataReviewForm(home)).toBe(false);
  expect(missing(form)).toHaveLength(6);

  Object.assign(form.orderReviewModel, { productQuality: 4, price: 3, ReviewText: '  ' });
  expect(form.validataReviewForm(takeAway)).toBe(false);
  // Two spaces don't count as a review text.
  expect(missing(form)).toEqual(['orderReviewTextRequired']);

  form.orderReviewModel.ReviewText = 'Crisp';
  expect(form.validataReviewForm(takeAway)).toBe(true);
  expect(missing(form)).toEqual([]);
  // Comparing entries instead of objects also fixes the order of the keys.
  expect(Object.entries(form.toSend(takeAway))).toEqual([
    ['orderId', 7],
    ['DeliveryTimeFrameRating', 0],
    ['PriceRating', 3],
    ['QualityRating', 4],
    ['ReviewText', 'Crisp'],
    ['VendorId', 1],
    ['CommunicationRating', 0],
    ['DeliveryReviewText', null],
  ]);
});
