import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { ConnectionLostPage } from './connection-lost.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: ConnectionLostPage }])] })
export default class ConnectionLostPageModule {}
