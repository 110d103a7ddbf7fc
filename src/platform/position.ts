import { isOnDevice } from './device.ts';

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

/** `Off` means that location is switched off on the phone, for all applications. */
export const LocationAccess = {
  Off: 'OFF',
  Granted: 'GRANTED',
  NotRequested: 'NOT_REQUESTED',
  DeniedOnce: 'DENIED_ONCE',
  DeniedAlways: 'DENIED_ALWAYS',
} as const;
export type LocationAccess = (typeof LocationAccess)[keyof typeof LocationAccess];

const accessByPermission = {
  granted: LocationAccess.Granted,
  prompt: LocationAccess.NotRequested,
  'prompt-with-rationale': LocationAccess.DeniedOnce,
  denied: LocationAccess.DeniedAlways,
} as const;

const loadPlugin = () => import('@capacitor/geolocation');
export const isLocationOff = (failure: unknown) => (failure as { code?: string } | null)?.code === 'OS-PLUG-GLOC-0007';

/** True if the customer was asked to switch location on and has refused. */
export const hasRefusedToSwitchOnLocation = (failure: unknown) =>
  (failure as { code?: string } | null)?.code === 'OS-PLUG-GLOC-0009';

async function getLocationAccess(method: 'checkPermissions' | 'requestPermissions'): Promise<LocationAccess> {
  const { Geolocation } = await loadPlugin();
  try {
    const { coarseLocation } = await Geolocation[method](); // the permission for an approximate position is enough
    return accessByPermission[coarseLocation];
  } catch (failure) {
    if (isLocationOff(failure)) return LocationAccess.Off;
    throw failure;
  }
}

export const checkLocationAccess = () => getLocationAccess('checkPermissions');
export const requestLocationAccess = () => getLocationAccess('requestPermissions');

/**
 * `currentPosition` rejects after this time, even if the customer hasn't answered the question whether the application
 * may see the position. The `timeout` of `PositionOptions` begins only after that answer.
 */
const timeoutsMs = { phone: 60_000, browser: 30_000 };

/** Finds the device's position. If location is switched off, an Android phone asks the customer to switch it on. */
export async function currentPosition(options?: PositionOptions): Promise<Position> {
  const find = isOnDevice() ? (await loadPlugin()).Geolocation.getCurrentPosition : findInBrowser;
  const timeLimit = new Promise<never>((_, reject) =>
    setTimeout(reject, timeoutsMs[isOnDevice() ? 'phone' : 'browser'], new Error('There is no answer.')),
  );
  return Promise.race([find(options), timeLimit]);
}

async function findInBrowser(options?: PositionOptions): Promise<Position> {
  if (!canFindPosition()) throw new Error('Geolocation not available');
  const limitedOptions = { timeout: timeoutsMs.browser, ...options }; // browsers have no time limit of their own
  return new Promise((resolve, reject) => navigator.geolocation.getCurrentPosition(resolve, reject, limitedOptions));
}

/** True if the browser can find positions, even if the customer hasn't allowed it yet. */
export const canFindPosition = () => 'geolocation' in navigator;

export async function hasPositionPermission(): Promise<boolean> {
  return (await navigator.permissions.query({ name: 'geolocation' })).state === 'granted';
}

/** True if the customer has refused the permission in the browser, which reports this with the code 1. */
export const isPositionRefused = (failure: unknown) =>
  (failure as Partial<GeolocationPositionError> | null)?.code === 1;
