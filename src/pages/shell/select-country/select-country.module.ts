import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { SelectCountryPage } from './select-country.page.ts';

@NgModule({ imports: [RouterModule.forChild([{ path: '', component: SelectCountryPage }])] })
export default class SelectCountryPageModule {}
