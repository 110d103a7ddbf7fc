import { InjectionToken } from '@angular/core';

/**
 * True on a page that stands above the bar with the tabs, which lead everywhere. Any other page needs a menu button or an
 * arrow, on a phone too.
 */
export const HAS_TAB_BAR = new InjectionToken<boolean>('HAS_TAB_BAR', { factory: () => false });
