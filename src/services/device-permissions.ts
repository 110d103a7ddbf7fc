import { Service, inject } from '@angular/core';
import { onDevice } from '../platform/device.ts';
import { mayKeepFiles } from '../platform/downloads.ts';
import { nativeSettings } from '../platform/native-settings.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/messages/dialogs.ts';

/** By what the application may not use: the label that says so, and the page of the phone's settings that changes it. */
const refusals = {
  camera: ['refused.camera', 'applications'],
  files: ['refused.files', 'applications'],
  microphone: ['refused.microphone', 'applications'],
  photos: ['refused.photos', 'applications'],
  position: ['common.location.PermissionInfo', 'applications'],
  /** The phone tells nobody where it is. */
  positions: ['refused.positions', 'location'],
} as const;

/** What only the phone's owner can allow. */
@Service()
export class DevicePermissions {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);

  /** Says what is not allowed, with the way to the phone's settings. A browser has none that a page could open. */
  async explainRefusal(refused: keyof typeof refusals): Promise<void> {
    const [label, settings] = refusals[refused];
    const text = (key: string) => this.common.getLanguageResoureString(key);
    if (!onDevice()) return this.common.showErrorToast(text(label));
    const answer = await this.dialogs.ask({
      message: text(label),
      buttons: [
        { text: text('Common.Cancel'), role: 'cancel' },
        { text: text('refused.settings'), role: 'settings' },
      ],
    });
    if (answer === 'settings') await nativeSettings.open(settings);
  }

  /** Whether files may be put where the customer finds them. Who does not allow that has read what it means. */
  async requestFileAccess(): Promise<boolean> {
    const isAllowed = await mayKeepFiles().catch(() => false);
    if (!isAllowed) void this.explainRefusal('files');
    return isAllowed;
  }
}
