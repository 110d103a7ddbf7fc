import { onAndroid, onDevice } from './device.ts';
import { openApplication } from './links.ts';

const pages = { location: 'android.settings.LOCATION_SOURCE_SETTINGS' };

/** The phone's own settings. An iPhone has the application's page alone; it holds the permissions. */
export const nativeSettings = {
  async open(page: keyof typeof pages): Promise<void> {
    if (onDevice()) await openApplication(onAndroid() ? pages[page] : 'app-settings:');
  },
};
