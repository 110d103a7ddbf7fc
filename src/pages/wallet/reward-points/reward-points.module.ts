/*
 * Registers `RewardPointsPage` at the empty path, so it opens at the path that loads this module.
 */
import { NgModule } from '@angular/core';
import { childRoutes } from '../../../utility/pages/child-routes.ts';
import { RewardPointsPage } from './reward-points.page.ts';

@NgModule({ providers: [childRoutes([{ path: '', component: RewardPointsPage }])] })
export default class RewardPointsPageModule {}
