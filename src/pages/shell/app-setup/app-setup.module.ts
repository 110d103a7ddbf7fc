import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AppSetupPage } from './app-setup.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: AppSetupPage }])] })
export default class AppSetupPageModule {}
