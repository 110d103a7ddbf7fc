import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { UpdateAppPage } from './update-app.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: UpdateAppPage }])] })
export default class UpdateAppPageModule {}
