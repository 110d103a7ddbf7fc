import { Injector, Service, computed, inject, signal } from '@angular/core';
import { isRefusal } from '../../../utility/asking/failures.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { loadInBackground } from '../../../utility/pages/load-code.ts';

/** Whether the customer offers services. The operator's menu is the same for everybody: only the server can tell. */
@Service()
export class OwnServices {
  private readonly common = inject(CommonUtility);
  private readonly injector = inject(Injector);
  private readonly values = inject(AppVariables);

  private readonly asking = new Busy();
  private readonly answer = signal<{ customerId: number; offers: boolean } | undefined>(undefined);
  readonly offered = computed(() => this.isAnswered() && !!this.answer()?.offers);

  private isAnswered(): boolean {
    return this.values.isLoggedIn && this.answer()?.customerId === this.values.customerId;
  }

  /** Once a login. Without an answer the next one who opens the menu asks again. */
  async find(): Promise<void> {
    if (!this.values.isLoggedIn || this.isAnswered()) return;
    await this.asking.run(async () => {
      const { customerId } = this.values;
      const { VendorService } = await loadInBackground(() => import('../../../services/server/vendor.service.ts'));
      try {
        const board = await this.common.ask(this.injector.get(VendorService).GetVendorDashBoardData(), 'a');
        this.answer.set({ customerId, offers: !!board?.ResponseStatus });
      } catch (failure) {
        if (isRefusal(failure)) this.answer.set({ customerId, offers: false });
      }
    });
  }
}
