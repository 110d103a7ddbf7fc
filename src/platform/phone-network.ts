import { Network } from '@capacitor/network';

/** A phone that does not know it in time leaves it to its web view. */
const timeoutMs = 2000;

export async function isPhoneOnline(): Promise<boolean> {
  const late = new Promise<undefined>((resolve) => setTimeout(resolve, timeoutMs));
  const status = await Promise.race([Network.getStatus(), late]).catch(() => undefined);
  return status ? status.connected && status.connectionType !== 'none' : navigator.onLine;
}

/** Gives the way to stop listening. */
export function watchPhoneNetwork(changed: (isOnline: boolean) => void): () => void {
  const handle = Network.addListener('networkStatusChange', ({ connected }) => changed(connected));
  const silent = handle.catch(() => undefined); // a phone that tells of no change
  return () => void silent.then((listening) => listening?.remove());
}
