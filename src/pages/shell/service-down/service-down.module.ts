import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ServiceDownPage } from './service-down.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ServiceDownPage }])] })
export default class ServiceDownPageModule {}
