/*
 * Holds requests in one array, which a subclass fills through `super` and extends with `add`.
 * Lookups hand out the stored objects themselves, so a status changed on one shows in every later
 * lookup.
 */
import { Refusal } from '../../refusal.ts';
import type { Customer } from '../account/customers.ts';

interface WalletRequest {
  id: number;
  customerId: number;
}

const unknownRequestText = [
  'We couldn’t find that request.',
  'No encontramos esa solicitud.',
  'لم نجد هذا الطلب.',
] as const;

/** The top-ups or the payouts that customers have requested from the operator, newest first. */
export class WalletRequests<Request extends WalletRequest> {
  private readonly all: Request[];

  constructor(initialRequests: Request[]) {
    this.all = initialRequests;
  }

  add(request: Omit<Request, 'id'>): Request {
    // Needs at least one request in the list, as `Math.max()` without arguments is -Infinity.
    const id = Math.max(...this.all.map((one) => one.id)) + 1;
    const newRequest = { ...request, id } as Request;
    this.all.unshift(newRequest);
    return newRequest;
  }

  ofCustomer(customerId: number): Request[] {
    return this.all.filter((request) => request.customerId === customerId);
  }

  find({ id: customerId }: Pick<Customer, 'id'>, id: unknown): Request {
    const request = this.byId(Number(id));
    // Another customer's request gets the same answer as an unknown id.
    if (request?.customerId !== customerId) throw new Refusal(unknownRequestText);
    return request;
  }

  byId(id: number): Request | undefined {
    return this.all.find((request) => request.id === id);
  }
}
