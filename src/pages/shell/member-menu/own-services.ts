import { Injector, Service, computed, inject, signal } from '@angular/core';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';

/**
 * Finds out whether the customer also provides services, because only providers see a dashboard in the menu. This needs
 * its own request, as the server sends the same menu to everybody.
 */
@Service()
export class ProviderRole {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly values = inject(AppVariables);

  private readonly loading = new Busy();
  private readonly answer = signal<{ customerId: number; offersServices: boolean } | undefined>(undefined);
  readonly offersServices = computed(() => this.isAnswered() && !!this.answer()?.offersServices);

  private isAnswered(): boolean {
    return this.values.isLoggedIn && this.answer()?.customerId === this.values.customerId;
  }

  /** Asks the server once for each customer. If no answer arrives, the next call asks again. */
  async load(): Promise<void> {
    if (!this.values.isLoggedIn || this.isAnswered()) return;
    await this.loading.run(async () => {
      const { customerId } = this.values;
      const { VendorService } = await loadInBackground(() => import('../../../services/server/vendor.service.ts'));
      try {
        const dashboard = await this.common.ask(this.injector.get(VendorService).GetVendorDashBoardData(), 'a');
        this.answer.set({ customerId, offersServices: !!dashboard?.ResponseStatus });
      } catch (failure) {
        if (isRefusal(failure)) this.answer.set({ customerId, offersServices: false });
      }
    });
  }
}
