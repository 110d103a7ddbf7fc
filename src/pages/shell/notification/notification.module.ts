/*
 * Provides a single child route whose empty path shows NotificationPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { NotificationPage } from './notification.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: NotificationPage }])] })
export default class NotificationPageModule {}
