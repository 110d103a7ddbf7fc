import { InjectionToken } from '@angular/core';

/** Opens the update prompt. The application hands it in, since the prompt is a page. */
export const UPDATE_PROMPT = new InjectionToken<() => void>('update prompt');
