import { Location } from '@angular/common';
import { Service, inject, untracked } from '@angular/core';
import {
  GuardsCheckEnd,
  NavigationCancel,
  NavigationCancellationCode,
  NavigationEnd,
  NavigationError,
  NavigationSkipped,
  NavigationStart,
  Router,
  type Event,
} from '@angular/router';
import type { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { NavController } from '@ionic/angular/nav-controller';
import { first } from 'rxjs';
import { isOnDevice } from '../../platform/device.ts';
import { AppVariables } from '../app-variables.ts';
import { topDialog } from './overlays.ts';
import { hideOtherPages } from './page-transitions.ts';

/**
 * If the router cancels a navigation with one of these codes, another navigation follows. In the case of
 * `GuardRejected`, the router starts it itself to restore the history.
 */
const nonFinalCancellationCodes = [
  NavigationCancellationCode.GuardRejected,
  NavigationCancellationCode.Redirect,
  NavigationCancellationCode.SupersededByNewNavigation,
];
/** If a step in the history starts no navigation within this time, it counts as finished. */
const stepTimeoutMs = 2000;

let onHistoryStep: ((step: PopStateEvent) => void) | undefined;
// This listener must run before the router's. So it is added here, when the file is loaded, and not in the constructor.
addEventListener('popstate', (step) => onHistoryStep?.(step));

/** Opens and closes pages. It makes sure that Ionic's stack of pages always matches the browser's history. */
@Service()
export class Stack {
  private readonly location = inject(Location);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly values = inject(AppVariables);
  private readonly runningHistorySteps = new Set<Promise<void>>();
  /** True while the router restores the page's history entry, after the back button has closed an overlay. */
  private isStayingOnPage = false;
  /** True while a step back is being undone by a step forward. */
  private isUndoingStep = false;
  /** Counts navigations, steps in the history and opened overlays. If it changes, the customer has moved on. */
  private moveCount = 0;
  /** The number that the router has given to the current page's entry in the browser's history. */
  private currentEntryNumber = 0;

  /** The outlet of the root view, once it exists. */
  outlet?: IonRouterOutlet;

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.moveCount++;
      // Ionic treats every step in the history as a step back. On a step forward it would remove the earlier pages.
      if (
        event instanceof GuardsCheckEnd &&
        event.shouldActivate &&
        this.browserEntryNumber > this.currentEntryNumber &&
        this.isHistoryStep
      ) {
        this.navigation.setDirection('forward', true, 'forward');
      }
      if (event instanceof NavigationEnd) this.currentEntryNumber = this.browserEntryNumber;
      // After a sign-in from the home page, that page is in the history twice. A step from one entry to the other would
      // change nothing on the screen, so the application goes one entry further.
      if (event instanceof NavigationSkipped && this.browserEntryNumber !== this.currentEntryNumber) {
        this.location.historyGo(Math.sign(this.browserEntryNumber - this.currentEntryNumber));
      }
    });
    onHistoryStep = (step) => this.cancelOpening(step);
    // Ionic calls this function after a swipe back. Its own version would add an entry to the history.
    this.navigation.navigateBack = async () => {
      await this.step(() => this.location.back());
      return true;
    };
  }

  /**
   * Hides all other pages if `openStep` has opened the given one. The browser then still shows the URL of the previous
   * page, so Ionic leaves that page reachable by keyboard and screen readers.
   */
  hideCovered({ element, url }: { element: HTMLElement; url: string }): void {
    if (url === this.location.path().split('?')[0]) return;
    hideOtherPages(element);
  }

  get isOnFirstHistoryEntry(): boolean {
    return this.currentEntryNumber === 0;
  }

  private get isHistoryStep(): boolean {
    return untracked(this.router.currentNavigation)?.trigger === 'popstate';
  }

  private get browserEntryNumber(): number {
    return (this.location.getState() as { ɵrouterPageId?: number } | null)?.ɵrouterPageId ?? this.currentEntryNumber;
  }

  /** True from the tap that opens another page, or goes back to one, until that page is shown. */
  get isChangingPage(): boolean {
    return !this.isStayingOnPage && (this.isMovingInHistory || !!untracked(this.router.currentNavigation));
  }

  /** True while the application itself moves in the browser's history. */
  get isMovingInHistory(): boolean {
    return this.runningHistorySteps.size > 0;
  }

  /**
   * Waits for the code of something that the customer wants to open. Returns undefined if another page has begun to
   * open, or a dialog has opened or closed, before the code arrived.
   */
  async ifStillWanted<Part>(part: Promise<Part>): Promise<Part | undefined> {
    const [moveCount, dialog] = [this.moveCount, topDialog()];
    const hasMovedOn = () => this.moveCount !== moveCount || topDialog() !== dialog;
    try {
      const loadedPart = await part;
      if (hasMovedOn()) return undefined;
      this.moveCount++;
      return loadedPart;
    } catch (failure) {
      if (hasMovedOn()) return undefined;
      throw failure;
    }
  }

  /**
   * If a page is still loading when the customer presses the browser's back button, that page is cancelled and the
   * current one stays. But a page that shows the result of a sent form or order still opens.
   */
  private cancelOpening(step: PopStateEvent): void {
    const currentNavigation = untracked(this.router.currentNavigation);
    if (currentNavigation?.trigger !== 'imperative' || !this.router.navigated) {
      if (!this.isUndoingStep) return;
      // The result opened before this step forward, so it is in the previous history entry. Go back there.
      this.isUndoingStep = false;
      step.stopImmediatePropagation();
      this.location.back();
      return;
    }
    const isResultPage = !!currentNavigation.extras.replaceUrl; // a page with a result replaces the previous one
    if (this.isMovingInHistory && !isResultPage) return;
    step.stopImmediatePropagation(); // the router would cancel the loading page and also go back
    if (!isResultPage) return currentNavigation.abort(); // the router then restores the current page's history entry
    this.isUndoingStep = !this.isUndoingStep;
    if (this.isUndoingStep) this.location.forward();
  }

  /**
   * Call it when the browser's back button has closed an overlay: the page stays, and the router restores its history
   * entry.
   */
  stayOnPage(): void {
    if (this.isMovingInHistory) return;
    this.isStayingOnPage = true;
    void this.step(() => undefined).then(() => (this.isStayingOnPage = false));
  }

  /** Resolves when all steps in the history have finished. They would cancel a page that opens before that. */
  async waitForHistorySteps(): Promise<void> {
    await Promise.all(this.runningHistorySteps);
  }

  /** Resolves when the page that is opening is shown. Opening another page before that would cancel it. */
  async waitForOpeningPage(): Promise<void> {
    await this.waitForHistorySteps();
    if (this.isChangingPage) await this.waitForNavigation(() => undefined);
  }

  /**
   * Opens the next page of a process, such as a payment. That page needs the data of the current one, so a visit by its
   * own URL would fail. The browser therefore shows the URL of the current page, followed by the name of the step.
   */
  async openStep(path: string, stepName: string, state: object): Promise<void> {
    const browserUrl = `${this.router.url.split('?')[0]}?step=${stepName}`;
    await this.navigation.navigateForward(path, { state, browserUrl });
  }

  /**
   * Replaces the current page by another one, so that the customer can't step back into a finished purchase or form.
   * With `pageCount` it replaces that many pages, for example all pages of a purchase. If there are fewer, it replaces
   * only the current one.
   */
  async replacePage(...page: Parameters<Stack['tryToReplacePage']>): Promise<void> {
    await this.tryToReplacePage(...page);
  }

  /** Does the same as `replacePage`. Returns false if a step back at the same moment has opened another page instead. */
  async tryToReplacePage(
    path: string,
    state: object = {},
    queryParams?: Record<string, string | number>,
    pageCount = 1,
  ): Promise<boolean> {
    const open = () => this.navigation.navigateRoot(path, { state, queryParams, replaceUrl: true });
    if (pageCount === 1 || !this.outlet?.canGoBack(pageCount - 1)) return open();
    let isOpened = Promise.resolve(false);
    await this.step(() => {
      // Goes back to the first of the replaced pages, and opens the new page before the old one becomes visible.
      const { events } = this.router;
      events.pipe(first((event) => event instanceof NavigationStart)).subscribe(() => (isOpened = open()));
      // Opening the new page cancels the step back. Ionic then forgets the page's direction, so it is set again.
      events.pipe(first((event) => event instanceof NavigationCancel)).subscribe(() => {
        this.navigation.setDirection('root');
      });
      this.location.historyGo(1 - pageCount);
    });
    return isOpened;
  }

  /**
   * Goes one page back. If there is no previous page, the page at `fallbackPath` replaces the current one. By default
   * that is the first page of the application.
   */
  async goBack(fallbackPath = this.values.CustomerAppOnAppInitFirstPagePath): Promise<void> {
    if (this.outlet?.canGoBack()) await this.step(() => this.navigation.back());
    else await this.replacePage(fallbackPath);
  }

  /**
   * Goes several pages back at once, to the page at `path`. If there are fewer pages, that page replaces the current
   * one.
   */
  async goBackTo(path: string, steps: number): Promise<void> {
    if (this.outlet?.canGoBack(steps)) await this.step(() => this.location.historyGo(-steps));
    else await this.replacePage(path);
  }

  /**
   * The path of the page with the customer's food orders: a tab on the phone, a separate page in a browser. Pass a
   * `day` in the navigation's state to choose which orders the page shows: a date such as "2027-01-31", or null for all
   * orders. Without a `day` it shows those of today.
   */
  get foodOrdersPath(): string {
    return isOnDevice() ? '/app/tabs/food-delivery-order-list' : '/food-delivery-order-list';
  }

  async openFoodOrders(day?: string | null): Promise<void> {
    await this.replacePage(this.foodOrdersPath, { day });
  }

  /**
   * Makes a step in the history when the previous one has finished, because browsers ignore a step that begins earlier.
   */
  private step(go: () => void): Promise<void> {
    this.moveCount++;
    const step = this.runningHistorySteps.size
      ? this.waitForHistorySteps().then(() => this.waitForNavigation(go))
      : this.waitForNavigation(go);
    this.runningHistorySteps.add(step);
    return step.finally(() => this.runningHistorySteps.delete(step));
  }

  private waitForNavigation(startNavigation: () => void): Promise<void> {
    return new Promise((resolve) => {
      const stopWaiting = () => {
        clearTimeout(timer);
        subscription.unsubscribe();
        resolve();
      };
      const subscription = this.router.events.subscribe((event) => endsNavigation(event) && stopWaiting());
      const timer = setTimeout(() => untracked(this.router.currentNavigation) || stopWaiting(), stepTimeoutMs);
      startNavigation();
    });
  }
}

const endsNavigation = (event: Event): boolean =>
  event instanceof NavigationEnd ||
  event instanceof NavigationError ||
  event instanceof NavigationSkipped ||
  (event instanceof NavigationCancel && !nonFinalCancellationCodes.includes(event.code!));
