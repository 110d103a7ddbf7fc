import { Network } from '@capacitor/network';

/** If the phone doesn't answer within this time, `navigator.onLine` decides. */
const timeoutMs = 2000;

export async function isPhoneOnline(): Promise<boolean> {
  const timeout = new Promise<undefined>((resolve) => setTimeout(resolve, timeoutMs));
  const status = await Promise.race([Network.getStatus(), timeout]).catch(() => undefined);
  return status ? status.connected && status.connectionType !== 'none' : navigator.onLine;
}

/** Calls `onChange` when the phone goes online or offline. Returns a function that ends these calls. */
export function watchPhoneNetwork(onChange: (isOnline: boolean) => void): () => void {
  const listener = Network.addListener('networkStatusChange', ({ connected }) => onChange(connected));
  const addedListener = listener.catch(() => undefined); // undefined if the phone can't report changes
  return () => void addedListener.then((handle) => handle?.remove());
}
