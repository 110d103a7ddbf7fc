import { Service, inject } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import { loadNow, loadOnce } from './load-code.ts';
import { Openings } from './openings.ts';
import { Stack } from './stack.ts';

/** The side drawer. It is no part of the start: whoever asks for it early gets it as soon as it is there. */
@Service()
export class Drawer {
  private readonly menu = inject(MenuController);
  private readonly openings = inject(Openings);
  private readonly stack = inject(Stack);
  /** Puts it into the root view, which hands this in. */
  add!: () => Promise<true>;
  readonly load = loadOnce(() => this.add());

  async open(): Promise<void> {
    const { menu, openings } = this;
    const opening = openings.begin();
    const seen = () => openings.end(opening);
    document.addEventListener('ionWillOpen', seen, { once: true });
    try {
      if (!(await this.stack.ifStillWanted(loadNow(this.load)))) return;
      await menu.enable(true, 'main-content');
      if (opening.signal.aborted) return;
      await menu.open('main-content');
      if (opening.signal.aborted) await menu.close('main-content'); // called off before it could be seen
    } finally {
      seen();
    }
  }

  /** The kit takes the focus away even when the drawer is closed already. */
  async close(): Promise<void> {
    if (await this.menu.isOpen('main-content')) await this.menu.close('main-content');
  }
}
