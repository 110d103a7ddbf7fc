/*
 * Lets the customer send a product's details to a friend by mail. A product id in the navigation
 * state makes resetForm empty the form and fill in the sender's address from the server.
 * Submitting checks the fields, sends the mail and then goes through resetForm again, so the form
 * is ready for another friend.
 */
import { Component, effect, inject, signal, untracked } from '@angular/core';
import { form, maxLength, required, validate, type SchemaPath } from '@angular/forms/signals';
import { IONIC } from '../../../components/kit.ts';
import { SHARED } from '../../../components/shared.ts';
import { OrderService } from '../../../services/server/order.service.ts';
import { CommonUtility } from '../../../utility/common-utility.ts';
import { LatestRequest } from '../../../utility/lists/latest-request.ts';
import { navigationState } from '../../../utility/pages/navigation-state.ts';
import { redirectIfMissing } from '../../../utility/pages/redirect-if-missing.ts';
import { validateEmailAddress } from '../../../utility/texts/typed-texts.ts';
import { allowOnlyWords } from '../only-words.ts';

const maxEmailLetters = 100;
const emptyMail = { friendEmail: '', yourEmail: '', message: '' };

function requireEmailAddress(path: SchemaPath<string>, missingMessage: string): void {
  required(path, { message: missingMessage });
  maxLength(path, maxEmailLetters);
  // An empty value is left to the required check, so the customer doesn't get two messages for one
  // missing address.
  validate(path, ({ value }) =>
    value() && !validateEmailAddress(value()) ? { kind: 'address', message: 'admin.common.wrongemail' } : undefined,
  );
}

/** The form to recommend a product to a friend. The server writes and sends the mail. */
@Component({
  selector: 'app-email-to-friend',
  templateUrl: './email-to-friend.page.html',
  imports: [IONIC, SHARED],
})
export class EmailToFriendPage {
  private readonly common = inject(CommonUtility);
  private readonly latestRequest = new LatestRequest();
  private readonly orderService = inject(OrderService);

  private readonly state = navigationState<{ productItemId?: number }>();
  protected readonly isEmailDataLoaded = signal(false);

  protected readonly emailForm = form(
    signal(emptyMail),
    (mail) => {
      requireEmailAddress(mail.friendEmail, 'Admin.Address.Fields.Email.Required');
      requireEmailAddress(mail.yourEmail, 'products.emailafriend.youremailaddress.required');
      // The message is optional, since no required check is set for it.
      allowOnlyWords(mail.message, 'Please use letters and spaces only.');
    },
    { submission: { action: () => this.send() } },
  );

  constructor() {
    redirectIfMissing(() => this.state()?.productItemId, '/app');
    effect(() => {
      const id = this.state()?.productItemId;
      // Untracked, because resetForm reads signals before its first await, and the effect should
      // depend on the state alone.
      if (id) untracked(() => void this.resetForm(id));
    });
  }

  private async resetForm(productItemId: number): Promise<void> {
    this.isEmailDataLoaded.set(false);
    // Emptied before the request, so nothing typed for an earlier product is left while the
    // address loads. It also makes the message count as untouched again.
    this.emailForm().reset(emptyMail);
    try {
      const request = this.common.ask(this.orderService.getProductByIdForEmail(productItemId));
      // A new product id can start this method again while an earlier request is still open, so
      // the requests go through one shared LatestRequest.
      const { YourEmailAddress } = await this.latestRequest.ask(request);
      this.emailForm.yourEmail().value.set(YourEmailAddress ?? '');
    } catch (failure) {
      this.common.showFailure(failure);
    }
    // Also reached after a failure. The customer can then type the address by hand.
    this.isEmailDataLoaded.set(true);
  }

  private async send(): Promise<void> {
    const { common, emailForm } = this;
    const { friendEmail, message, yourEmail } = emailForm().value();
    const ProductId = this.state()!.productItemId!;
    // A message that was never touched is sent as null. One that was typed and then deleted is
    // dirty and goes out as an empty text.
    const mail = {
      FriendEmail: friendEmail,
      PersonalMessage: emailForm.message().dirty() ? message : null,
      ProductId,
      ProductName: '',
      YourEmailAddress: yourEmail,
    } as const;
    const { Result, SuccessfullySent } = await common.require(this.orderService.sendProductDetailByEmail(mail), 'r');
    // Rejects with the server's own text. The entries stay, as the form is only reset after a mail
    // that was sent.
    if (!SuccessfullySent) throw Result;
    common.showSuccessToast(Result);
    await this.resetForm(ProductId);
  }
}
