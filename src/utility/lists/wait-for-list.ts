import type { Injector, ResourceRef } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom } from 'rxjs';

/** What a list offers to whoever opens it now: one that is on its way is waited for, one that failed is asked for again. */
export async function waitForList<Entry>(
  list: ResourceRef<Entry[] | undefined>,
  injector: Injector,
): Promise<Entry[] | undefined> {
  if (list.status() === 'error') list.reload();
  const isLoading = toObservable(list.isLoading, { injector });
  await firstValueFrom(isLoading.pipe(filter((still) => !still)), { defaultValue: false });
  const error = list.error();
  if (error) throw error.cause;
  return list.hasValue() ? list.value() : undefined;
}
