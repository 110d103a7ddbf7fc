import { Service, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';

/** What shows while a customer has to wait, one at a time. */
@Service()
export class Loaders {
  private readonly loaders = inject(LoadingController);
  private last?: Promise<HTMLIonLoadingElement>;

  /** A step back closes it, and `calledOff` tells whoever waits that the customer no longer does. */
  show(message: string, calledOff: AbortController): void {
    this.hide();
    this.last = this.loaders.create({ cssClass: 'loader', message });
    void this.last.then((loader) => {
      void loader.onWillDismiss().then(({ role }) => role === 'backdrop' && calledOff.abort());
      void loader.present();
    });
  }

  hide(): void {
    void this.last?.then((loader) => loader.dismiss());
    this.last = undefined;
  }
}
