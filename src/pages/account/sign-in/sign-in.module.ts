import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SignInPage } from './sign-in.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SignInPage }])] })
export default class SignInPageModule {}
