/*
 * Provides a single child route whose empty path shows SelectCountryPage, for routing through the
 * default export.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SelectCountryPage } from './select-country.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SelectCountryPage }])] })
export default class SelectCountryPageModule {}
