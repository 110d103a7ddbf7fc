import { Component, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Carts } from '../../../services/cart/carts.ts';
import { EventsService } from '../../../services/events.service.ts';
import { LoginCurrency } from '../../../services/start/login-currency.ts';
import { AppVariables } from '../../../utility/app-variables.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { IONIC } from '../../kit.ts';
import { SHARED } from '../../shared.ts';

/** Lets the customer choose the currency of all prices. The modal closes when the server has saved the choice. */
@Component({
  selector: 'app-select-currency',
  templateUrl: './select-currency.component.html',
  imports: [IONIC, SHARED],
})
export class SelectCurrencyComponent {
  private readonly carts = inject(Carts);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly loginCurrency = inject(LoginCurrency);
  private readonly overlay = inject(IonModalToken);
  protected readonly values = inject(AppVariables);

  protected readonly markedCurrencyId = signal(this.values.selectedCurrency?.Id);
  protected readonly saving = new Busy();

  protected changeCurreny(id: number): void {
    this.markedCurrencyId.set(id);
  }

  /** Sends the choice even if this currency is already shown, because the server can have stored another one. */
  protected updateMemberAppSetting(): Promise<void> {
    return this.saving.run(async () => {
      const id = this.markedCurrencyId();
      if (!id) return;
      try {
        if (!(await this.loginCurrency.change(id, this.isInFront))) return;
      } catch (failure) {
        return this.common.showFailure(failure);
      }
      this.events.reloadedhomepageProduct.next(true);
      this.carts.refresh();
      await this.overlay.dismiss({ langChange: true });
      const { common, values } = this;
      const pricesChangeAfterSignIn = values.selectedCurrency?.Symbol !== values.currencySymbol;
      if (pricesChangeAfterSignIn)
        common.showInformativeToast(common.getLanguageResoureString('selectcurrency.component.guest'));
    });
  }

  protected closeModal(): void {
    void this.overlay.dismiss();
  }
}
