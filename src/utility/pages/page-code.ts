import { InjectionToken } from '@angular/core';

/**
 * Loads the code of a page without opening it, so that the page can open later without a connection, or after the
 * operator has replaced the site's files. Rejects if that fails.
 */
export const LOAD_PAGE_CODE = new InjectionToken<(path: string) => Promise<void>>('code of a page');
