import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AppmenuPage } from './appmenu.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: AppmenuPage }])] })
export default class AppmenuPageModule {}
