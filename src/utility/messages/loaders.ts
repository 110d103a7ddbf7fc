import { Service, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular/loading-controller';
import { PendingOverlays } from '../pages/pending-overlays.ts';

/** Shows a spinner over the page while the customer has to wait. Only one shows at a time. */
@Service()
export class Loaders {
  private readonly loadingController = inject(LoadingController);
  private readonly pendingOverlays = inject(PendingOverlays);
  private lastLoader?: Promise<HTMLIonLoadingElement>;

  /**
   * Shows the spinner. A step back closes it with the role "backdrop". This aborts `opening`, so that the waiting code
   * can stop.
   */
  async show(message: string, opening: AbortController): Promise<void> {
    const { signal } = opening;
    this.hide();
    if (signal.aborted) return;
    const newLoader = (this.lastLoader = this.loadingController.create({ cssClass: 'loader', message }));
    signal.addEventListener('abort', () => this.lastLoader === newLoader && this.hide());
    const loader = await newLoader;
    loader.addEventListener('willPresent', () => this.pendingOverlays.endOpening(opening), { once: true });
    void loader.onWillDismiss().then(({ role }) => role === 'backdrop' && opening.abort());
    await loader.present();
  }

  hide(): void {
    void this.lastLoader?.then((loader) => loader.dismiss());
    this.lastLoader = undefined;
  }
}
