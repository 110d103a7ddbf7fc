import { Directive, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from '../../utility/pages/stack.ts';

/** How a filter was closed. */
export interface FilterResult {
  isFilterApply: boolean;
  isFilterClear: boolean;
}

/**
 * The base class of the wallet's filters, which open as modals. If a filter is opened by its URL, the list that it
 * filters opens instead.
 */
@Directive()
export abstract class WalletFilter<Model extends FilterResult> {
  /**
   * The list's filter. The modal's close button also writes the form's values into this record, although the customer
   * hasn't applied them.
   */
  readonly filterModel = input({} as Model);
  private readonly overlay = inject(IonModalToken, { optional: true });

  constructor(listPath: string) {
    if (!this.overlay) void inject(Stack).replacePage(listPath);
  }

  protected abstract getChosenValues(): Partial<Model>;

  protected async apply(): Promise<void> {
    await this.closeWith({ isFilterApply: true, isFilterClear: false });
  }

  protected clearFilter(): void {
    void this.closeWith({ isFilterApply: false, isFilterClear: true });
  }

  protected close(): void {
    Object.assign(this.filterModel(), this.getChosenValues());
    void this.overlay?.dismiss();
  }

  private async closeWith(result: FilterResult): Promise<void> {
    await this.overlay?.dismiss(Object.assign(this.filterModel(), this.getChosenValues(), result));
  }
}
