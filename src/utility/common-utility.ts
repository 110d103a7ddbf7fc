import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { AnimationBuilder } from '@ionic/core/components';
import { BehaviorSubject, firstValueFrom, type Observable } from 'rxjs';
import type { AppTheme, OrderStatus, ShopTypeEnum } from '../common/enums.ts';
import { installedApp, isOnDevice } from '../platform/device.ts';
import { getPushId } from '../platform/push.ts';
import type { ApiReply, Encrypted } from '../records/envelope.ts';
import type { PayloadIfAny, Payload } from '../records/fields-to-fill.ts';
import { isPayloadValid, readField, readRefusalReason, type PayloadField } from './asking/replies.ts';
import { AppMessages } from './messages/app-messages.ts';
import { initialScreen } from './pages/initial-screen.ts';
import { slideIn, slideOut } from './pages/modal-animation.ts';
import { UPDATE_PROMPT } from './pages/update-prompt.ts';
import { decrypt, encrypt } from './store/cipher.ts';
import { compareVersions } from './store/versions.ts';
import { changeDateFormat, toIsoString } from './texts/date-texts.ts';
import { shareVia } from './texts/sharing.ts';
import { orderStatusClasses, shopTypeClasses, themeClasses } from './texts/style-classes.ts';
import { createGuid, getParameterByName, validateEmailAddress } from './texts/typed-texts.ts';

/** The functions that most pages need: requests, stored data, labels, messages and opening the first screen. */
@Service()
export class CommonUtility extends AppMessages {
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly updatePrompt = inject(UPDATE_PROMPT, { optional: true });

  readonly FavouriteRefresh = new BehaviorSubject(false);
  readonly subject = new BehaviorSubject<unknown>(false);

  /** True while the layout runs from right to left. */
  changeDirection = false;

  // ---- encryption

  StringEncryption<T>(value: T): Encrypted<T> {
    return encrypt(typeof value === 'string' ? value : String(value));
  }

  StringDecryption(text: string): string {
    return decrypt(text);
  }

  readField<T>(field: Encrypted<T> | null | undefined): T | undefined {
    return readField(field);
  }

  // ---- requests

  /**
   * Sends a request and returns the data of a field of the reply. With several field names it returns a list of their
   * data, with none the whole reply. A missing list is returned as an empty list if the request was made with
   * `fillMissing()`; any other missing field is returned as undefined. If the request fails or the server refuses it,
   * `ask` throws a failure that you can pass to `showFailure`.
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
    const reason = readRefusalReason(reply);
    if (reason) throw reason;
    if (!fields.length) return reply;
    const data = fields.map((field) => this.readField(reply[field]));
    return fields.length === 1 ? data[0] : data;
  }

  /**
   * Does the same as `ask`, but also throws if the data is missing. Use it if the page can't continue without the data.
   */
  async require<Reply extends object, Name extends PayloadField<Reply>>(
    request: Observable<Reply>,
    field: Name,
  ): Promise<Payload<Reply[Name]>> {
    const data = await this.ask(request, field);
    if (data === undefined) throw undefined; // `showFailure` then shows a general text
    return data as Payload<Reply[Name]>;
  }

  /**
   * Sends a request, and returns the whole reply if its `Status` says that the request has succeeded. Otherwise it
   * throws a failure that you can pass to `showFailure`. Pass `byResponseStatus` as `isSuccess` if the reply tells the
   * outcome in `ResponseStatus` instead.
   */
  async askByStatus<Reply extends ApiReply>(
    request: Observable<Reply>,
    isSuccess: (status: number, reply: Reply) => boolean = (status) => status > 0,
  ): Promise<Reply> {
    const reply = (await firstValueFrom(request)) ?? ({} as Reply);
    if (!isSuccess(Number(reply.Status ?? 0), reply)) throw readRefusalReason(reply) || undefined;
    return reply;
  }

  /**
   * Does the same as `ask`, but if the reply has data and a status, only the status decides about success: it must be
   * above 0.
   */
  async askWithStatusCheck<Reply extends ApiReply, Name extends PayloadField<Reply>>(
    request: Observable<Reply>,
    field: Name,
  ): Promise<PayloadIfAny<Reply[Name]>> {
    const reply = (await firstValueFrom(request)) ?? ({} as Reply);
    if (!isPayloadValid(reply, reply[field])) throw readRefusalReason(reply) || undefined;
    return this.readField(reply[field] as string) as PayloadIfAny<Reply[Name]>;
  }

