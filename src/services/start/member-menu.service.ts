import { Service, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { isOnDevice } from '../../platform/device.ts';
import type { AppMenuItem } from '../../records/shell.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { loadInBackground } from '../../utility/pages/load-code.ts';
import { nextPaint } from '../../utility/pages/next-paint.ts';
import { Overlays } from '../../utility/pages/overlays.ts';
import { parseJson } from '../../utility/store/local-store.ts';
import { ShellApi } from '../server/shell-api.ts';

/** Builds the application's menu, for guests and for signed-in customers, and signs customers out. */
@Service()
export class MemberMenu {
  private readonly shellApi = inject(ShellApi);
  private readonly common = inject(CommonUtility);
  private readonly navigation = inject(NavController);
  private readonly overlays = inject(Overlays);
  private readonly values = inject(AppVariables);

  /** True once the menu has been built. */
  readonly isDataLoaded = signal(false);
  private currentBuild?: Promise<void>;

  // `keep` and `build` wait for the next paint, so that the page appears first: most pages don't show the menu at once.

  /** Stores the operator's menu. The customer's menu is built from it. */
  async keep(menu: AppMenuItem[]): Promise<void> {
    await nextPaint();
    this.common.keepUnencrypted('memberMenu', JSON.stringify(menu));
  }

  /**
   * Builds the menu. Calls that come while it is being built share the result. If nothing has changed, the old menu
   * stays, so that its open groups stay open.
   */
  getMemberMenu(): Promise<void> {
    this.currentBuild ??= this.build().finally(() => (this.currentBuild = undefined));
    return this.currentBuild;
  }

  private async build(): Promise<void> {
    const { common, values } = this;
    await nextPaint();
    const { buildMenu } = await loadInBackground(() => import('./menu-rules.ts'));
    const menu = buildMenu(parseJson<AppMenuItem[]>(common.storedUnencrypted('memberMenu')) ?? [], {
      isPhone: isOnDevice(),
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

  /**
   * Signs the customer out without changing the page. The request to the server is sent first, because it needs the old
   * login. The application doesn't wait for the answer.
   */
  signOut(): void {
    if (this.values.isLogin) {
      this.shellApi.logOutuser().subscribe({ error: (failure: unknown) => this.common.showRefusal(failure) });
    }
    this.common.clearLoginData();
    this.overlays.closeAll();
    void this.getMemberMenu();
  }
}
