import { InjectionToken } from '@angular/core';

/**
 * Opens the prompt for a newer version of the application. `src/app/` provides the function, because the code in this
 * folder must not import pages.
 */
export const UPDATE_PROMPT = new InjectionToken<() => void>('update prompt');
