import { Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { loadNow, loadOnce } from './load-code.ts';
import { PendingOverlays } from './pending-overlays.ts';
import { Stack } from './stack.ts';

/** Opens and closes the side menu. Its code loads after the first screen, or earlier if the customer opens it. */
@Service()
export class Drawer {
  private readonly menu = inject(MenuController);
  private readonly pendingOverlays = inject(PendingOverlays);
  private readonly stack = inject(Stack);
  /** Adds the side menu to the root view. The root component sets this function. */
  addMenu!: () => Promise<true>;
  readonly load = loadOnce(() => this.addMenu());

  async open(): Promise<void> {
    const { menu, pendingOverlays } = this;
    const opening = pendingOverlays.beginOpening();
    const finishOpening = () => pendingOverlays.endOpening(opening);
    document.addEventListener('ionWillOpen', finishOpening, { once: true });
    try {
      if (!(await this.stack.ifStillWanted(loadNow(this.load)))) return;
      await menu.enable(true, 'main-content');
      if (opening.signal.aborted) return;
      await menu.open('main-content');
      if (opening.signal.aborted) await menu.close('main-content'); // the customer cancelled it before it was visible
    } finally {
      finishOpening();
    }
  }

  /** Closes the side menu only if it is open, because Ionic's `close` always takes the focus away. */
  async close(): Promise<void> {
    if (await this.menu.isOpen('main-content')) await this.menu.close('main-content');
  }
}
