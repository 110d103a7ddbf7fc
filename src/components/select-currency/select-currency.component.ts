import { Component, inject, signal } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { AppApiService } from '../../services/app-api.service.ts';
import { EventsService } from '../../services/events.service.ts';
import { AppVariables } from '../../utility/app-variables.ts';
import { Busy } from '../../utility/busy.ts';
import { CommonUtility } from '../../utility/common-utility.ts';
import { ApiResultStatus } from '../../utility/enums.ts';
import { inFront } from '../../utility/in-front.ts';
import { KIT } from '../kit.ts';
import { SHARED } from '../shared.ts';

/** Lets the customer choose the currency of all prices. Closes with `langChange` true once the server has taken it. */
@Component({
  selector: 'app-select-currency',
  templateUrl: './select-currency.component.html',
  imports: [KIT, SHARED],
})
export class SelectCurrencyComponent {
  private readonly appApiService = inject(AppApiService);
  private readonly common = inject(CommonUtility);
  private readonly events = inject(EventsService);
  private readonly isInFront = inFront();
  private readonly overlay = inject(IonModalToken);
  protected readonly values = inject(AppVariables);

  protected readonly marked = signal(this.values.selectedCurrency?.Id);
  protected readonly saving = new Busy();

  protected changeCurreny(id: number): void {
    this.marked.set(id);
  }

  protected updateMemberAppSetting(): Promise<void> {
    return this.saving.run(async () => {
      const { values } = this;
      const last = values.selectedCurrency;
      const next = values.availableCurrency?.find(({ Id }) => Id === this.marked());
      if (!next || next.Id === last?.Id) return;
      this.hold(next);
      try {
        const { Status } = await this.common.ask(this.appApiService.updateCurencyApi(next.Id));
        if (Status !== ApiResultStatus.Success) throw undefined;
      } catch (failure) {
        this.hold(last);
        return this.common.showFailure(failure);
      }
      if (!this.isInFront()) return this.takeBack(last);
      this.events.reloadedhomepageProduct.next(true);
      void this.overlay.dismiss({ langChange: true });
    });
  }

  /** Whoever has closed the choice goes on with the amounts that stand there. */
  private takeBack(last: typeof this.values.selectedCurrency): void {
    this.hold(last);
    this.appApiService.updateCurencyApi(last?.Id).subscribe({ error: () => undefined });
  }

  private hold(currency: typeof this.values.selectedCurrency): void {
    this.values.selectedCurrency = currency;
    this.values.selectedCurrencyId = currency?.Id;
    this.values.currencySymbol = currency?.Symbol ?? this.values.currencySymbol;
    this.common.keep('selectedCurrencyId', currency?.Id);
  }

  protected closeModal(): void {
    void this.overlay.dismiss();
  }
}
