import { isOnAndroid, isOnDevice } from './device.ts';
import { openApplication } from './links.ts';

const androidSettingsPages = {
  /** The phone's list of all applications, in which the customer has to choose our own. */
  applications: 'android.settings.MANAGE_APPLICATIONS_SETTINGS',
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
};

/**
 * Opens a page of the phone's settings. An iPhone always shows the page of our own application, which lists all its
 * permissions. In a browser nothing happens.
 */
export const nativeSettings = {
  async open(page: keyof typeof androidSettingsPages): Promise<void> {
    if (isOnDevice()) await openApplication(isOnAndroid() ? androidSettingsPages[page] : 'app-settings:');
  },
};
