/*
 * Builds a list that loads the customer's saved addresses and hands what it reads to
 * `DeliveryPlace`, so a refresh updates that too. Call it in an injection context, such as a field
 * initialiser: `inject()` and `takeUntilDestroyed()` throw elsewhere, and the latter ends the
 * subscription together with the owner.
 */
import { inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isRefusal } from '../../utility/asking/failures.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { PagedList } from '../../utility/lists/paged-list.ts';
import { inFront } from '../../utility/pages/in-front.ts';
import { EventsService } from '../events.service.ts';
import { AppApiService } from '../server/app-api.service.ts';
import { DeliveryPlace } from './delivery-place.service.ts';

export function createSavedAddressList() {
  const api = inject(AppApiService);
  const common = inject(CommonUtility);
  const isInFront = inFront();
  const place = inject(DeliveryPlace);
  const addresses = new PagedList(async () => (await common.ask(api.getAddressApi(), 'r'))?.Addresses ?? [], {
    read: (saved) => {
      place.updateFromSaved(saved);
      return saved;
    },
    // A failure that isn't a refusal, or that comes while the page isn't in front, raises no alert
    // here.
    onFailure: (failure) => isRefusal(failure) && isInFront() && common.alertFailure(failure),
  });
  // Loads the list again after a sign-in, and when an address was saved.
  inject(EventsService)
    .isAddressAvailableObservable()
    .pipe(takeUntilDestroyed())
    .subscribe(() => void addresses.refresh());
  return addresses;
}
