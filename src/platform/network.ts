import { Observable, defer, from, fromEvent, map, merge, startWith, switchMap } from 'rxjs';
import { isOnDevice } from './device.ts';

const loadPhoneNetwork = () => import('./phone-network.ts');

export async function isOnline(): Promise<boolean> {
  return isOnDevice() ? (await loadPhoneNetwork()).isPhoneOnline() : navigator.onLine;
}

/**
 * Emits true when the device goes online and false when it goes offline. In a browser the current state is also emitted
 * at the start.
 */
export function networkChanges(): Observable<boolean> {
  if (!isOnDevice()) {
    const online = fromEvent(window, 'online').pipe(map(() => true));
    const offline = fromEvent(window, 'offline').pipe(map(() => false));
    return defer(() => merge(online, offline).pipe(startWith(navigator.onLine)));
  }
  return defer(() => from(loadPhoneNetwork())).pipe(
    switchMap(
      ({ watchPhoneNetwork }) =>
        new Observable<boolean>((subscriber) => watchPhoneNetwork((on) => subscriber.next(on))),
    ),
  );
}
