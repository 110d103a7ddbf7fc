import { Observable, defer, from, fromEvent, map, merge, startWith, switchMap } from 'rxjs';
import { onDevice } from './device.ts';

const phone = () => import('./phone-network.ts');

export async function isOnline(): Promise<boolean> {
  return onDevice() ? (await phone()).isPhoneOnline() : navigator.onLine;
}

/**
 * Emits true and false when the device goes online and offline. In a browser it also emits the present state at once.
 */
export function networkChanges(): Observable<boolean> {
  if (!onDevice()) {
    const online = fromEvent(window, 'online').pipe(map(() => true));
    const offline = fromEvent(window, 'offline').pipe(map(() => false));
    return defer(() => merge(online, offline).pipe(startWith(navigator.onLine)));
  }
  return defer(() => from(phone())).pipe(
    switchMap(({ watchPhoneNetwork }) => new Observable<boolean>((to) => watchPhoneNetwork((on) => to.next(on)))),
  );
}
