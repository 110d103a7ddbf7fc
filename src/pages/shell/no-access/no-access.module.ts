import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { NoAccessPage } from './no-access.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: NoAccessPage }])] })
export default class NoAccessPageModule {}
