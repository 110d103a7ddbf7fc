import { Service, inject } from '@angular/core';
import { isOnDevice } from '../platform/device.ts';
import { requestStoragePermission } from '../platform/downloads.ts';
import { nativeSettings } from '../platform/native-settings.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/messages/dialogs.ts';

/**
 * For each missing permission, the label that explains it and the page of the phone's settings where it can be given.
 */
const explanations = {
  camera: { label: 'refused.camera', settingsPage: 'applications' },
  files: { label: 'refused.files', settingsPage: 'applications' },
  microphone: { label: 'refused.microphone', settingsPage: 'applications' },
  photos: { label: 'refused.photos', settingsPage: 'applications' },
  position: { label: 'common.location.PermissionInfo', settingsPage: 'applications' },
  /** Location is switched off for all applications. */
  locationOff: { label: 'refused.positions', settingsPage: 'location' },
} as const;

@Service()
export class DevicePermissions {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /** Explains a missing permission. On a phone it offers to open the settings, which a browser can't do. */
  async explainRefusal(refused: keyof typeof explanations): Promise<void> {
    const { label, settingsPage } = explanations[refused];
    const findLabel = (key: string) => this.common.getLanguageResoureString(key);
    if (!isOnDevice()) return this.common.showErrorToast(findLabel(label));
    const answer = await this.dialogs.ask({
      message: findLabel(label),
      buttons: [
        { text: findLabel('Common.Cancel'), role: 'cancel' },
        { text: findLabel('refused.settings'), role: 'settings' },
      ],
    });
    if (answer === 'settings') await nativeSettings.open(settingsPage);
  }

  async requestFileAccess(): Promise<boolean> {
    const isAllowed = await requestStoragePermission().catch(() => false);
    if (!isAllowed) void this.explainRefusal('files');
    return isAllowed;
  }
}
