import { environment } from '../environments/environment.ts';
import { onAndroid, onDevice } from './device.ts';
import type { Coordinates } from './position.ts';

export interface Way {
  /** Left out: the way starts wherever the phone is. */
  from?: { at: Coordinates; address: string };
  to: Coordinates;
}

/** Without the preferred application, these addresses let the customer choose among the others. */
const { app, others, service } = environment.directions;
const pair = ({ latitude, longitude }: Coordinates) => `${Number(latitude)},${Number(longitude)}`;

function address(way: Way, origin: string | undefined): string {
  const query = { api: '1', travelmode: 'driving', layer: 'traffic', ...(origin && { origin }) };
  return `${service}?${new URLSearchParams({ ...query, destination: pair(way.to) })}`;
}

/** Shows the way by car: in a navigation application of the phone, or on a map in a new window of the browser. */
export async function showDirections(way: Way): Promise<void> {
  if (!onDevice()) {
    window.open(address(way, way.from && pair(way.from.at)), '_blank', 'noopener');
    return;
  }
  const { AppLauncher } = await import('@capacitor/app-launcher');
  const platform = onAndroid() ? 'android' : 'ios';
  const { value: isThere } = await AppLauncher.canOpenUrl({ url: app[platform] });
  const url = isThere ? address(way, way.from?.address) : others[platform].replaceAll('{to}', pair(way.to));
  await AppLauncher.openUrl({ url });
}
