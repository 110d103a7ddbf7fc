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
import { onDevice } from '../../platform/device.ts';
import { AppVariables } from '../app-variables.ts';
import { topDialog } from './overlays.ts';
import { hideOtherPages } from './page-transitions.ts';

/** What a move goes on from: a redirect, a newer move, or a refused step, which is first taken back in the history. */
const unfinishedMoves = [
  NavigationCancellationCode.GuardRejected,
  NavigationCancellationCode.Redirect,
  NavigationCancellationCode.SupersededByNewNavigation,
];
/** A step that has led nowhere by then won't any more. */
const timeoutMs = 2000;

let onHistoryStep: ((step: PopStateEvent) => void) | undefined;
// Listeners are called in their order, and the router adds its own when the application starts: this one comes before it.
addEventListener('popstate', (step) => onHistoryStep?.(step));

/** The pages that lie on top of each other, and their entries in the browser's history. */
@Service()
export class Stack {
  private readonly location = inject(Location);
  private readonly navigation = inject(NavController);
  private readonly router = inject(Router);
  private readonly values = inject(AppVariables);
  private readonly steps = new Set<Promise<void>>();
  private isStaying = false;
  /** A step back is being undone. */
  private isUndoingStep = false;
  /** How many have begun: to another page, or to something that opens over this one. */
  private moves = 0;
  /** The number of the page's entry in the history. */
  private entry = 0;

  /** The outlet of the root view, once it exists. */
  outlet?: IonRouterOutlet;

