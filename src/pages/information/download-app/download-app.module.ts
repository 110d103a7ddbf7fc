import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { DownloadAppPage } from './download-app.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: DownloadAppPage }])] })
export default class DownloadAppPageModule {}
