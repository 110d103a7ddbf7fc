import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isRefusal } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { EventsService } from '../events.service.ts';
import { AppApiService } from '../server/app-api.service.ts';
import { DeliveryPlace } from './delivery-place.service.ts';

/** The customer's address book, as it is now. The stored delivery address follows what it says. */
export function savedAddresses() {
  const api = inject(AppApiService);
  const common = inject(CommonUtility);
  const isInFront = inFront();
  const place = inject(DeliveryPlace);
  const addresses = new PagedList(async () => (await common.ask(api.getAddressApi(), 'r'))?.Addresses ?? [], {
    read: (saved) => {
      place.follow(saved);
      return saved;
    },
    failed: (failure) => isRefusal(failure) && isInFront() && common.alertFailure(failure),
  });
  // An address may be saved after its form has been closed.
  inject(EventsService)
    .isAddressAvailableObservable()
    .pipe(takeUntilDestroyed())
    .subscribe(() => void addresses.refresh());
  return addresses;
}
