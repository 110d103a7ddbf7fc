/*
 * Shows the entries of MemberMenu and carries out the one that is chosen. Opening an entry can
 * start the request of ProviderRole, whose answer then takes part in filtering the sub-entries.
 * For a chosen entry, menuAction decides what to do, and this component does it: navigate, sign
 * out, share the application or open the support chat. The choosers for currency and language are
 * dialogs, and have an effect only if they report a change.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { environment } from '../../../environments/environment.ts';
import { isOnDevice } from '../../../platform/device.ts';
import { openOutside } from '../../../platform/links.ts';
import type { AppMenuItem, MenuEntry, SubMenuEntry } from '../../../records/shell.ts';
import { EventsService } from '../../../services/events.service.ts';
import { MemberMenu } from '../../../services/start/member-menu.service.ts';
import { visibleSubEntries, isForProviders, menuAction } from '../../../services/start/menu-rules.ts';
import { OperatorSettings } from '../../../services/start/operator-settings.service.ts';
import { StartUp } from '../../../services/start/start-up.service.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { loadNow } from '../../../utility/pages/load-code.ts';
import { ProviderRole } from './own-services.ts';
import { createInvitation } from './share-app.ts';

// Registers the icons by name as soon as this file is loaded, so that ion-icon doesn't have to
// fetch them.
addIcons({ chevronDown, chevronUp });

/** The customer's menu. It is shown in the menu tab and in the side menu. */
@Component({
  selector: 'app-member-menu',
  templateUrl: './member-menu.component.html',
  styleUrl: './member-menu.component.css',
  imports: [IONIC, SHARED, NgTemplateOutlet],
})
export class MemberMenuComponent {
  readonly showsVersion = input(true);
  /** Emitted when the customer has chosen an entry, so that the side menu can close. */
  readonly chosen = output<void>();

  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly events = inject(EventsService);
  private readonly navigation = inject(NavController);
  private readonly providerRole = inject(ProviderRole);
  private readonly platform = inject(Platform);
  protected readonly menu = inject(MemberMenu);
  protected readonly settings = inject(OperatorSettings);
  private readonly startUp = inject(StartUp);
  protected readonly values = inject(AppVariables);

  protected readonly headerClass = computed(() => this.common.applyThemeColor(this.values.themeNumber ?? 0) ?? '');
  /**
   * Checks the login as well, so that an address left over after signing out isn't used.
   */
  protected readonly picture = computed(() => {
    const { isLogin, profilePictureUrl: address } = this.values;
    return isLogin && address ? address : '../assets/no-image.png';
  });
  /**
   * trim removes the space in front when the environment has no text: with version 2.1.0 and
   * PROD_BUILD false, the result is 'v2.1.0'.
   */
  protected readonly version = computed(() => {
    const { PROD_BUILD, runningAppVersion } = this.values;
    return `${this.startUp.environtmentText()} v${runningAppVersion}${PROD_BUILD ? ' Staging Build ' : ''}`.trim();
  });

  /** The menu entries whose sub-entries are shown. */
  private readonly expandedEntries = signal<ReadonlySet<object>>(new Set());

  /** Finds a label. The pipe `labelname` isn't used here, because it keeps the old text when the language changes. */
  protected label(key: string): string {
    return this.common.getLanguageResoureString(key);
  }

  /**
   * offersServices is false until ProviderRole has an answer for the present customer. The result
   * can thus change while an entry is already open.
   */
  protected findSubEntries(entry: MenuEntry): SubMenuEntry[] {
    const { allowCustomerToPauseIndividualSubscription } = this.values;
    const placeOrderFromWebEnabled = this.common.placeOrderFromWebEnabled();
    return visibleSubEntries(entry, {
      allowCustomerToPauseIndividualSubscription,
      placeOrderFromWebEnabled,
      customerOffersServices: this.providerRole.offersServices(),
    });
  }

  /**
   * Entries are compared by identity, so an entry that is replaced by an equal new object counts
   * as collapsed.
   */
  protected isSelected(entry: object): boolean {
    return this.expandedEntries().has(entry);
  }

