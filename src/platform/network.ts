import { Observable, defer, fromEvent, map, merge, startWith } from 'rxjs';
import { onDevice } from './device.ts';

const plugin = () => import('@capacitor/network'); // the plugin itself must not come out of a promise: it answers to "then"

export async function isOnline(): Promise<boolean> {
  if (!onDevice()) return navigator.onLine;
  const { connected, connectionType } = await (await plugin()).Network.getStatus();
  return connected && connectionType !== 'none';
}

/** In a browser the stream begins with the present state; a phone reports changes only. */
export function networkChanges(): Observable<boolean> {
  if (!onDevice()) {
    const online = fromEvent(window, 'online').pipe(map(() => true));
    const offline = fromEvent(window, 'offline').pipe(map(() => false));
    return defer(() => merge(online, offline).pipe(startWith(navigator.onLine)));
  }
  return new Observable((listener) => {
    const handle = plugin().then(({ Network }) =>
      Network.addListener('networkStatusChange', ({ connected }) => listener.next(connected)),
    );
    return () => void handle.then((listening) => listening.remove());
  });
}
