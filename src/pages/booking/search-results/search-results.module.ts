import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { SearchResultsPage } from './search-results.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: SearchResultsPage }])] })
export default class SearchResultsPageModule {}
