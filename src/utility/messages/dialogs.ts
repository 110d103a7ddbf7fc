import { Service, inject, type Type } from '@angular/core';
import type { ActionSheetOptions, AlertOptions, ModalOptions } from '@ionic/core/components';
import { Overlays } from '../pages/overlays.ts';
import { Stack } from '../pages/stack.ts';

/** Questions and modals that are awaited and answer. */
@Service()
export class Dialogs {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(Stack);
  private readonly questions = new Set<AlertOptions['message']>();
  /** Something is on its way in, but can't be seen yet: a second tap meant the same. */
  private isOpening = false;
  private isUnwanted = false;
  /** What was tapped last, as long as its code has not come. */
  private awaited?: Promise<unknown>;

  /**
   * Opens a page or component as a modal, one at a time; undefined when it closes without data. `late()` brings one whose
   * code has not been loaded yet.
   */
  async open<Result>(
    part: Type<unknown> | Promise<Type<unknown>>,
    componentProps: Record<string, unknown> = {},
    options: Omit<ModalOptions, 'component' | 'componentProps'> = {},
  ): Promise<Result | undefined> {
    const parts = [part, this.overlays.get((all) => all.ModalController)] as const;
    const arrived = await this.wanted(Promise.all(parts));
    if (!arrived || this.overlays.isShut) return undefined; // whoever asked for it is gone
    const [component, modals] = arrived;
    const modal = await this.present(modals.create({ ...options, component, componentProps }));
    const { data } = await modal.onDidDismiss<Result>();
    await this.stack.rest();
    return data ?? undefined;
  }

  /** Opens a small menu below the button that was tapped; undefined when it closes without a choice. */
  async openMenu<Choice>(
    component: Type<unknown>,
    componentProps: Record<string, unknown>,
    event: Event,
  ): Promise<Choice | undefined> {
    const popovers = await this.wanted(this.overlays.get((all) => all.PopoverController));
    if (!popovers) return undefined;
    const options = { component, componentProps, event, alignment: 'end', translucent: true } as const;
    const popover = await this.present(popovers.create(options));
    const { data } = await popover.onDidDismiss<Choice>();
    await this.stack.rest();
    return data;
  }

  /**
   * Shows an alert and gives the role of the button that closed it. A second tap opens no second question: it counts as
   * one beside the first, until that one is answered.
   */
  async ask(options: AlertOptions): Promise<string | undefined> {
    const { buttons = [], message } = options;
    if (buttons.length < 2) return this.show(options);
    if (this.questions.has(message)) return 'backdrop';
    this.questions.add(message);
    const answered = () => this.questions.delete(message);
    return this.show(options, answered).finally(answered);
  }

  private async show(options: AlertOptions, answered?: () => void): Promise<string | undefined> {
    const alert = await (await this.overlays.get((all) => all.AlertController)).create(options);
    void alert.onWillDismiss().then(answered);
    await alert.present();
    const { role } = await alert.onDidDismiss();
    await this.stack.rest();
    return role;
  }

  /**
   * Shows the choices at the screen's end and gives the one tapped: once they have gone, or `atOnce`, where nothing
   * else opens then.
   */
  async choose<Choice>(
    choices: readonly {
      text: string;
      data: Choice;
      icon?: string;
      role?: 'destructive';
      htmlAttributes?: Record<string, string>;
    }[],
    options: Omit<ActionSheetOptions, 'buttons'> & { cancel?: string; atOnce?: boolean } = {},
  ): Promise<Choice | undefined> {
    const { atOnce, cancel, ...rest } = options;
    const buttons: ActionSheetOptions['buttons'] = [...choices];
    if (cancel) buttons.push({ text: cancel, role: 'cancel' });
    const sheets = await this.wanted(this.overlays.get((all) => all.ActionSheetController));
    if (!sheets) return undefined;
    const creating = sheets.create({ ...rest, buttons });
    const closed = creating.then((sheet) => (atOnce ? sheet.onWillDismiss<Choice>() : sheet.onDidDismiss<Choice>()));
    await this.present(creating);
    const { data } = await closed;
    await this.stack.rest();
    return data;
  }

  /** Whoever goes back no longer wants what they have just tapped. False when nothing is on its way in. */
  callOff(): boolean {
    const isComing = this.isOpening || !!this.awaited;
    if (this.awaited) this.stack.callOff();
    this.awaited = undefined;
    this.isUnwanted = this.isOpening;
    return isComing;
  }

  private async wanted<Part>(part: Promise<Part>): Promise<Part | undefined> {
    this.awaited = part;
    try {
      const arrived = await this.stack.wanted(part);
      return this.isOpening ? undefined : arrived;
    } finally {
      if (this.awaited === part) this.awaited = undefined;
    }
  }

  private async present<Overlay extends HTMLIonActionSheetElement | HTMLIonModalElement | HTMLIonPopoverElement>(
    creating: Promise<Overlay>,
  ): Promise<Overlay> {
    const isOpen = () => (this.isOpening = false);
    this.isOpening = true;
    try {
      const overlay = await creating;
      overlay.addEventListener('willPresent', isOpen, { once: true });
      await overlay.present();
      if (this.isUnwanted) void overlay.dismiss(undefined, 'backdrop');
      return overlay;
    } finally {
      isOpen();
      this.isUnwanted = false;
    }
  }
}
