/*
 * Provides a single child route whose empty path shows AddCommentPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { AddCommentPage } from './add-comment.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: AddCommentPage }])] })
export default class AddCommentPageModule {}
