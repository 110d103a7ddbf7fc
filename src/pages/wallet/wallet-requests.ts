import { Directive, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import type { Observable } from 'rxjs';
import { ApiResultStatus, ModalPopupTypeEnum } from '../../common/enums.ts';
import type { ApiReply } from '../../records/envelope.ts';
import type { WalletBalances } from '../../records/wallet.ts';
import { Busy } from '../../utility/busy.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { WalletList } from './wallet-list.ts';

addIcons({ add });

interface RequestEntry {
  ID: number;
  Status: string;
}

/** The base class of the lists of requested top-ups and withdrawals. Pending requests can be cancelled. */
@Directive()
export abstract class WalletRequests<Entry extends RequestEntry, Report extends WalletBalances> extends WalletList<
  Entry,
  Report
> {
  protected readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly cancelling = new Busy();
  /** The id of the request that is being cancelled. */
  protected readonly isCancleRequestLoaded = signal<number | undefined>(undefined);

  /** The label keys of the question that the customer has to confirm before a request is cancelled. */
  protected abstract readonly cancelQuestion: { header: string; message: string };
  /** The status of requests that were cancelled. */
  protected abstract readonly cancelledStatus: string;
  /** Cancels a request with `sendCancellation`, and returns the label key of the result. */
  protected abstract cancel(id: number): Promise<string>;

  /** If the reply to a cancellation is lost, the list shows whether the request was cancelled nevertheless. */
  protected sendCancellation(cancellation: Observable<ApiReply>, id: number): Observable<ApiReply> {
    const findLostReply = async () => {
      await this.refresh();
      if (this.allRecordList.hasFailed()) throw this.allRecordList.failure();
      const entry = this.allRecordList.items().find(({ ID }) => ID === id);
      return entry?.Status === this.cancelledStatus ? { Status: ApiResultStatus.Success } : undefined;
    };
    return this.sendOnce(cancellation, { findLostReply });
  }

  protected async presentAlertConfirm({ ID }: Entry): Promise<void> {
    await this.cancelling.run(async () => {
      if (!(await this.confirmCancellation()) || !this.isInFront()) return;
      this.isCancleRequestLoaded.set(ID);
      try {
        const resultText = this.common.getLanguageResoureString(await this.cancel(ID));
        void this.showMessage(ModalPopupTypeEnum.Success, resultText);
      } catch (failure) {
        this.common.showFailure(failure);
        void this.refresh(); // the operator may have decided about the request meanwhile
      } finally {
        this.isCancleRequestLoaded.set(undefined);
      }
    });
  }

  private async confirmCancellation(): Promise<boolean> {
    const findLabel = (key: string) => this.common.getLanguageResoureString(key);
    const { header, message } = this.cancelQuestion;
    const buttons = [
      { text: findLabel('common.no'), role: 'cancel', cssClass: 'secondary' },
      { text: findLabel('common.yes'), role: 'yes' },
    ];
    const options = { header: findLabel(header), message: findLabel(message), cssClass: 'my-custom-class', buttons };
    return (await this.dialogs.ask(options)) === 'yes';
  }

  protected openForm(path: string): void {
    void this.navigation.navigateForward(path, { queryParams: { showBack: true } });
  }
}

interface StatusAppearance {
  colourClass: 'good' | 'pending' | 'bad' | '';
  label: string;
}

const appearanceByStatus: Partial<Record<string, StatusAppearance>> = {
  Pending: { colourClass: 'pending', label: 'wallet.status.pending' },
  Confirmed: { colourClass: 'good', label: 'wallet.status.confirmed' },
  Confirm: { colourClass: 'good', label: 'wallet.status.confirmed' },
  'Un-confirm': { colourClass: '', label: 'wallet.status.unconfirmed' },
  Cancelled: { colourClass: 'bad', label: 'Cancelled' },
  Rejected: { colourClass: 'bad', label: 'wallet.status.rejected' },
};

/** Returns the colour and the label for a request's status. An unknown status is shown unchanged. */
export const requestStatus = (status: string): StatusAppearance =>
  appearanceByStatus[status] ?? { colourClass: '', label: status };
