import { computed, type Injector } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, of, timeout } from 'rxjs';
import { timeoutsMs } from '../../platform/request.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * The centre of the operator's city, from the operator's settings. At the very first start, this waits until they are
 * loaded. If that takes too long, both numbers are 0.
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