  isEmptyOrNull(value: unknown): value is '' | null | undefined {
    return value === undefined || value === null || value === '';
  }

  // ---- stored data

  async saveOneSignalId(): Promise<void> {
    const id = await getPushId();
    if (id) this.keep('OneSignalPushPlayerId', id);
  }

  storePreviousPage(productId: number): void {
    this.keep('previousPagePath', this.router.url);
    this.keep('previousPagePathProductId', productId);
  }

  /**
   * Opens the first screen, which depends on the stored data. With `replaceUrl` it replaces the current page in the
   * browser's history. That is the default when the application starts, because the current page is empty then.
   */
  redirectToInitialScreen(replaceUrl = !this.router.navigated): void {
    const screen = initialScreen({
      isAddressChosen: !!this.stored('currentSelectedAddress'),
      hasShopTypes: this.stored('shopTypeListLength') !== undefined,
      isShopTypeChosen: !!this.storedText('selectedTopCategoryName'),
      savedAddressCount: this.stored('addressList')?.length,
      isLoggedIn: this.values.isLoggedIn,
      firstPagePath: this.values.CustomerAppOnAppInitFirstPagePath,
    });
    const { path, state } = screen;
    void (screen.opensAbove
      ? this.navigation.navigateForward(path, { state, replaceUrl })
      : this.navigation.navigateRoot(path, { state, replaceUrl }));
  }

  // ---- styles and the device

  setOrderStatusClass(status: number): string | undefined {
    return orderStatusClasses[status as OrderStatus];
  }

  setShopTypeClass(shopType: number): string | undefined {
    return shopTypeClasses[shopType as ShopTypeEnum];
  }

  applyThemeColor(theme: number): string | undefined {
    return themeClasses[theme as AppTheme];
  }

  /** Sets the direction and the language of the document. Returns true if the layout runs from right to left. */
  getDirectionToChangeClass(): boolean {
    this.changeDirection = (this.stored('selectedDirection') ?? this.labels.language()?.Rtl) === true;
    this.values.changeDirection = this.changeDirection ? 'rtl' : 'ltr';
    const root = document.documentElement;
    const attributes = { dir: this.values.changeDirection, lang: this.labels.tag };
    // Assigning equal values would make the browser compute the styles of all elements again.
    if (root.dir !== attributes.dir || root.lang !== attributes.lang) Object.assign(root, attributes);
    return this.changeDirection;
  }

  /** A list with `count` empty entries, so that a template can repeat a placeholder that many times. */
  emptyArrayIteration(count: number): undefined[] {
    return Array.from({ length: count });
  }

  isPlatformCordova(): boolean {
    return isOnDevice();
  }

  placeOrderFromWebEnabled(): boolean {
    return isOnDevice() || !!this.values.PlaceOrderFromWebEnabled;
  }

  enterAnimatiFilterModal(): AnimationBuilder {
    return slideIn;
  }

  leaveanimationFilterModal(): AnimationBuilder {
    return slideOut;
  }

  // ---- sharing

  readonly shareviashareViaSMS = shareVia('sms');
  readonly sharebyEmailComposer = shareVia('email');
  readonly shareviaWhatsapp = shareVia('whatsapp');
  readonly shareviaFacebook = shareVia('facebook');
  readonly shareviaInstagram = shareVia('instagram');
  readonly shareviaTwitter = shareVia('twitter');

  // ---- helpers for dates and texts

  readonly toIsoString = toIsoString;
  readonly changeDateFormat = changeDateFormat;
  readonly createGuid = createGuid;
  readonly validateEmailAddress = validateEmailAddress;
  readonly getParameterByName = getParameterByName;

  // ---- update

  /**
   * Stores `LanguageVersion`, and on a phone opens the update prompt if there is a newer version of the application.
   * If the update is optional, customers can choose not to see the prompt for that version again.
   */
  async checkAppUpdate(): Promise<void> {
    const { values } = this;
    this.keep('LanguageVersion', values.LanguageVersion);
    const app = isOnDevice() ? await installedApp().catch(() => undefined) : undefined;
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