  protected toggle(entry: MenuEntry | SubMenuEntry): void {
    // Not awaited, so the entry opens at once. This also runs on collapsing, which costs nothing
    // once the answer is known, as load then returns early.
    if (entry.subCategory?.some(isForProviders)) void this.providerRole.load();
    this.expandedEntries.update((entries) => {
      // The signal notifies its readers only of a different object, so the set is copied and not
      // changed in place.
      const changedEntries = new Set(entries);
      // delete returns false if the entry wasn't in the set, and only then is it added. From {A,
      // B}, toggling A gives {B}; toggling A again gives {B, A}.
      if (!changedEntries.delete(entry)) changedEntries.add(entry);
      return changedEntries;
    });
  }

  protected async navigateToRootPage(entry: AppMenuItem | MenuEntry): Promise<void> {
    // Emitted before the action, so that the side menu doesn't stay open while a page loads or a
    // sheet is shown.
    this.chosen.emit();
    const action = menuAction(entry as AppMenuItem, isOnDevice());
    // 'root' makes the new page the start of the page stack, whereas 'forward' keeps the present
    // page to go back to.
    switch (action.do) {
      case 'root':
        return void (await this.navigation.navigateRoot(action.path));
      case 'forward':
        return void (await this.navigation.navigateForward(action.path, { state: action.state }));
      case 'sign out':
        return this.menu.logOutUser();
      case 'share':
        return this.presentActionSheetForShareProduct();
      case 'support chat':
        return this.OpenWhatsappSupport();
    }
  }

  private async presentActionSheetForShareProduct(): Promise<void> {
    const { CustomerAppAndroidStoreUrl, CustomerAppIOSStoreUrl, userReferralCode } = this.values;
    const invitation = createInvitation({
      text: this.label('share.app.text'),
      link: this.platform.is('android') ? CustomerAppAndroidStoreUrl : CustomerAppIOSStoreUrl,
      storeName: this.common.storedText('StoreName') ?? '',
      referralCode: userReferralCode,
    });
    // Without a valid store link there is nothing to share, and no sheet opens.
    if (!invitation) return;
    await this.dialogs.chooseAction(
      [
        { text: this.label('app.product.share.via.whatsapp'), run: () => this.common.shareviaWhatsapp(invitation) },
        { text: this.label('app.product.share.via.facebook'), run: () => this.common.shareviaFacebook(invitation) },
        { text: this.label('app.product.share.via.email'), run: () => this.common.sharebyEmailComposer(invitation) },
        { text: this.label('app.product.share.via.sms'), run: () => this.common.shareviashareViaSMS(invitation) },
        { text: this.label('app.product.share.via.twitter'), run: () => this.common.shareviaTwitter(invitation) },
      ],
      { header: this.label('app.product.share.title.shareapp'), cancel: this.label('Common.Cancel') },
    );
  }

  private OpenWhatsappSupport(): void {
    const number = this.values.SupportWhatsAppNumber;
    const { chatLinks } = environment;
    // The browser has to be ruled out first, because Ionic also reports 'ios' or 'android' in the
    // browser of a phone.
    const link = !isOnDevice() ? chatLinks.web : this.platform.is('ios') ? chatLinks.ios : chatLinks.android;
    // Encoding keeps a leading plus sign intact in the link: '+4912' becomes '%2B4912'. Without a
    // number, nothing happens.
    if (number) void openOutside(link.replace('{number}', encodeURIComponent(number)));
  }

  protected async ChangeCurrency(): Promise<void> {
    // The dynamic import keeps the popup's code out of the menu's own code until the customer
    // opens it.
    const component = loadNow(
      async () =>
        (await import('../../../components/popups/select-currency/select-currency.component.ts'))
          .SelectCurrencyComponent,
    );
    const answer = await this.dialogs.open<{ langChange: boolean }>(component, {}, chooserOptions);
    // Closing the dialog without an answer gives undefined, which counts as no change.
    if (!answer?.langChange) return;
    this.chosen.emit();
    this.common.redirectToInitialScreen();
  }

  protected async ChangeLanguage(): Promise<void> {
    const component = loadNow(
      async () =>
        (await import('../../../components/popups/select-language/select-language.component.ts'))
          .SelectLanguageComponent,
    );
    const answer = await this.dialogs.open<{ langChange: boolean }>(component, {}, chooserOptions);
    if (!answer?.langChange) return;
    this.chosen.emit();
    // Unlike a new currency, a new language doesn't redirect from here; what follows is up to the
    // subscribers of this event.
    this.events.publishGetAppValuesObservable(true);
  }
}

/**
 * Used by both choosers. It can stand below the class because the methods read it only when they
 * are called.
 */
const chooserOptions = { cssClass: ['select-language-css', 'sheet', 'fit'], canDismiss: true };
