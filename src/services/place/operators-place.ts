import { computed, type Injector } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, of, timeout } from 'rxjs';
import { timeoutsMs } from '../../platform/request.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * The centre of the operator's city. Its position is one of the operator's settings. At the very first start they are
 * not loaded yet, so this waits for them.
 */
export function operatorCityCentre(injector: Injector): Promise<{ defaultLatitude: number; defaultLongitude: number }> {
  const values = injector.get(AppVariables);
  const place = () => ({ defaultLatitude: values.defaultLatitude, defaultLongitude: values.defaultLongitude });
  const found = toObservable(computed(place), { injector }).pipe(
    filter(({ defaultLatitude, defaultLongitude }) => !!defaultLatitude || !!defaultLongitude),
    timeout({ first: timeoutsMs.service, with: () => of(place()) }),
  );
  return firstValueFrom(found, { defaultValue: place() });
}
