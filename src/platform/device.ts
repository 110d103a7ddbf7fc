/** The `Capacitor` object that the phone application adds to the page before any other code runs. */
const bridge = () => (globalThis as { Capacitor?: { isNativePlatform?(): boolean; getPlatform?(): string } }).Capacitor;

/** True in the phone application, false in a browser. */
export const isOnDevice = () => !!bridge()?.isNativePlatform?.();

export const isOnAndroid = () => isOnDevice() && bridge()?.getPlatform?.() === 'android';

export async function styleStatusBar(color: string): Promise<void> {
  if (isOnDevice()) await (await import('./status-bar.ts')).colorStatusBar(color);
}

export async function hideSplash(): Promise<void> {
  if (isOnDevice()) await (await import('@capacitor/splash-screen')).SplashScreen.hide();
}

/** Version and package name of the installed application. Rejects in a browser, which has none. */
export async function installedApp(): Promise<{ version: string; id: string }> {
  return (await import('@capacitor/app')).App.getInfo();
}

export async function exitApp(): Promise<void> {
  if (isOnDevice()) await (await import('@capacitor/app')).App.exitApp();
}
