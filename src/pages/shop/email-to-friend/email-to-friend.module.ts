/*
 * Provides a single child route whose empty path shows EmailToFriendPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { EmailToFriendPage } from './email-to-friend.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: EmailToFriendPage }])] })
export default class EmailToFriendPageModule {}
