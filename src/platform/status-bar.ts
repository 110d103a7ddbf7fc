import { StatusBar, Style } from '@capacitor/status-bar';
import { isOnAndroid } from './device.ts';

let barColor = '#ffffff';

/** Sets the background colour of the phone's status bar. */
export async function colorStatusBar(color: string): Promise<void> {
  barColor = color;
  if (!isOnAndroid()) await StatusBar.setOverlaysWebView({ overlay: false });
  await StatusBar.setBackgroundColor({ color });
  await keepStatusBarReadable();
}

/**
 * Shows the clock and the battery in white on a dark background and in black on a light one. It reads the colours of
 * the page under the status bar, because some pages are light even if the phone is in dark mode.
 */
export async function keepStatusBarReadable(): Promise<void> {
  const barHeight = parseFloat(getComputedStyle(document.documentElement).getPropertyValue('--ion-safe-area-top'));
  const elementUnderBar = barHeight > 0 ? document.elementFromPoint(innerWidth / 2, barHeight / 2) : null;
  // If the page's text is light, its background is dark.
  const isBackgroundDark = elementUnderBar ? isLight(getComputedStyle(elementUnderBar).color) : !isLight(barColor);
  await StatusBar.setStyle({ style: isBackgroundDark ? Style.Dark : Style.Light });
}

function isLight(color: string): boolean {
  const context = document.createElement('canvas').getContext('2d')!;
  context.fillStyle = color; // the canvas converts every colour format into "#rrggbb"
  const [red, green, blue] = context.fillStyle.match(/[\da-f]{2}/g)!.map((part) => parseInt(part, 16));
  return 0.3 * red + 0.59 * green + 0.11 * blue > 140;
}
