/*
 * Keeps the state of an account deletion: either a pending request or the reasons to choose from,
 * both read by load. Sending a request and withdrawing one each end with another load, so the
 * state shown afterwards is the server's and not a local guess. load has to run before the form is
 * used, because the reasons and the number of days in the confirmation come from it.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { form, required } from '@angular/forms/signals';
import type { AccountDeletionRequest, DeletionReason } from '../../../records/account.ts';
import { EnquiryService } from '../../../services/server/enquiry.service.ts';
import { Busy } from '../../../utility/busy.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { Loading } from '../../../utility/lists/loading.ts';
import { Dialogs } from '../../../utility/messages/dialogs.ts';
import { inFront } from '../../../utility/pages/in-front.ts';
import { withCount } from '../../../utility/texts/with-count.ts';

const missingReasonLabel = 'Account.Delete.Select.Reason.Placeholder';

@Injectable()
export class AccountDeletion {
  private readonly common = inject(CommonUtility);
  private readonly dialogs = inject(Dialogs);
  private readonly enquiry = inject(EnquiryService);
  private readonly isInFront = inFront();

  private readonly reasons = signal<readonly DeletionReason[]>([]);
  private readonly request = signal<AccountDeletionRequest | undefined>(undefined);
  private readonly daysToReconsider = signal(0);
  readonly loading = new Loading();

  /** The customer's pending request to delete the account. Without one, the server sends reasons to choose from. */
  readonly pendingRequest = computed(() => (this.reasons().length ? undefined : this.request()));
  readonly reasonChoices = computed(() => this.reasons().map(({ Key: Value, Name: Text }) => ({ Text, Value })));
  readonly withdrawing = new Busy();
  /**
   * The form starts with an empty reason, which fails the required check. Submitting without a
   * choice therefore ends in the toast and never reaches the confirmation.
   */
  readonly form = form(signal({ reason: '' }), (path) => required(path.reason, { message: missingReasonLabel }), {
    submission: {
      action: (tree) => this.confirmAndSend(tree().value().reason),
      onInvalid: () => this.common.showErrorToast(this.common.getLanguageResoureString(missingReasonLabel)),
    },
  });

  load(): Promise<void> {
    return this.loading.run(async () => {
      const { g, h, r } = await this.common.ask(this.enquiry.GetDeleteAccountRequest());
      // An answer without a number keeps the previous one, while a 0 from the server is taken
      // over.
      this.daysToReconsider.set(g ?? this.daysToReconsider());
      this.request.set(this.common.readField(r));
      this.reasons.set(this.common.readField(h) ?? []);
    });
  }

  private async confirmAndSend(reasonKey: string): Promise<void> {
    const text = (key: string) => this.common.getLanguageResoureString(key);
    const note = withCount(text('account.deletion.request.confirmation.note'), this.daysToReconsider());
    const answer = await this.dialogs.ask({
      cssClass: 'warning-alert',
      header: text('confirm.delete.account'),
      message: note,
      buttons: [
        { text: text('Common.Cancel'), role: 'cancel' },
        { text: text('Common.OK'), role: 'ok' },
      ],
    });
    // Any answer but 'ok' counts as a refusal. The page is checked too, as the customer can leave
    // it while the dialog is open.
    if (answer !== 'ok' || !this.isInFront()) return;
    const { r } = await this.common.ask(this.enquiry.DeleteAccount(reasonKey));
    // Old reasons would make pendingRequest hide a request, and would stay on offer if the reload
    // brought nothing.
    this.reasons.set([]);
    await this.showMessageAndReload(r);
    if (!r && !this.pendingRequest()) throw undefined; // nothing says that the server has taken the request
  }

  async withdraw({ Id }: AccountDeletionRequest): Promise<void> {
    await this.withdrawing.run(async () => {
      try {
        const { r } = await this.common.ask(this.enquiry.CancelDeleteAccount(Id));
        await this.showMessageAndReload(r);
      } catch (failure) {
        this.common.showFailure(failure);
      }
    });
  }

  /**
   * Waits for the reload, because confirmAndSend reads pendingRequest directly afterwards.
   */
  private async showMessageAndReload(message: string | null | undefined): Promise<void> {
    this.common.showSuccessToast(message ?? '');
    await this.load();
  }
}
