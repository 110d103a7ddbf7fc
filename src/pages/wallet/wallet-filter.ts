import { Directive, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from '../../utility/pages/stack.ts';

/** How a filter was closed. */
export interface FilterResult {
  isFilterApply: boolean;
  isFilterClear: boolean;
}

/**
 * The base class of the wallet's filters, which open as modals. If a filter is opened by its URL, the list opens
 * instead.
 */
@Directive()
export abstract class WalletFilter<Model extends FilterResult> {
  /** The list's filter record. It also keeps choices that the customer hasn't applied. */
  readonly filterModel = input({} as Model);
  private readonly overlay = inject(IonModalToken, { optional: true });

  constructor(listPath: string) {
    if (!this.overlay) void inject(Stack).replacePage(listPath);
  }

  protected abstract getChoices(): Partial<Model>;

  protected async apply(): Promise<void> {
    await this.closeWith({ isFilterApply: true, isFilterClear: false });
  }

  protected clearFilter(): void {
    void this.closeWith({ isFilterApply: false, isFilterClear: true });
  }

  protected close(): void {
    Object.assign(this.filterModel(), this.getChoices());
    void this.overlay?.dismiss();
  }

  private async closeWith(result: FilterResult): Promise<void> {
    await this.overlay?.dismiss(Object.assign(this.filterModel(), this.getChoices(), result));
  }
}
