/*
 * Registers MealAndPlansPage under an empty path, which adds no segment to the page's address.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { MealAndPlansPage } from './meal-and-plans.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: MealAndPlansPage }])] })
export default class MealAndPlansPageModule {}
