import { Directive, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { ModalPopupTypeEnum } from '../../common/enums.ts';
import type { WalletBalances } from '../../records/wallet.ts';
import { isUnanswered } from '../../utility/asking/until-answered.ts';
import { Busy } from '../../utility/busy.ts';
import { Dialogs } from '../../utility/messages/dialogs.ts';
import { WalletList } from './wallet-list.ts';

addIcons({ add });

interface Request {
  ID: number;
}

/** What the customer has asked the operator for. What is still open can be cancelled. */
@Directive()
export abstract class WalletRequests<Entry extends Request, Report extends WalletBalances> extends WalletList<
  Entry,
  Report
> {
  protected readonly dialogs = inject(Dialogs);
  private readonly navigation = inject(NavController);
  private readonly cancelling = new Busy();
  /** The request whose cancellation is on its way. */
  protected readonly isCancleRequestLoaded = signal<number | undefined>(undefined);

  /** Labels of the question. */
  protected abstract readonly question: { header: string; message: string };
  /** Cancels a request, and gives the label that says how that ended. */
  protected abstract cancel(id: number): Promise<string>;

  protected async presentAlertConfirm({ ID }: Entry): Promise<void> {
    await this.cancelling.run(async () => {
      if (!(await this.isSure()) || !this.isInFront()) return;
      this.isCancleRequestLoaded.set(ID);
      try {
        const outcome = this.common.getLanguageResoureString(await this.cancel(ID));
        void this.showMessage(ModalPopupTypeEnum.Success, outcome);
      } catch (failure) {
        this.common.showFailure(failure);
        if (isUnanswered(failure)) void this.refresh(); // it may have been cancelled all the same
      } finally {
        this.isCancleRequestLoaded.set(undefined);
      }
    });
  }

  private async isSure(): Promise<boolean> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const { header, message } = this.question;
    const buttons = [
      { text: text('admin.common.cancel'), role: 'cancel', cssClass: 'secondary' },
      { text: text('common.ok'), role: 'ok' },
    ];
    const options = { header: text(header), message: text(message), cssClass: 'my-custom-class', buttons };
    return (await this.dialogs.ask(options)) === 'ok';
  }

  protected openForm(path: string): void {
    void this.navigation.navigateForward(path, { queryParams: { showBack: true } });
  }
}

/** How a request stands: the look of it, and the label for it. */
interface Standing {
  look: 'good' | 'pending' | 'bad' | '';
  label: string;
}

const standings: Partial<Record<string, Standing>> = {
  Pending: { look: 'pending', label: 'wallet.status.pending' },
  Confirmed: { look: 'good', label: 'wallet.status.confirmed' },
  Confirm: { look: 'good', label: 'wallet.status.confirmed' },
  'Un-confirm': { look: '', label: 'wallet.status.unconfirmed' },
  Cancelled: { look: 'bad', label: 'Cancelled' },
  Rejected: { look: 'bad', label: 'wallet.status.rejected' },
};

/** A status that nobody knows shows as it comes. */
export const standing = (status: string): Standing => standings[status] ?? { look: '', label: status };
