import { Component, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { FailedComponent } from '../../../components/widgets/failed/failed.component.ts';
import { EventsService } from '../../../services/events.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { LabelLoader } from '../../../services/start/label-loader.service.ts';
import { OperatorSettings } from '../../../services/start/operator-settings.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { Stack } from '../../../utility/pages/stack.ts';

const firstPageDelayMs = 500;

/** Shown while the language changes: loads the labels of the new language, and then opens the first page. */
@Component({
  selector: 'app-app-setup',
  templateUrl: './app-setup.page.html',
  styleUrl: './app-setup.page.css',
  imports: [IONIC, SHARED, FailedComponent],
})
export class AppSetupPage {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly labelLoader = inject(LabelLoader);
  private readonly settings = inject(OperatorSettings);
  private readonly stack = inject(Stack);
  private readonly values = inject(AppVariables);
  /** `news` is the server's message that the language has changed. */
  protected readonly state = navigationState<{ appSetUpNote?: string; news?: string }>();
  protected readonly hasFailed = signal(false);

  constructor() {
    void inject(MenuController).enable(false, 'main-content');
    this.values.selectedLanguageId = this.common.stored('selectedLanguageId') ?? 0;
    void this.setUp();
  }

  protected async setUp(): Promise<void> {
    this.hasFailed.set(false);
    if (!(await this.labelLoader.fetchLabels())) return this.hasFailed.set(true);
    this.common.keep('selectedDirection', !!this.values.selectedLanguage.Rtl);
    this.common.showSuccessToast(this.state()?.news ?? '');
    await this.openFirstPage();
  }

  /** Goes back to the previous language. The customer can choose this if the labels of the new one can't be loaded. */
  protected async keepLastLanguage(): Promise<void> {
    const id = Number(this.common.storedUnencrypted('fetchedLanguageId'));
    this.values.selectedLanguageId = id;
    this.common.keep('selectedLanguageId', id);
    this.appApiService.setLanguage(id).subscribe({ error: () => undefined });
    await this.openFirstPage();
  }

  /**
   * Opens the first page. This happens even if the customer has left this page meanwhile, because the other open pages
   * still show the old language.
   */
  private async openFirstPage(): Promise<void> {
    await this.settings.getAppLoadInfo();
    this.common.getDirectionToChangeClass();
    this.events.publishMemberMenuFetchedSubmitObservable(true);
    this.common.keep('LanguageVersion', this.values.LanguageVersion);
    if (this.values.isLogin) setTimeout(() => this.common.redirectToInitialScreen(true), firstPageDelayMs);
    else await this.stack.replacePage('/sign-in');
  }
}
