import { Service, inject } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { ToastController } from '@ionic/angular/toast-controller';
import { closeKeyboard } from '../pages/close-keyboard.ts';
import { Stack } from '../pages/stack.ts';
import { AppLanguageValues } from '../texts/app-language-values.ts';
import { messages } from './messages.ts';

/** Short messages at the foot of the page, one at a time. The focus stays where it is. */
@Service()
export class Toasts {
  private readonly labels = inject(AppLanguageValues);
  private readonly stack = inject(Stack);
  private readonly toasts = inject(ToastController);
  private last?: Promise<HTMLIonToastElement>;
  /** The customer has done something since it was said: what opens next is their own step, not what it was said for. */
  private hasActedSince = false;
  /** What had the focus when the customer tapped or typed last. */
  private lastFocused: Element | null = null;

  constructor() {
    for (const event of ['click', 'input', 'keydown']) {
      document.addEventListener(event, () => (this.lastFocused = document.activeElement), true);
    }
    for (const event of ['pointerdown', 'keydown'])
      document.addEventListener(event, () => (this.hasActedSince = true), true);
    for (const event of ['ionModalWillPresent', 'ionActionSheetWillPresent']) {
      document.addEventListener(event, ({ target }) => void this.makeRoomFor(target as HTMLElement));
    }
    inject(Router).events.subscribe((event) => {
      if (!(event instanceof NavigationStart)) return;
      const isBackButton = event.navigationTrigger === 'popstate' && !this.stack.isStepping;
      if (this.hasActedSince || isBackButton) this.close();
    });
  }

  show(message: string, kind: string, icon: string, number: number): void {
    this.close();
    this.hasActedSince = false;
    this.last = this.present(message, kind, icon);
    messages.shown = { number, close: () => this.close() };
  }

  private close(): void {
    void this.last?.then((last) => last.dismiss());
    this.last = undefined;
  }

  /**
   * It stays for seconds, and would lie over the buttons of a sheet. Good news, to which a modal opens by itself, moves up
   * to where that has none.
   */
  private async makeRoomFor(opening: HTMLElement): Promise<void> {
    const { hasActedSince, last } = this;
    const toast = await last;
    if (hasActedSince || opening.matches('ion-action-sheet, .modal-sheet')) await toast?.dismiss();
    else if (toast?.classList.contains('success')) {
      opening.addEventListener('didPresent', () => this.last === last && toast.isConnected && this.repeat(toast), {
        once: true,
      });
    }
  }

  private repeat(toast: HTMLIonToastElement): void {
    void toast.dismiss();
    this.last = this.present(toast.message as string, 'success', toast.icon!);
  }

  private async present(message: string, kind: string, icon: string): Promise<HTMLIonToastElement> {
    const toast = await this.toasts.create({
      message,
      icon,
      cssClass: ['custom-toast', kind],
      duration: 8000,
      keyboardClose: false, // it would take the focus, too
      buttons: [
        { side: 'end', icon: 'close', role: 'cancel', htmlAttributes: { 'aria-label': this.labels.find('close') } },
      ],
    });
    giveFocusBack(toast);
    // What the toast reports may take a bar away: the page shows the news first.
    await new Promise((resolve) => setTimeout(resolve));
    toast.positionAnchor = barAtTheFoot();
    toast.classList.toggle('loose', !toast.positionAnchor);
    if (document.activeElement === this.lastFocused) closeKeyboard(); // otherwise the page asks for something to be typed
    void toast.present();
    return toast;
  }
}

/** A toast goes by itself. Whoever was on its button is then back where they came from. */
function giveFocusBack(toast: HTMLIonToastElement): void {
  let from: EventTarget | null = null;
  toast.addEventListener('focusin', ({ relatedTarget }) => (from ??= relatedTarget));
  void toast.onDidDismiss().then(() => {
    if (from instanceof HTMLElement && document.activeElement === document.body) from.focus();
  });
}

function barAtTheFoot(): HTMLElement | undefined {
  const bars = document.querySelectorAll<HTMLElement>('ion-footer, ion-tab-bar, .dock');
  const bar = [...bars].findLast((one) => {
    const { bottom, height } = one.getBoundingClientRect();
    return height > 0 && bottom < innerHeight + 1; // that of a closing sheet is on its way out
  });
  // Buttons may hover above the page's bar.
  const dock = bar?.parentElement?.querySelector<HTMLElement>('.dock');
  return dock && dock.getBoundingClientRect().bottom <= bar!.getBoundingClientRect().top ? dock : bar;
}
