/*
 * Joins the fields of an address into one line, leaving out parts that an earlier part already
 * contains.
 */
import type { FoodDeliveryOrderDetail } from '../../records/orders.ts';

type Address = Pick<
  FoodDeliveryOrderDetail['BillingAddress'],
  'Address1' | 'Address2' | 'City' | 'StateProvinceName' | 'ZipPostalCode'
>;

/** An address in one line. Its parts often hold each other; nothing stands there twice. */
export function addressLine({ Address1, Address2, City, StateProvinceName, ZipPostalCode }: Address): string {
  // Fields are split at commas first, so that each piece is compared by itself.
  const parts = [Address1, Address2, City, StateProvinceName, ZipPostalCode]
    .flatMap((part) => (part ?? '').split(','))
    .map((part) => part.trim())
    .filter(Boolean);
  // The spaces around make only whole words match: "Row" is found in "14 Linden Row", but "Tal"
  // isn't in "Talvenna".
  const words = (text: string) => ` ${text.toLowerCase()} `;
  const isSaid = (part: string, before: string[]) => before.some((one) => words(one).includes(words(part)));
  return parts.filter((part, at) => !isSaid(part, parts.slice(0, at))).join(', ');
}
