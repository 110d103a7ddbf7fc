import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { AnimationBuilder } from '@ionic/core/components';
import { BehaviorSubject, firstValueFrom, type Observable } from 'rxjs';
import type { AppTheme, LanguageGroup, OrderStatus, ShopTypeEnum } from '../common/enums.ts';
import { installedApp, onDevice } from '../platform/device.ts';
import { pushUserId } from '../platform/push.ts';
import type { ApiReply, Encrypted } from '../records/envelope.ts';
import type { PayloadIfAny, Payload } from '../records/parts.ts';
import { isPayloadValid, readField, refusal, type PayloadField } from './asking/replies.ts';
import { AppMessages } from './messages/app-messages.ts';
import { initialScreen } from './pages/initial-screen.ts';
import { slideIn, slideOut } from './pages/modal-animation.ts';
import { UPDATE_PROMPT } from './pages/update-prompt.ts';
import { decipher, encipher } from './store/cipher.ts';
import { compareVersions } from './store/versions.ts';
import { chequeDateOptions } from './texts/cheque-date-options.ts';
import { changeDateFormat, toIsoString } from './texts/date-texts.ts';
import { shareVia } from './texts/sharing.ts';
import { mimeType, orderStatusClasses, shopTypeClasses, themeClasses } from './texts/style-classes.ts';
import { createGuid, getParameterByName, validateEmailAddress } from './texts/typed-texts.ts';

/** What every page needs: stored choices, labels, messages and the way to the first screen. */
@Service()
export class CommonUtility extends AppMessages {
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly updatePrompt = inject(UPDATE_PROMPT, { optional: true });

  readonly FavouriteRefresh = new BehaviorSubject(false);
  readonly subject = new BehaviorSubject<unknown>(false);

  /** True while the layout runs from right to left. */
  changeDirection = false;

  // ---- cipher

  StringEncryption<T>(value: T): Encrypted<T> {
    return encipher(typeof value === 'string' ? value : String(value));
  }

  StringDecryption(text: string): string {
    return decipher(text);
  }

  /** The record in a field of a reply; undefined when the field is absent or empty. */
  readField<T>(field: Encrypted<T> | null | undefined): T | undefined {
    return readField(field);
  }

  /**
   * What a field of the reply holds, or several fields in the order of their names; without a name the reply as it is.
   * What a good reply lacks is nothing, not a failure: an empty list, or undefined in place of a record. A failed request
   * and a refusal are thrown, for `showFailure`.
   */
  ask<Reply extends object>(request: Observable<Reply>): Promise<Reply>;
  ask<Reply extends object, Name extends PayloadField<Reply>>(
    request: Observable<Reply>,
    field: Name,
  ): Promise<PayloadIfAny<Reply[Name]>>;
  ask<Reply extends object, const Names extends readonly PayloadField<Reply>[]>(
    request: Observable<Reply>,
    ...fields: Names
  ): Promise<{ -readonly [At in keyof Names]: PayloadIfAny<Reply[Names[At]]> }>;
  async ask(request: Observable<object | null>, ...fields: string[]): Promise<unknown> {
    const reply = ((await firstValueFrom(request)) ?? {}) as Record<string, string | null>;
    const reason = refusal(reply);
    if (reason) throw reason;
    if (!fields.length) return reply;
    const held = fields.map((field) => this.readField(reply[field]));
    return fields.length === 1 ? held[0] : held;
  }

  /** The same for a record that the page can't go on without: only here does its absence count as a failure. */
  async require<Reply extends object, Name extends PayloadField<Reply>>(
    request: Observable<Reply>,
    field: Name,
  ): Promise<Payload<Reply[Name]>> {
    const held = await this.ask(request, field);
    if (held === undefined) throw undefined;
    return held as Payload<Reply[Name]>;
  }

  /**
   * For a request whose outcome is told by the reply's status: a text in `e` then decides nothing, and only says why not.
   * Anything but a good outcome is thrown, for `showFailure`. Where `ResponseStatus` tells it, `isGood` is
   * `byResponseStatus`.
   */
  async askByStatus<Reply extends ApiReply>(
    request: Observable<Reply>,
    isGood: (status: number, reply: Reply) => boolean = (status) => status > 0,
  ): Promise<Reply> {
    const reply = (await firstValueFrom(request)) ?? ({} as Reply);
    if (!isGood(Number(reply.Status ?? 0), reply)) throw refusal(reply) || undefined;
    return reply;
  }

  /** As `ask`, where the status says whether the field counts. When there is nothing in it, no good status is needed. */
  async askWithStatusCheck<Reply extends ApiReply, Name extends PayloadField<Reply>>(
    request: Observable<Reply>,
    field: Name,
  ): Promise<PayloadIfAny<Reply[Name]>> {
    const reply = (await firstValueFrom(request)) ?? ({} as Reply);
    if (!isPayloadValid(reply, reply[field])) throw refusal(reply) || undefined;
    return this.readField(reply[field] as string) as PayloadIfAny<Reply[Name]>;
  }

