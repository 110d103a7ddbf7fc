import { StatusBar, Style } from '@capacitor/status-bar';
import { onAndroid } from './device.ts';

let barColor = '#ffffff';

/** Gives the phone's clock a background, where the page does not reach up to there. */
export async function colorStatusBar(color: string): Promise<void> {
  barColor = color;
  if (!onAndroid()) await StatusBar.setOverlaysWebView({ overlay: false });
  await StatusBar.setBackgroundColor({ color });
  await keepStatusBarReadable();
}

/** Clock and battery are light on dark and dark on light. The phone's own dark mode says nothing about what is there. */
export async function keepStatusBarReadable(): Promise<void> {
  const room = parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--ion-safe-area-top'));
  const page = room > 0 ? document.elementFromPoint(innerWidth / 2, room / 2) : null;
  const isOnDark = page ? isLight(getComputedStyle(page).color) : !isLight(barColor); // as the page's own texts there
  await StatusBar.setStyle({ style: isOnDark ? Style.Dark : Style.Light });
}

function isLight(color: string): boolean {
  const pen = document.createElement('canvas').getContext('2d')!;
  pen.fillStyle = color; // which turns every way to write a colour into "#rrggbb"
  const [red, green, blue] = pen.fillStyle.match(/[\da-f]{2}/g)!.map((part) => parseInt(part, 16));
  return 0.3 * red + 0.59 * green + 0.11 * blue > 140;
}
