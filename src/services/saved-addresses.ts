/*
 * Builds the customer's address list from one encrypted request, and passes each list it reads to
 * the delivery place before returning it, so that the two stay in step.
 */
import { inject } from '@angular/core';
import { CommonUtility } from '../utility/common-utility.ts';
import { isRefusal } from '../utility/failures.ts';
import { PagedList } from '../utility/paged-list.ts';
import { AppApiService } from './app-api.service.ts';
import { DeliveryPlace } from './delivery-place.service.ts';

/** The customer's address book. The stored delivery address follows what it says. */
export function savedAddresses() {
  const api = inject(AppApiService);
  const common = inject(CommonUtility);
  const place = inject(DeliveryPlace);
  return new PagedList(() => common.ask(api.getAddressApi(), 'r'), {
    read: ({ Addresses }) => {
      place.follow(Addresses);
      return Addresses;
    },
    // The alert is raised only for a refusal; other failures stop at the check.
    failed: (failure) => isRefusal(failure) && common.alertFailure(failure),
  });
}
