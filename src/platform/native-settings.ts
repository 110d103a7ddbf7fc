import { onAndroid, isOnDevice } from './device.ts';
import { openApplication } from './links.ts';

const androidPages = {
  /** The list of all applications. `openApplication` can't open the settings of a single application. */
  applications: 'android.settings.MANAGE_APPLICATIONS_SETTINGS',
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
};

/**
 * Opens a page of the phone's settings. An iPhone always shows the page of our own application, which lists all its
 * permissions. In a browser nothing happens.
 */
export const nativeSettings = {
  async open(page: keyof typeof androidPages): Promise<void> {
    if (isOnDevice()) await openApplication(onAndroid() ? androidPages[page] : 'app-settings:');
  },
};
