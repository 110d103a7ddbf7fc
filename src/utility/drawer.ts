import { Service, inject, signal } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';

/** The side drawer. It is no part of the start: whoever asks for it early gets it as soon as it is there. */
@Service()
export class Drawer {
  private readonly menu = inject(MenuController);
  arrive!: () => void;
  /** Somebody waits for it. */
  readonly isWanted = signal(false);
  private readonly isThere = new Promise<void>((arrive) => (this.arrive = arrive));

  async open(): Promise<void> {
    this.isWanted.set(true);
    await this.isThere;
    await this.menu.enable(true, 'main-content');
    await this.menu.open('main-content');
  }

  /** The kit takes the focus away even when the drawer is closed already. */
  async close(): Promise<void> {
    if (await this.menu.isOpen('main-content')) await this.menu.close('main-content');
  }
}
