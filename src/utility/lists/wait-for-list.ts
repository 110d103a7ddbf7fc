import type { Injector, ResourceRef } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom } from 'rxjs';

/** Waits until a list is loaded and returns its entries. If loading has failed before, the list is requested again. */
export async function waitForList<Entry>(
  list: ResourceRef<Entry[] | undefined>,
  injector: Injector,
): Promise<Entry[] | undefined> {
  if (list.status() === 'error') list.reload();
  const isLoading = toObservable(list.isLoading, { injector });
  await firstValueFrom(isLoading.pipe(filter((isStillLoading) => !isStillLoading)), { defaultValue: false });
  const error = list.error();
  if (error) throw error.cause; // Angular has wrapped the server's reason in an error
  return list.hasValue() ? list.value() : undefined;
}
