/*
 * Default-exports a module whose one route shows ConnectionLostPage at the empty child path.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { ConnectionLostPage } from './connection-lost.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: ConnectionLostPage }])] })
export default class ConnectionLostPageModule {}
