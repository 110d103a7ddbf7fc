import { onAndroid, onDevice } from './device.ts';
import { openApplication } from './links.ts';

const pages = {
  /** The list of all applications, because `openApplication` can't open the page of a single one. */
  applications: 'android.settings.MANAGE_APPLICATIONS_SETTINGS',
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
};

/**
 * Opens a page of the phone's settings. An iPhone always shows the page of our own application, which lists all its
 * permissions. In a browser nothing happens.
 */
export const nativeSettings = {
  async open(page: keyof typeof pages): Promise<void> {
    if (onDevice()) await openApplication(onAndroid() ? pages[page] : 'app-settings:');
  },
};
