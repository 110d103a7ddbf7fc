import { environment } from '../environments/environment.ts';
import { isOnAndroid, isOnDevice } from './device.ts';
import { openApplication } from './links.ts';
import type { Coordinates } from './position.ts';

export interface Directions {
  /** If it is missing, the route starts at the customer's position. Phones without Google Maps ignore this field. */
  from?: { at: Coordinates; address?: string };
  to: Coordinates;
}

const { app: navigationApps, others: otherMapUrls, service: directionsUrl } = environment.directions;
const coordinatesText = ({ latitude, longitude }: Coordinates) => `${latitude},${longitude}`;

/** Shows the route by car: in a navigation application on a phone, or on a map in a new browser window. */
export async function showDirections({ from, to }: Directions): Promise<void> {
  const routeUrl = (origin?: string) => {
    const query = { api: '1', travelmode: 'driving', layer: 'traffic', ...(origin && { origin }) };
    return `${directionsUrl}?${new URLSearchParams({ ...query, destination: coordinatesText(to) })}`;
  };
  if (!isOnDevice()) return void openApplication(routeUrl(from && coordinatesText(from.at)));
  const { AppLauncher } = await import('@capacitor/app-launcher');
  const platform = isOnAndroid() ? 'android' : 'ios';
  const { value: isInstalled } = await AppLauncher.canOpenUrl({ url: navigationApps[platform] });
  await openApplication(
    isInstalled
      ? routeUrl(from && (from.address || coordinatesText(from.at)))
      : otherMapUrls[platform].replaceAll('{to}', coordinatesText(to)),
  );
}
