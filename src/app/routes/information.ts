import type { PageModules } from './page-modules.ts';

export const information: PageModules = {};
