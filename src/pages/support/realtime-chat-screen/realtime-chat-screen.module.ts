/*
 * Routes the empty child path to the chat screen page, through the providers that childRoutes
 * builds.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { RealtimeChatScreenPage } from './realtime-chat-screen.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: RealtimeChatScreenPage }])] })
export default class RealtimeChatScreenPageModule {}
