import { InjectionToken } from '@angular/core';

/** Opens the update prompt. `src/app/` provides the function, because the code in this folder must not import pages. */
export const UPDATE_PROMPT = new InjectionToken<() => void>('update prompt');
