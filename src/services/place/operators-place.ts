import { computed, type Injector } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, of, timeout } from 'rxjs';
import { timeoutsMs } from '../../platform/request.ts';
import { AppVariables } from '../../utility/app-variables.ts';

/**
 * Returns the centre of the operator's city. At the first start it waits until the operator's settings are loaded. If
 * that takes too long, latitude and longitude are 0.
 */
export function operatorCityCentre(injector: Injector): Promise<{ defaultLatitude: number; defaultLongitude: number }> {
  const values = injector.get(AppVariables);
  const readCentre = () => ({ defaultLatitude: values.defaultLatitude, defaultLongitude: values.defaultLongitude });
  const loadedCentre = toObservable(computed(readCentre), { injector }).pipe(
    filter(({ defaultLatitude, defaultLongitude }) => !!defaultLatitude || !!defaultLongitude),
    timeout({ first: timeoutsMs.service, with: () => of(readCentre()) }),
  );
  return firstValueFrom(loadedCentre, { defaultValue: readCentre() });
}
