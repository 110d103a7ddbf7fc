/*
 * Checks which fields the review form asks for and which request its entries produce. One form
 * serves the whole test while the order signal changes beneath it, so the rules must follow the
 * order and not just its first value.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DeliveryMethod } from '../../../common/enums.ts';
import { orderReviewForm, toReviewRequest, emptyReview, type ReviewedOrder } from './order-review-form.ts';

it('asks for everything that belongs to the order, and for nothing else', () => {
  const order = signal<ReviewedOrder>({ Id: 7, VendorId: 1, DeliveryMethodId: DeliveryMethod.HomeDelivery });
  const form = TestBed.runInInjectionContext(() => orderReviewForm(order, () => Promise.resolve()));
  const missing = () =>
    new Set(
      form()
        .errorSummary()
        .map(({ fieldTree }) => fieldTree().name().split('.').at(-1)),
    );
  // Three fields of the order and three of the delivery by a rider. The set merges several errors
  // of one field.
  expect(missing().size).toBe(6);

  order.update((brought) => ({ ...brought, DeliveryMethodId: DeliveryMethod.TakeAway }));
  const entries = { ...emptyReview, orderReviewModel: { productQuality: 4, price: 3, ReviewText: '  ' } };
  form().value.set(entries);
  // Two blanks satisfy `required` but not the pattern /\S/. The delivery fields are still 0 and
  // empty, but hidden for a take-away order.
  expect([...missing()]).toEqual(['ReviewText']);

  form.orderReviewModel.ReviewText().value.set('Crisp');
  expect(form().valid()).toBe(true);
  // Comparing entries also fixes the order of the keys.
  expect(Object.entries(toReviewRequest(order(), form().value()))).toEqual([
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