  isEmptyOrNull(value: unknown): value is '' | null | undefined {
    return value === undefined || value === null || value === '';
  }

  // ---- what is stored

  async saveOneSignalId(): Promise<void> {
    const id = await pushUserId();
    if (id) this.keep('OneSignalPushPlayerId', id);
  }

  storePreviousPage(productId: number): void {
    this.keep('previousPagePath', this.router.url);
    this.keep('previousPagePathProductId', productId);
  }

  /**
   * Opens the screen that follows from what is stored. It takes the place of a page that nobody needs to see again, as of
   * the empty root address, where a run begins.
   */
  redirectToInitialScreen(replaceUrl = !this.router.navigated): void {
    const screen = initialScreen({
      hasAddress: !!this.stored('currentSelectedAddress'),
      hasShopTypes: this.stored('shopTypeListLength') !== undefined,
      hasShopType: !!this.storedText('selectedTopCategoryName'),
      savedAddresses: this.stored('addressList')?.length,
      isLoggedIn: this.values.isLoggedIn,
      firstPage: this.values.CustomerAppOnAppInitFirstPagePath,
    });
    const { path, state } = screen;
    void (screen.pushed
      ? this.navigation.navigateForward(path, { state, replaceUrl })
      : this.navigation.navigateRoot(path, { state, replaceUrl }));
  }

  // ---- labels

  /** The whole dictionary is loaded at start-up, so every group is there already. */
  async fetchLanguageGroupWise(_group: LanguageGroup): Promise<'1'> {
    return '1';
  }

  // ---- display

  getMIMEtype(extension: string): string | undefined {
    return mimeType(extension);
  }

  setOrderStatusClass(status: number): string | undefined {
    return orderStatusClasses[status as OrderStatus];
  }

  setShopTypeClass(shopType: number): string | undefined {
    return shopTypeClasses[shopType as ShopTypeEnum];
  }

  applyThemeColor(theme: number): string | undefined {
    return themeClasses[theme as AppTheme];
  }

  getDirectionToChangeClass(): boolean {
    this.changeDirection = (this.stored('selectedDirection') ?? this.labels.language()?.Rtl) === true;
    this.values.changeDirection = this.changeDirection ? 'rtl' : 'ltr';
    const page = document.documentElement;
    const wanted = { dir: this.values.changeDirection, lang: this.labels.tag };
    // Assigned once more, they would have the browser style every element anew.
    if (page.dir !== wanted.dir || page.lang !== wanted.lang) Object.assign(page, wanted);
    return this.changeDirection;
  }

  /** As many empty entries as a page draws placeholder rows. */
  emptyArrayIteration(count: number): undefined[] {
    return Array.from({ length: count });
  }

  isPlatformCordova(): boolean {
    return onDevice();
  }

  placeOrderFromWebEnabled(): boolean {
    return onDevice() || !!this.values.PlaceOrderFromWebEnabled;
  }

  enterAnimatiFilterModal(): AnimationBuilder {
    return slideIn;
  }

  leaveanimationFilterModal(): AnimationBuilder {
    return slideOut;
  }

  loadChequeDatePickerOptions(): ReturnType<typeof chequeDateOptions> {
    return chequeDateOptions();
  }

  // ---- sharing and texts

  readonly shareviashareViaSMS = shareVia('sms');
  readonly sharebyEmailComposer = shareVia('email');
  readonly shareviaWhatsapp = shareVia('whatsapp');
  readonly shareviaFacebook = shareVia('facebook');
  readonly shareviaInstagram = shareVia('instagram');
  readonly shareviaTwitter = shareVia('twitter');

  readonly toIsoString = toIsoString;
  readonly changeDateFormat = changeDateFormat;
  readonly createGuid = createGuid;
  readonly validateEmailAddress = validateEmailAddress;
  readonly getParameterByName = getParameterByName;

  // ---- the newer version

  /** Offers the newer version of the store, if there is one. It never navigates. */
  async checkAppUpdate(): Promise<void> {
    const { values } = this;
    this.keep('LanguageVersion', values.LanguageVersion);
    const app = onDevice() ? await installedApp().catch(() => undefined) : undefined;
    if (!app) return;
    values.runningAppVersion = app.version;
    if (compareVersions(app.version, values.appCurrentVersion) >= 0) return;
    if (values.doNotShowUpdateForVersion !== values.appCurrentVersion) {
      values.doNotShowUpdateAgain = false;
      this.keep('doNotShowAgainUpdate', false);
    }
    if (!values.isMandatoryUpdate && values.doNotShowUpdateAgain) return;
    values.appPackageName = app.id;
    this.updatePrompt?.();
  }
}
