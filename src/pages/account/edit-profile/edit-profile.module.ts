import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { EditProfilePage } from './edit-profile.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: EditProfilePage }])] })
export default class EditProfilePageModule {}
