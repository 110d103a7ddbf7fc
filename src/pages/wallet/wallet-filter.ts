import { Directive, inject, input } from '@angular/core';
import { IonModalToken } from '@ionic/angular/ion-modal-token';
import { Stack } from '../../utility/pages/stack.ts';

/** How a filter was left. */
export interface FilterEnd {
  isFilterApply: boolean;
  isFilterClear: boolean;
}

/** What a list shows, to choose in a modal. By its own address it gives way to its list. */
@Directive()
export abstract class WalletFilter<Model extends FilterEnd> {
  /** The list's record. What is chosen here stays in it, also when the list takes no notice. */
  readonly filterModel = input({} as Model);
  private readonly overlay = inject(IonModalToken, { optional: true });

  constructor(listPath: string) {
    if (!this.overlay) void inject(Stack).replacePage(listPath);
  }

  protected abstract choices(): Partial<Model>;

  protected async apply(): Promise<void> {
    await this.end({ isFilterApply: true, isFilterClear: false });
  }

  protected clearFilter(): void {
    void this.end({ isFilterApply: false, isFilterClear: true });
  }

  protected close(): void {
    Object.assign(this.filterModel(), this.choices());
    void this.overlay?.dismiss();
  }

  private async end(how: FilterEnd): Promise<void> {
    await this.overlay?.dismiss(Object.assign(this.filterModel(), this.choices(), how));
  }
}
