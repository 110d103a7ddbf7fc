import { Service, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import { Openings } from '../pages/openings.ts';

/** What shows while a customer has to wait, one at a time. */
@Service()
export class Loaders {
  private readonly loaders = inject(LoadingController);
  private readonly openings = inject(Openings);
  private last?: Promise<HTMLIonLoadingElement>;

  /** A step back closes it, also while it still opens, and `opening` tells whoever waits that the customer no longer does. */
  async show(message: string, opening: AbortController): Promise<void> {
    const { signal } = opening;
    this.hide();
    if (signal.aborted) return;
    const creating = (this.last = this.loaders.create({ cssClass: 'loader', message }));
    signal.addEventListener('abort', () => this.last === creating && this.hide());
    const loader = await creating;
    loader.addEventListener('willPresent', () => this.openings.end(opening), { once: true });
    void loader.onWillDismiss().then(({ role }) => role === 'backdrop' && opening.abort());
    await loader.present();
  }

  hide(): void {
    void this.last?.then((loader) => loader.dismiss());
    this.last = undefined;
  }
}
