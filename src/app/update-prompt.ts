import { inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { Dialogs } from '../utility/dialogs.ts';

/** Opens the prompt for a newer version. A mandatory one cannot be closed. */
export function updatePrompt(): () => void {
  const dialogs = inject(Dialogs);
  const values = inject(AppVariables);
  return () =>
    void import('../pages/shell/update-app/update-app.page.ts').then(({ UpdateAppPage }) =>
      dialogs.open(
        UpdateAppPage,
        {},
        {
          cssClass: 'update-app-css',
          backdropDismiss: false,
          canDismiss: async (_data, role) => !values.isMandatoryUpdate || role === 'updated',
        },
      ),
    );
}
