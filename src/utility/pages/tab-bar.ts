import { InjectionToken } from '@angular/core';

/** True for a page that shows the bar with the tabs. Any other page needs a menu button or a back arrow. */
export const HAS_TAB_BAR = new InjectionToken<boolean>('HAS_TAB_BAR', { factory: () => false });
