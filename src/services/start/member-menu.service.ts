import { Service, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { onDevice } from '../../platform/device.ts';
import type { AppMenuItem } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { loadInBackground } from '../../utility/pages/load-code.ts';
import { nextPaint } from '../../utility/pages/next-paint.ts';
import { Overlays } from '../../utility/pages/overlays.ts';
import { parsed } from '../../utility/store/local-store.ts';
import { ShellApi } from '../server/shell-api.ts';

/** The member menu that the menu page and the side drawer show, and the sign-out. */
@Service()
export class MemberMenu {
  private readonly shellApi = inject(ShellApi);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly overlays = inject(Overlays);
  private readonly values = inject(AppVariables);

  /** The menu has been built once. */
  readonly isDataLoaded = signal(false);
  private building?: Promise<void>;

  // Most pages hide the menu, so what they show themselves comes first.

  /** Stores the operator's menu, from which the customer's is built. */
  async keep(menu: AppMenuItem[]): Promise<void> {
    await nextPaint();
    this.common.keepPlain('memberMenu', JSON.stringify(menu));
  }

  /** Builds the menu, once for all who have asked. One that says the same stays, with the groups that are open in it. */
  getMemberMenu(): Promise<void> {
    this.building ??= this.build().finally(() => (this.building = undefined));
    return this.building;
  }

  private async build(): Promise<void> {
    const { common, values } = this;
    await nextPaint();
    const { buildMenu } = await loadInBackground(() => import('./menu-rules.ts'));
    const menu = buildMenu(parsed<AppMenuItem[]>(common.storedPlain('memberMenu')) ?? [], {
      device: onDevice(),
      isLoggedIn: values.isLoggedIn,
      hasSupportNumber: !!values.SupportWhatsAppNumber,
      label: (key) => common.getLanguageResoureString(key ?? ''),
    });
    if (JSON.stringify(menu) !== JSON.stringify(values.memberMenu)) values.memberMenu = menu;
    this.isDataLoaded.set(true);
  }

  async logOutUser(): Promise<void> {
    this.signOut();
    await this.navigation.navigateRoot('/sign-in');
  }

  /** The server hears of it first, with the old login. Nobody waits for its answer, and without one nothing is left to do. */
  signOut(): void {
    if (this.values.isLogin) {
      this.shellApi.logOutuser().subscribe({ error: (failure: unknown) => this.common.showRefusal(failure) });
    }
    this.common.clearLoginData();
    this.overlays.closeAll();
    void this.getMemberMenu();
  }
}
