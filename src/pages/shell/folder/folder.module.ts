/*
 * Default-exports a module whose one route shows FolderPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { FolderPage } from './folder.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: FolderPage }])] })
export default class FolderPageModule {}
