/*
 * Entries for lists and details of orders, each tied to an order of the demo data by its id. Some
 * pages take the id from `state`, others from the path, as in `order-details;id=40035`.
 */
import { CalendarDay } from '../../src/common/calendar-day.ts';
import type { PageCases } from '../table/page-cases.ts';

const delivered = { id: 40046 };

/** The first delivery day of Maren's subscription, which comes from Monday to Saturday. */
const began = CalendarDay.today().plus(-9);
/**
 * A start on a Sunday, whose `weekday` is 0, moves to Monday: 2027-01-03 becomes 2027-01-04. The
 * last entry appends this without dashes and century to 60016, which gives the id 60016270104.
 */
const firstDay = `${began.weekday ? began : began.plus(1)}`;

export const cases: PageCases = {
  'food-delivery-order-list': {},
  'day-picker': { pagePath: 'food-delivery-order-list', taps: [/\d{4}$/] },
  'food-delivery-order-details': { state: delivered },
  'an order that can be cancelled': { pagePath: 'food-delivery-order-details', state: { id: 40067 } },
  'customer-return-request': {},
  'order-detail-track': { state: { orderDetails: JSON.stringify({ CustomOrderNumber: '40047' }) } },
  'order-details': { pagePath: 'order-details;id=40035' },
  'order-cancel': { pagePath: 'order-details;id=40063', taps: ['Cancel order'] },
  'order-list': {},
  'order-return': { pagePath: 'order-return;id=40035' },
  shipments: { state: { productId: '4615' }, englishTexts: ['Shipment'] },
  'food-delivery-order-cancellation-modal': { state: { orderDetails: { Id: 40067, Items: [] } } },
  'subscription-order-details': { state: { id: Number(`60016${firstDay.replaceAll('-', '').slice(2)}`) } },
};
