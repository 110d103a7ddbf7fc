import { Service, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { AppApiService } from './app-api.service.ts';

/** What the menu page and the side drawer share. */
@Service()
export class MemberMenu {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly values = inject(AppVariables);

  /** The server hears of it first, with the old login; nobody waits for its answer. */
  async logOutUser(): Promise<void> {
    if (this.values.isLogin) this.appApiService.logOutuser().subscribe({ error: () => undefined });
    this.common.clearLoginData();
    await this.navigation.navigateRoot('/sign-in');
  }
}
