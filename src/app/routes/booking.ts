import type { PageModules } from './page-modules.ts';

export const booking: PageModules = {};
