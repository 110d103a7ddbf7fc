import { Component, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { NavController } from '@ionic/angular/nav-controller';
import type { Language } from '../../../records/shell.ts';
import { EventsService } from '../../../services/events.service.ts';
import { AppApiService } from '../../../services/server/app-api.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

/**
 * Lets the customer choose the language. If the language changes, the set-up page opens and loads the labels of the new
 * language.
 */
@Component({
  selector: 'app-select-language',
  templateUrl: './select-language.component.html',
  imports: [IONIC, SHARED],
})
export class SelectLanguageComponent {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly navigation = inject(NavController);
  private readonly overlay = inject(IonModalToken);
  protected readonly values = inject(AppVariables);

  protected readonly markedLanguageId = signal(this.values.selectedLanguageId);
  protected readonly hasChosenLanguage = signal(false);
  protected readonly saving = new Busy();

  /** The current language can be chosen again, because the server can have stored another one. */
  protected changeLanguage(id: number): void {
    this.markedLanguageId.set(id);
    this.hasChosenLanguage.set(true);
  }

  protected updateLanguageSetting(): Promise<void> {
    return this.saving.run(async () => {
      const { common } = this;
      const language = this.values.availableLanguages?.find(({ Id }) => Id === this.markedLanguageId());
      if (!language) return;
      try {
        const { h, r } = await common.ask(this.appApiService.setLanguage(language.Id));
        if (!r) throw undefined; // an empty `r` means that the server hasn't saved the language
        if (this.isInFront()) await this.applyLanguage(language, h ?? '');
      } catch (failure) {
        common.showFailure(failure);
      }
    });
  }

  private async applyLanguage(language: Language, message: string): Promise<void> {
    const { common, values } = this;
    const isNew = language.Id !== values.selectedLanguageId;
    values.selectedLanguage = language;
    values.selectedLanguageId = language.Id;
    common.keep('selectedLanguageId', language.Id);
    await this.overlay.dismiss({ langChange: true, language });
    if (!isNew) return common.showSuccessToast(message);
    await this.navigation.navigateRoot('/app-setup', { state: { appSetUpNote: values.AppUpdateNote, news: message } });
  }

  protected closeModal(): void {
    void this.overlay.dismiss();
  }
}
