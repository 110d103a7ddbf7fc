/*
 * Registers the page for chats about orders at the empty child path, through the module's
 * providers.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { RealtimeChatOrdersTopicsPage } from './realtime-chat-orders-topics.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: RealtimeChatOrdersTopicsPage }])] })
export default class RealtimeChatOrdersTopicsPageModule {}
