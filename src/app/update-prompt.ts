import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { Dialogs } from '../utility/messages/dialogs.ts';
import { loadInBackground } from '../utility/pages/load-code.ts';
import { Overlays } from '../utility/pages/overlays.ts';

/**
 * Returns a function that opens the prompt for a newer version. The customer can't close it if the update is mandatory.
 */
export function createUpdatePrompt(): () => Promise<void> {
  const dialogs = inject(Dialogs);
  const overlays = inject(Overlays);
  const values = inject(AppVariables);
  return async () => {
    const { UpdateAppPage } = await loadInBackground(() => import('../pages/shell/update-app/update-app.page.ts'));
    await loadInBackground(overlays.loadControllers);
    const options = {
      cssClass: 'update-app-css',
      backdropDismiss: false,
      canDismiss: async (_data?: unknown, role?: string) => !values.isMandatoryUpdate || role === 'updated',
    };
    await dialogs.open(UpdateAppPage, {}, options);
  };
}
