import { onDevice } from './device.ts';

export interface Coordinates {
  latitude: number;
  longitude: number;
}
export interface Position {
  coords: Coordinates;
}
export interface PositionOptions {
  timeout?: number;
  enableHighAccuracy?: boolean;
}

/** Whether the phone tells this application where it is; `Off` while it tells nobody. */
export const LocationAccess = {
  Off: 'OFF',
  Granted: 'GRANTED',
  NotRequested: 'NOT_REQUESTED',
  DeniedOnce: 'DENIED_ONCE',
  DeniedAlways: 'DENIED_ALWAYS',
} as const;
export type LocationAccess = (typeof LocationAccess)[keyof typeof LocationAccess];

const accesses = {
  granted: LocationAccess.Granted,
  prompt: LocationAccess.NotRequested,
  'prompt-with-rationale': LocationAccess.DeniedOnce,
  denied: LocationAccess.DeniedAlways,
} as const;

const plugin = () => import('@capacitor/geolocation');
/** True for the failure of a phone that tells nobody where it is. */
export const isOff = (failure: unknown) => (failure as { code?: string } | null)?.code === 'OS-PLUG-GLOC-0007';

/** True for the failure of a customer who was asked to switch location on and would not. */
export const isSwitchOnRefused = (failure: unknown) =>
  (failure as { code?: string } | null)?.code === 'OS-PLUG-GLOC-0009';

async function access(ask: 'checkPermissions' | 'requestPermissions'): Promise<LocationAccess> {
  const { Geolocation } = await plugin();
  try {
    const { coarseLocation } = await Geolocation[ask](); // an approximate position is permission enough
    return accesses[coarseLocation];
  } catch (failure) {
    if (isOff(failure)) return LocationAccess.Off;
    throw failure;
  }
}

export const locationAccess = () => access('checkPermissions');
export const requestLocationAccess = () => access('requestPermissions');

/** Twice as long as a phone may look for itself: then it won't answer any more. */
const timeoutMs = 60_000;

/** One position. A phone that has location switched off asks its owner to switch it on. */
export async function currentPosition(options?: PositionOptions): Promise<Position> {
  if (onDevice()) {
    const found = (await plugin()).Geolocation.getCurrentPosition(options);
    const late = new Promise<never>((_, reject) =>
      setTimeout(reject, timeoutMs, new Error('The phone does not answer.')),
    );
    return Promise.race([found, late]);
  }
  if (!hasPosition()) throw new Error('Geolocation not available');
  const patient = { timeout: 30_000, ...options }; // a browser would wait for ever
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, patient));
}

/** A browser may have no positions to give at all. */
export const hasPosition = () => 'geolocation' in navigator;

export async function isPositionGranted(): Promise<boolean> {
  return (await navigator.permissions.query({ name: 'geolocation' })).state === 'granted';
}

/** True for a position that the customer would not give, false when there was none to give. */
export const isPositionRefused = (failure: unknown) =>
  (failure as Partial<GeolocationPositionError> | null)?.code === 1;
