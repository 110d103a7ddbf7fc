/*
 * Routes the empty child path to the page with the chat topics, through the providers that
 * childRoutes builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { RealtimeChatTopicsPage } from './realtime-chat-topics.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: RealtimeChatTopicsPage }])] })
export default class RealtimeChatTopicsPageModule {}
