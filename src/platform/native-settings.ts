import { onAndroid, onDevice } from './device.ts';
import { openApplication } from './links.ts';

const pages = {
  /** Each application's own page is a tap away there; by itself it can't be opened from here. */
  applications: 'android.settings.MANAGE_APPLICATIONS_SETTINGS',
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
};

/** The phone's own settings. An iPhone has the application's page alone; it holds the permissions. */
export const nativeSettings = {
  async open(page: keyof typeof pages): Promise<void> {
    if (onDevice()) await openApplication(onAndroid() ? pages[page] : 'app-settings:');
  },
};
