import { Service, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { ToastController } from '@ionic/angular/toast-controller';
import { closeKeyboard } from '../pages/close-keyboard.ts';
import { Stack } from '../pages/stack.ts';
import { AppLanguageValues } from '../texts/app-language-values.ts';
import { messages } from './messages.ts';

/** Shows short messages at the bottom of the page, one at a time. They don't take the focus. */
@Service()
export class Toasts {
  private readonly labels = inject(AppLanguageValues);
  private readonly stack = inject(Stack);
  private readonly toastController = inject(ToastController);
  private lastToast?: Promise<HTMLIonToastElement>;
  /** Where the bar at the bottom of the page began when the message appeared above it, in pixels from the top. */
  private barTop?: number;
  /**
   * True if the customer has tapped or typed since the message appeared. If so, the message closes when another page
   * opens. If not, the application itself has opened that page together with the message, for example after a purchase,
   * and the message stays.
   */
  private hasCustomerActed = false;
  /** The element that had the focus when the customer last tapped or typed. */
  private lastFocused: Element | null = null;

  constructor() {
    for (const event of ['click', 'input', 'keydown']) {
      document.addEventListener(event, () => (this.lastFocused = document.activeElement), true);
    }
    for (const event of ['pointerdown', 'keydown'])
      document.addEventListener(event, () => (this.hasCustomerActed = true), true);
    // Ionic closes only the topmost overlay, and never a message. So the dialog below would stay open at every Escape.
    document.addEventListener('keydown', ({ key }) => key === 'Escape' && this.close(), true);
    for (const event of ['ionModalWillPresent', 'ionActionSheetWillPresent']) {
      document.addEventListener(event, ({ target }) => void this.makeRoomFor(target as HTMLElement));
    }
    inject(Router).events.subscribe((event) => {
      if (!(event instanceof NavigationStart)) return;
      const isBackButton = event.navigationTrigger === 'popstate' && !this.stack.isMovingInHistory;
      if (this.hasCustomerActed || isBackButton) this.close();
    });
  }

  show(message: string, kind: string, icon: string, number: number): void {
    this.close();
    this.hasCustomerActed = false;
    this.lastToast = this.present(message, kind, icon);
    messages.newest = { number, close: () => this.close(), moveAbove: (bar) => void this.moveAbove(bar) };
  }

  /** Moves the message up if it would cover the given bar, which has grown since or belongs to another page. */
  private async moveAbove(bar: Element): Promise<void> {
    const toast = await this.lastToast;
    const movedBy = bar.getBoundingClientRect().top - (this.barTop ?? innerHeight);
    if (toast) toast.style.translate = `0 ${Math.min(0, movedBy)}px`;
  }

  private close(): void {
    void this.lastToast?.then((toast) => toast.dismiss());
    this.lastToast = undefined;
  }

  /**
   * Keeps a message from covering the buttons of a list or modal that opens. The message closes if the customer has
   * tapped or typed since it appeared, or if a list opens. Otherwise a success message moves above the buttons of the
   * modal, because the customer may not have read it yet.
   */
  private async makeRoomFor(overlay: HTMLElement): Promise<void> {
    const { hasCustomerActed, lastToast } = this;
    const toast = await lastToast;
    if (hasCustomerActed || overlay.matches('ion-action-sheet, .modal-sheet')) await toast?.dismiss();
    else if (toast?.classList.contains('success')) {
      overlay.addEventListener(
        'didPresent',
        () => this.lastToast === lastToast && toast.isConnected && this.repeat(toast),
        { once: true },
      );
    }
  }

  private repeat(toast: HTMLIonToastElement): void {
    void toast.dismiss();
    this.lastToast = this.present(toast.message as string, 'success', toast.icon!);
  }

  private async present(message: string, kind: string, icon: string): Promise<HTMLIonToastElement> {
    const toast = await this.toastController.create({
      message,
      icon,
      cssClass: ['custom-toast', kind],
      duration: 8000,
      keyboardClose: false, // closing the keyboard would also take the focus away
      buttons: [
        { side: 'end', icon: 'close', role: 'cancel', htmlAttributes: { 'aria-label': this.labels.find('close') } },
      ],
    });
    giveFocusBack(toast);
    // The message appears above the bar at the bottom of the page, if there is one. The change that the message reports
    // can remove that bar, so this waits until the page has updated.
    await new Promise((resolve) => setTimeout(resolve));
    toast.positionAnchor = findBottomBar();
    this.barTop = toast.positionAnchor?.getBoundingClientRect().top;
    toast.classList.toggle('loose', !toast.positionAnchor);
    // If the page has moved the focus since the last tap, the customer is about to type, and the keyboard stays open.
    if (document.activeElement === this.lastFocused) closeKeyboard();
    void toast.present();
    return toast;
  }
}

/** Returns the focus to where it was before, if a message disappears while its close button has the focus. */
function giveFocusBack(toast: HTMLIonToastElement): void {
  let previousFocus: EventTarget | null = null;
  toast.addEventListener('focusin', ({ relatedTarget }) => (previousFocus ??= relatedTarget));
  void toast.onDidDismiss().then(() => {
    if (previousFocus instanceof HTMLElement && document.activeElement === document.body) previousFocus.focus();
  });
}

function findBottomBar(): HTMLElement | undefined {
  const bars = document.querySelectorAll<HTMLElement>('ion-footer, ion-tab-bar, .dock');
  const bar = [...bars].findLast((candidate) => {
    const { bottom, height } = candidate.getBoundingClientRect();
    return height > 0 && bottom < innerHeight + 1; // the bar of a closing list has already moved below the screen
  });
  // Some pages have floating buttons above their bar. The message then appears above these buttons.
  const dock = bar?.parentElement?.querySelector<HTMLElement>('.dock');
  return dock && dock.getBoundingClientRect().bottom <= bar!.getBoundingClientRect().top ? dock : bar;
}
