import { Component, EnvironmentInjector, effect, inject, viewChild, type OnInit } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonApp } from '@ionic/angular/ion-app';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { MemberMenuComponent } from '../components/member-menu/member-menu.component.ts';
import { exitApp, onDevice, styleStatusBar } from '../platform/device.ts';
import { EventsService } from '../services/events.service.ts';
import { MemberMenu } from '../services/member-menu.service.ts';
import { StartUp } from '../services/start-up.service.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Dialogs } from '../utility/dialogs.ts';
import { Drawer } from '../utility/drawer.ts';
import { topOverlay } from '../utility/overlays.ts';
import { Stack } from '../utility/stack.ts';
import { backAction } from './back-button.ts';
import { screenBand } from './screen-bands.ts';

/** The root view, and what lasts for the whole run: start-up, the phone's back button, the width of the screen. */
@Component({
  selector: 'app-root',
  templateUrl: './app.component.html',
  styleUrl: './app.component.css',
  imports: [IonApp, IonMenu, IonRouterOutlet, MemberMenuComponent],
})
export class AppComponent implements OnInit {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly memberMenu = inject(MemberMenu);
  private readonly navigation = inject(NavController);
  private readonly platform = inject(Platform);
  private readonly router = inject(Router);
  protected readonly stack = inject(Stack);
  protected readonly side = inject(Drawer);
  protected readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  private readonly drawer = viewChild('drawer');
  private readonly outlet = viewChild.required(IonRouterOutlet);
  protected readonly device = onDevice();

  constructor() {
    const application = inject(EnvironmentInjector);
    effect(() => this.drawer() && this.side.arrive());
    void this.startUp.isSettled.then(() => loadRest(application));
    this.platform.resize.pipe(takeUntilDestroyed()).subscribe(() => this.applyScreenBand());
    this.events
      .getAppValuesObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((changed) => {
        if (!changed) return;
        this.common.readLocalPreference();
        void this.memberMenu.getMemberMenu();
      });
    this.events
      .getMemberMenuFetchedSubmitObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((changed) => changed && this.memberMenu.getMemberMenu());
    this.events
      .getProfileImageObservable()
      .pipe(takeUntilDestroyed())
      .subscribe((address) => (this.values.profilePictureUrl = address || this.values.profilePictureUrl));
  }

  async ngOnInit(): Promise<void> {
    this.stack.outlet = this.outlet();
    const { pathname, search } = location;
    if (!this.device && pathname !== '/' && isReload()) return location.replace('/');
    this.startUp.begin(pathname + search);
    await this.platform.ready();
    this.applyScreenBand();
    void styleStatusBar('#FFFFFF');
    this.platform.backButton.subscribeWithPriority(10, () => void this.goBack());
    void this.startUp.networkSubscriber();
  }

  private applyScreenBand(): void {
    this.values.screenWidth = innerWidth;
    Object.assign(this.values, screenBand(innerWidth));
  }

  private async goBack(): Promise<void> {
    // The kit leaves out modals that a tap beside them does not close. Without this the page below them would go.
    if (topOverlay('ion-modal')) return void (await topOverlay()?.dismiss(undefined, 'backdrop'));
    const action = backAction(this.router.url, !!this.stack.outlet?.canGoBack(), this.device);
    switch (action.do) {
      case 'ask to exit':
        return this.presentAlertConfirm();
      case 'open':
        return void (await this.navigation.navigateRoot(action.path));
      case 'pop':
        await this.stack.outlet?.pop();
    }
    if (action.do !== 'nothing') await topOverlay('ion-alert')?.dismiss();
  }

  private async presentAlertConfirm(): Promise<void> {
    const label = (key: string) => this.common.getLanguageResoureString(key);
    const answer = await this.dialogs.ask({
      mode: 'ios',
      cssClass: 'exit-alert-css',
      message: label('Common.DoYouWantToExitFromApp'),
      buttons: [
        { text: label('Common.OK'), role: 'exit', cssClass: 'primary' },
        { text: label('Common.Cancel'), role: 'cancel', cssClass: 'danger' },
      ],
    });
    if (answer === 'exit') await exitApp();
  }
}

function loadRest(application: EnvironmentInjector): void {
  import('./after-start.ts')
    .then(({ afterStart }) => afterStart(application))
    .catch(() => addEventListener('online', () => loadRest(application), { once: true }));
}

function isReload(): boolean {
  const [navigation] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return navigation?.type === 'reload';
}
