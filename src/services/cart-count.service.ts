import { Service, inject } from '@angular/core';
import { AppVariables } from '../utility/app-variables.ts';
import { Newest } from '../utility/newest.ts';
import { CatalogueApi } from './catalogue-api.ts';

/** The number on the cart buttons. */
@Service()
export class CartCount {
  private readonly counting = new Newest();
  private readonly catalogue = inject(CatalogueApi);
  private readonly values = inject(AppVariables);
  private isDue = false;

  /** Asks the server, once for all who want to know after the same change. */
  refresh(): void {
    if (this.isDue) return;
    this.isDue = true;
    queueMicrotask(() => {
      this.isDue = false;
      this.counting.ask(this.catalogue.getCartListCount()).then(
        (count) => (this.values.count = count),
        () => undefined, // the last number stays
      );
    });
  }
}
