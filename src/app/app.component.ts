import {
  Component,
  ElementRef,
  EnvironmentInjector,
  ViewContainerRef,
  effect,
  inject,
  viewChild,
  type OnInit,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { Platform } from '@ionic/angular/platform';
import { isOnDevice, styleStatusBar } from '../platform/device.ts';
import { EventsService } from '../services/events.service.ts';
import { MemberMenu } from '../services/start/member-menu.service.ts';
import { StartUp } from '../services/start/start-up.service.ts';
import { AppVariables } from '../utility/app-variables.ts';
import { CommonUtility } from '../utility/common-utility.ts';
import { Drawer } from '../utility/pages/drawer.ts';
import { loadInBackground, isLoadingCode } from '../utility/pages/load-code.ts';
import { ensureTransitionsEnd } from '../utility/pages/page-transitions.ts';
import { Stack } from '../utility/pages/stack.ts';
import { addRootEntryBeforeFirstPage } from './page-below-first.ts';
import { focusHeadings } from './headings.ts';
import { explainMissingCode } from './missing-code.ts';
import { layoutForWidth } from './screen-bands.ts';
import { updateTranslatedTexts } from './translated-texts.ts';

@Component({
  selector: 'app-root',
  templateUrl: './app.component.html',
  styleUrl: './app.component.css',
  imports: [IonApp, IonRouterOutlet],
})
export class AppComponent implements OnInit {
  private readonly injector = inject(EnvironmentInjector);
  protected readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly memberMenu = inject(MemberMenu);
  private readonly platform = inject(Platform);
  protected readonly stack = inject(Stack);
  protected readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  private readonly menuContainer = viewChild.required('menuContainer', { read: ViewContainerRef });
  private readonly outlet = viewChild.required(IonRouterOutlet);
  private readonly outletElement = viewChild.required(IonRouterOutlet, { read: ElementRef });
  protected readonly isOnDevice = isOnDevice();
  protected readonly isLoadingCode = isLoadingCode;

  constructor() {
    const startPicture = document.querySelector('.starting');
    effect(() => (this.isOnDevice || this.startUp.isLoadingComplete()) && startPicture?.remove());
    focusHeadings();
    addRootEntryBeforeFirstPage();
    explainMissingCode();
    updateTranslatedTexts();
    inject(Drawer).addMenu = async () => {
      const { SideMenuComponent } = await import('./side-menu.component.ts');
      return !!this.menuContainer().createComponent(SideMenuComponent);
    };
    void this.startUp.firstScreenLoaded
      .then(() => loadInBackground(() => import('./after-start.ts')))
      .then(({ finishStart }) => finishStart(this.injector));
    this.platform.resize.pipe(takeUntilDestroyed()).subscribe(() => this.applyLayout());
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
      .subscribe((url) => (this.values.profilePictureUrl = url || this.values.profilePictureUrl));
  }

  async ngOnInit(): Promise<void> {
    this.stack.outlet = this.outlet();
    ensureTransitionsEnd(this.outletElement().nativeElement as HTMLIonRouterOutletElement);
    await this.platform.ready();
    this.applyLayout();
    void styleStatusBar('#FFFFFF');
    if (this.isOnDevice) {
      void loadInBackground(() => import('./on-phone.ts')).then(({ setUpPhone }) => setUpPhone(this.injector));
    }
    this.startUp.markRootViewAsCreated();
  }

  private applyLayout(): void {
    this.values.screenWidth = innerWidth;
    Object.assign(this.values, layoutForWidth(innerWidth));
  }
}
