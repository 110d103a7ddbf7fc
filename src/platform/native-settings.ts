import { onAndroid, onDevice } from './device.ts';
import { openApplication } from './links.ts';

const pages = {
  /** The list of applications, because Android doesn't let us open our own application's page directly. */
  applications: 'android.settings.MANAGE_APPLICATIONS_SETTINGS',
  location: 'android.settings.LOCATION_SOURCE_SETTINGS',
};

/** Opens the phone's settings. On an iPhone this is always the application's own page, which lists all permissions. */
export const nativeSettings = {
  async open(page: keyof typeof pages): Promise<void> {
    if (onDevice()) await openApplication(onAndroid() ? pages[page] : 'app-settings:');
  },
};
