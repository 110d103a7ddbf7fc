import { Component, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { NavController } from '@ionic/angular/nav-controller';
import { KIT } from '../../../components/kit.ts';
import { EventsService } from '../../../services/events.service.ts';
import { StartUp } from '../../../services/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/navigation-state.ts';

const pause = 500;

/** Stands between two languages: fetches the texts of the new one and leads back into the application. */
@Component({
  selector: 'app-app-setup',
  templateUrl: './app-setup.page.html',
  styleUrl: './app-setup.page.css',
  imports: [KIT],
})
export class AppSetupPage {
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly startUp = inject(StartUp);
  private readonly values = inject(AppVariables);
  protected readonly note = navigationState<{ appSetUpNote?: string }>()()?.appSetUpNote;

  constructor() {
    void inject(MenuController).enable(false, 'main-content');
    this.values.selectedLanguageId = this.common.stored('selectedLanguageId') ?? 0;
    void this.setUp();
  }

  private async setUp(): Promise<void> {
    // Without new labels the old ones go on.
    await Promise.all([this.startUp.fetchLabels(), this.startUp.getAppLoadInfo()]);
    this.common.getDirectionToChangeClass();
    this.events.publishMemberMenuFetchedSubmitObservable(true);
    this.common.keep('LanguageVersion', this.values.LanguageVersion);
    if (this.values.isLogin) setTimeout(() => this.common.redirectToInitialScreen(), pause);
    else await this.navigation.navigateRoot('/sign-in');
  }
}
