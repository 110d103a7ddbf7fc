/*
 * Sends the customer to the store and decides when the page may close. An optional update closes
 * it at once, while a mandatory one starts a timer that compares the installed version with the
 * required one until they match or the installed one is newer. Declining stores the customer's
 * wish not to be asked again. Both ways end in close, which works for a modal as well as for a
 * routed page.
 */
import { Component, inject, signal, type OnDestroy } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import { closeOutline } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { environment } from '../../../environments/environment.ts';
import { installedApp } from '../../../platform/device.ts';
import { openApplication } from '../../../platform/links.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { Stack } from '../../../utility/pages/stack.ts';
import { compareVersions } from '../../../utility/store/versions.ts';

addIcons({ closeOutline });

const checkIntervalMs = 2000;

/** Offers a newer version from the app store. If the update is mandatory, the page stays open until it is installed. */
@Component({
  selector: 'app-update-app',
  templateUrl: './update-app.page.html',
  styleUrl: './update-app.page.css',
  imports: [IONIC, SHARED],
})
export class UpdateAppPage implements OnDestroy {
  private readonly common = inject(CommonUtility);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  /**
   * Null if the page was opened by a route and not in a modal. The close method chooses its way by
   * this.
   */
  private readonly overlay = inject(IonModalToken, { optional: true });
  private readonly platform = inject(Platform);
  private readonly stack = inject(Stack);
  protected readonly values = inject(AppVariables);

  protected readonly doNotShowAgain = signal(false);
  private checkTimer?: ReturnType<typeof setInterval>;

  ngOnDestroy(): void {
    // Otherwise the interval would go on checking after the page is gone.
    clearInterval(this.checkTimer);
  }

  protected updateApp(): void {
    const { storePages } = environment;
    const { appPackageName, IOSAppId, isMandatoryUpdate } = this.values;
    // Every platform other than iOS gets the Android store page and the package name.
    const [page, id] = this.platform.is('ios') ? [storePages.ios, IOSAppId] : [storePages.android, appPackageName];
    void openApplication(page.replace('{id}', encodeURIComponent(id)));
    // Pressing the button twice opens the store twice but starts only one timer, as ??= keeps the
    // existing one.
    if (isMandatoryUpdate) this.checkTimer ??= setInterval(() => void this.checkInstalled(), checkIntervalMs);
    else this.close({ isUpdate: true });
  }

  private async checkInstalled(): Promise<void> {
    // A failed look at the installed app counts as no answer, and the timer tries again 2 seconds
    // later.
    const app = await installedApp().catch(() => undefined);
    if (!app) return;
    this.values.runningAppVersion = app.version;
    // An equal version is enough, so the page closes as soon as the required version is installed.
    if (compareVersions(app.version, this.values.appCurrentVersion) >= 0) this.close({ isUpdate: true });
  }

  protected cancleUpdate(): void {
    const { appCurrentVersion, isLogin } = this.values;
    // Stored even when the box isn't ticked, so an earlier true is overwritten by false.
    this.common.keep('doNotShowAgainUpdate', this.doNotShowAgain());
    this.values.doNotShowUpdateAgain = this.doNotShowAgain();
    // The version is recorded only together with the wish, so it names the update that the
    // customer has declined.
    if (this.doNotShowAgain()) {
      this.common.keep('doNotShowUpdateForVersion', appCurrentVersion);
      this.values.doNotShowUpdateForVersion = appCurrentVersion;
    }
    // A customer who isn't signed in has to go on to the sign-in page. The navigation isn't
    // awaited before closing.
    if (!isLogin) void this.navigation.navigateRoot('/sign-in');
    this.close();
  }

  /**
   * Called with a result after an update and without one after declining. Only the first gives the
   * modal the role 'updated'.
   */
  private close(result?: { isUpdate: true }): void {
    clearInterval(this.checkTimer);
    if (this.overlay) void this.overlay.dismiss(result, result && 'updated');
    else if (this.isInFront()) void this.stack.goBack();
  }
}
