/*
 * Default-exports a module whose one route shows ExternalLinkPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ExternalLinkPage } from './external-link.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ExternalLinkPage }])] })
export default class ExternalLinkPageModule {}