  constructor() {
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationStart) this.moves++;
      // The kit takes every step in the history for one back, and would drop the pages below.
      if (
        event instanceof GuardsCheckEnd &&
        event.shouldActivate &&
        this.entryInFront > this.entry &&
        this.isHistoryStep
      ) {
        this.navigation.setDirection('forward', true, 'forward');
      }
      if (event instanceof NavigationEnd) this.entry = this.entryInFront;
      // Whoever signs in from the home page has it twice in the history: a step to the page in front would do nothing.
      if (event instanceof NavigationSkipped && this.entryInFront !== this.entry) {
        this.location.historyGo(Math.sign(this.entryInFront - this.entry));
      }
    });
    onHistoryStep = (step) => this.cancelOpening(step);
    // The kit's own way back, which a swipe takes, would add an entry to the history.
    this.navigation.navigateBack = async () => {
      await this.step(() => this.location.back());
      return true;
    };
  }

  /**
   * Hides what lies below a page that shows the address of the one before it. The kit takes the page that the address
   * names for one that is on its way in, and leaves it to the keyboard and to screen readers.
   */
  hideCovered({ element, url }: { element: HTMLElement; url: string }): void {
    if (url === this.location.path().split('?')[0]) return;
    hideOtherPages(element);
  }

  /** Nothing of the application lies below the page in front. */
  get isOnFirstEntry(): boolean {
    return this.entry === 0;
  }

  private get isHistoryStep(): boolean {
    return untracked(this.router.currentNavigation)?.trigger === 'popstate';
  }

  private get entryInFront(): number {
    return (this.location.getState() as { ɵrouterPageId?: number } | null)?.ɵrouterPageId ?? this.entry;
  }

  /** The customer is on the way to another page: from the tap on, until that one is there. */
  get isMoving(): boolean {
    return !this.isStaying && (this.isStepping || !!untracked(this.router.currentNavigation));
  }

  /** A step back that the application makes by itself or at a tap; the browser's own button is none. */
  get isStepping(): boolean {
    return this.steps.size > 0;
  }

  /**
   * What the customer has asked for, once it has come; undefined when they have gone on meanwhile, or when something else
   * that they asked for has come first.
   */
  async ifStillWanted<Part>(part: Promise<Part>): Promise<Part | undefined> {
    const [moves, top] = [this.moves, topDialog()];
    const isLate = () => this.moves !== moves || topDialog() !== top;
    try {
      const arrived = await part;
      if (isLate()) return undefined;
      this.moves++;
      return arrived;
    } catch (failure) {
      if (isLate()) return undefined;
      throw failure;
    }
  }

  /**
   * The browser's back button means the page that was tapped last and is still loading, not the one in front. What has
   * become of something that was sent is shown all the same.
   */
  private cancelOpening(step: PopStateEvent): void {
    const opening = untracked(this.router.currentNavigation);
    if (opening?.trigger !== 'imperative' || !this.router.navigated) return;
    const isResult = !!opening.extras.replaceUrl;
    if (this.isStepping && !isResult) return;
    step.stopImmediatePropagation(); // the router would call off what is loading, and go back as well
    if (!isResult) return opening.abort(); // the router then returns to the entry of the page in front
    this.isUndoingStep = !this.isUndoingStep;
    if (this.isUndoingStep) this.location.forward();
  }

  /** The browser's button has closed what lay over the page: the page stays, and its entry has to come back first. */
  stayOnPage(): void {
    if (this.isStepping) return;
    this.isStaying = true;
    void this.step(() => undefined).then(() => (this.isStaying = false));
  }

  /** Ends when the history is as the pages are. Nothing may open before that. */
  async waitForSteps(): Promise<void> {
    await Promise.all(this.steps);
  }

  /** Ends when the customer is where they are going. What opens before that would take the place of it. */
  async waitForArrival(): Promise<void> {
    await this.waitForSteps();
    if (this.isMoving) await this.waitForMove(() => undefined);
  }

  /**
   * Opens the next step of what the page in front has begun. It can't be opened by its address, so that the browser goes
   * on showing that of the page in front, with the step's name.
   */
  async openStep(path: string, step: string, state: object): Promise<void> {
    const browserUrl = `${this.router.url.split('?')[0]}?step=${step}`;
    await this.navigation.navigateForward(path, { state, browserUrl });
  }

  /**
   * What has become of a purchase, or of anything else that ends here. It takes its place: nobody steps back into it.
   * `pages`: on how many it took place.
   */
  async replacePage(path: string, state: object = {}, queryParams?: Record<string, string | number>, pages = 1) {
    const open = () => this.navigation.navigateRoot(path, { state, queryParams, replaceUrl: true });
    if (pages === 1 || !this.outlet?.canGoBack(pages - 1)) {
      await open();
      return;
    }
    await this.step(() => {
      // The first of them never shows again: this one takes over on the way back to it.
      const { events } = this.router;
      events.pipe(first((event) => event instanceof NavigationStart)).subscribe(() => void open());
      // With the step that this calls off, the kit forgets where the other one leads.
      events.pipe(first((event) => event instanceof NavigationCancel)).subscribe(() => {
        this.navigation.setDirection('root');
      });
      this.location.historyGo(1 - pages);
    });
  }

  /** One page back; a page that has none below it gives way to another one, else to the first page. */
  async goBack(instead = this.values.CustomerAppOnAppInitFirstPagePath): Promise<void> {
    if (this.outlet?.canGoBack()) await this.step(() => this.navigation.back());
    else await this.replacePage(instead);
  }

  /** Several pages back at once, to one that a customer comes by; where it is missing, it opens as the first one. */
  async goBackTo(path: string, steps: number): Promise<void> {
    if (this.outlet?.canGoBack(steps)) await this.step(() => this.location.historyGo(-steps));
    else await this.replacePage(path);
  }

  /**
   * Where the customer's food orders are: a tab on the phone, a page of its own in a browser. The `day` in its state is
   * such as "2027-01-31"; null shows all orders, and without it those of today show.
   */
  get foodOrders(): string {
    return onDevice() ? '/app/tabs/food-delivery-order-list' : '/food-delivery-order-list';
  }

  async openFoodOrders(day?: string | null): Promise<void> {
    await this.replacePage(this.foodOrders, { day });
  }

  /** Steps wait for each other: the browser forgets one that begins while another lasts. */
  private step(go: () => void): Promise<void> {
    this.moves++;
    const step = this.steps.size ? this.waitForSteps().then(() => this.waitForMove(go)) : this.waitForMove(go);
    this.steps.add(step);
    return step.finally(() => this.steps.delete(step));
  }

  private waitForMove(go: () => void): Promise<void> {
    return new Promise((resolve) => {
      const end = () => {
        clearTimeout(timer);
        moves.unsubscribe();
        resolve();
      };
      const moves = this.router.events.subscribe((event) => isEnd(event) && end());
      const timer = setTimeout(() => untracked(this.router.currentNavigation) || end(), timeoutMs);
      go();
    });
  }
}

const isEnd = (event: Event): boolean =>
  event instanceof NavigationEnd ||
  event instanceof NavigationError ||
  event instanceof NavigationSkipped ||
  (event instanceof NavigationCancel && !unfinishedMoves.includes(event.code!));
