import { Service, inject, type Type } from '@angular/core';
import type { AlertController } from '@ionic/angular/alert-controller';
import type {
  ActionSheetButton,
  ActionSheetOptions,
  AlertOptions,
  ModalOptions,
  OverlayEventDetail,
} from '@ionic/core/components';
import { PendingOverlays } from '../pages/pending-overlays.ts';
import { Overlays } from '../pages/overlays.ts';
import { Stack } from '../pages/stack.ts';

type Overlay = HTMLIonActionSheetElement | HTMLIonAlertElement | HTMLIonModalElement | HTMLIonPopoverElement;

interface ShowOptions {
  /** True for a message that opens without a tap of the customer. */
  opensByItself?: boolean;
  /** True to return the answer when the overlay begins to close, not after its animation. */
  returnsEarly?: boolean;
}

interface ListEntry {
  text: string;
  icon?: string;
  role?: 'destructive';
  htmlAttributes?: Record<string, string>;
}

type ListOptions = Omit<ActionSheetOptions, 'buttons'> & { cancel?: string };

/** Opens alerts, modals, menus and lists of choices, and returns the customer's answer. */
@Service()
export class Dialogs {
  private readonly pendingOverlays = inject(PendingOverlays);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(Stack);
  private readonly openQuestions = new Set<AlertOptions['message']>();
  /**
   * Set while an overlay is being created after a tap. Another tap in that time opens nothing, because it counts as a
   * double tap.
   */
  private pendingOpening?: AbortController;
  /** Resolves when the list has closed whose entry was tapped last in `chooseAction`. */
  private listClosed?: Promise<unknown>;

  /**
   * Opens a page or component as a modal and returns the data with which it closes, or undefined. Pass the promise of
   * `loadNow()` if its code has to be loaded first.
   */
  async open<Result>(
    page: Type<unknown> | Promise<Type<unknown>>,
    componentProps: Record<string, unknown> = {},
    options: Omit<ModalOptions, 'component' | 'componentProps'> = {},
  ): Promise<Result | undefined> {
    const pageAndController = Promise.all([page, this.overlays.get((all) => all.ModalController)]);
    const result = await this.show(pageAndController, async ([component, modals]) =>
      this.overlays.blocksModalsUntilTap ? undefined : modals.create({ ...options, component, componentProps }),
    );
    return (result?.data as Result | null) ?? undefined;
  }

  /** Opens a small menu at the tapped button, and returns the choice; undefined if the menu closes without one. */
  async openMenu<Choice>(
    component: Type<unknown>,
    componentProps: Record<string, unknown>,
    event: Event,
  ): Promise<Choice | undefined> {
    const options = { component, componentProps, event, alignment: 'end', translucent: true } as const;
    const popovers = this.overlays.get((all) => all.PopoverController);
    return (await this.show(popovers, (controller) => controller.create(options)))?.data as Choice | undefined;
  }

  /**
   * Shows an alert and returns the role of the button that closed it. It returns "backdrop" after a tap beside the
   * alert or a step back, and also if an alert with several buttons doesn't open, for example after a double tap. Alerts
   * with one button open in any case; pass `opensByItself` for others that don't follow a tap.
   */
  async ask(options: AlertOptions, opensByItself = (options.buttons ?? []).length < 2): Promise<string | undefined> {
    const { message } = options;
    const alerts = this.overlays.get((all) => all.AlertController);
    if (opensByItself)
      return (await this.show(alerts, (controller) => controller.create(options), { opensByItself }))?.role;
    if (this.openQuestions.has(message)) return 'backdrop';
    this.openQuestions.add(message);
    const forgetQuestion = () => this.openQuestions.delete(message);
    const createAlert = async (controller: AlertController) => {
      const alert = await controller.create(options);
      void alert.onWillDismiss().then(forgetQuestion);
      return alert;
    };
    const result = await this.show(alerts, createAlert).finally(forgetQuestion);
    return result ? result.role : 'backdrop';
  }

  /**
   * Shows a list of choices at the bottom of the screen, and returns the chosen one after the list has closed. With
   * `atOnce` it returns while the list is still closing; use that only if nothing else opens afterwards. If the choice
   * opens a window or a file dialog, use `chooseAction`.
   */
  async choose<Choice>(
    choices: readonly (ListEntry & { data: Choice })[],
    { atOnce: returnsEarly, ...options }: ListOptions & { atOnce?: boolean } = {},
  ): Promise<Choice | undefined> {
    return (await this.showList(choices, options, { returnsEarly }))?.data as Choice | undefined;
  }

  /**
   * Shows a list of actions, runs the chosen one and returns its result; undefined if the customer chooses none. The
   * action runs during the tap, because browsers open windows and file dialogs only then. What it opens with `Dialogs`
   * waits until the list has closed.
   */
  async chooseAction<Result>(
    actions: readonly (ListEntry & { run: () => Promise<Result> })[],
    options: ListOptions = {},
  ): Promise<Result | undefined> {
    let result: Promise<Result> | undefined;
    const buttons = actions.map(({ run, ...entry }) => ({
      ...entry,
      handler: () => {
        if (result) return; // the second tap of a double tap
        this.listClosed = closed;
        result = run();
        result.catch(() => undefined); // a failure is reported below, after the list has closed
      },
    }));
    const closed = this.showList(buttons, options);
    await closed;
    return result;
  }

  private async showList(
    buttons: readonly ActionSheetButton[],
    { cancel, ...options }: ListOptions,
    showOptions?: ShowOptions,
  ): Promise<OverlayEventDetail | undefined> {
    const allButtons = cancel ? [...buttons, { text: cancel, role: 'cancel' }] : [...buttons];
    const sheets = this.overlays.get((all) => all.ActionSheetController);
    return this.show(sheets, (controller) => controller.create({ ...options, buttons: allButtons }), showOptions);
  }

  /**
   * Waits until `code` is loaded, opens the overlay that `create` returns, and returns its result when it is closed.
   * Returns undefined if the overlay didn't open, because the customer has moved on, stepped back or tapped twice.
   */
  private async show<Code>(
    code: Promise<Code>,
    create: (code: Code) => Promise<Overlay | undefined>,
    { returnsEarly, opensByItself }: ShowOptions = {},
  ): Promise<OverlayEventDetail | undefined> {
    if (opensByItself) await code; // a step back while the code loads must not cancel the message
    const opening = this.pendingOverlays.beginOpening();
    const { signal } = opening;
    const finishOpening = () => {
      this.pendingOverlays.endOpening(opening);
      if (this.pendingOpening === opening) this.pendingOpening = undefined;
    };
    try {
      code.catch(() => undefined); // a failure is reported below
      await this.listClosed;
      const loadedCode = await (opensByItself ? code : this.stack.ifStillWanted(code));
      if (loadedCode === undefined || signal.aborted || (this.pendingOpening && !opensByItself)) return undefined;
      if (!opensByItself) this.pendingOpening = opening;
      const overlay = await create(loadedCode);
      if (!overlay || signal.aborted) return void overlay?.remove();
      const resultPromise = returnsEarly ? overlay.onWillDismiss() : overlay.onDidDismiss();
      overlay.addEventListener('willPresent', finishOpening, { once: true });
      await overlay.present();
      if (signal.aborted) void overlay.dismiss(undefined, 'backdrop');
      const result = await resultPromise;
      await this.stack.waitForHistorySteps();
      return result;
    } finally {
      finishOpening();
    }
  }
}
