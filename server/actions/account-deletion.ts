/*
 * Answers the requests with which customers ask for the deletion of their account, look at a
 * pending request or withdraw it. The state is in `market.deletions`; the actions here only read
 * or change it by customer id and translate the outcome. What the first action returns depends on
 * the caller: a guest, a customer without a request, or one with a request.
 */
import type { AccountDeletionRequest, DeletionReason } from '../../src/records/account.ts';
import { encryptJson } from '../cipher.ts';
import { daysToReconsider, deletionReasons } from '../market/account/deletions.ts';
import { translate, type Texts } from '../texts.ts';
import type { Actions } from './action.ts';

const deletionRequestedText = [
  'We have your request. Your account will be deleted in {0} days; until then you can change your mind.',
  'Tenemos tu solicitud. Eliminaremos tu cuenta en {0} días; hasta entonces puedes cambiar de idea.',
  'وصلنا طلبك. سنحذف حسابك خلال {0} يومًا، ويمكنك تغيير رأيك حتى ذلك الحين.',
] as const;
const requestWithdrawnText = [
  'Your account stays. We’re glad to keep you.',
  'Tu cuenta sigue activa. Nos alegra que te quedes.',
  'سيبقى حسابك. يسعدنا بقاؤك معنا.',
] as const;

/**
 * Brings a reason's names into the order of the other texts here: English, Spanish, Arabic.
 * Another order would show the wrong language.
 */
const reasonTexts = ({ ar, es, name }: (typeof deletionReasons)[number]): Texts => [name, es, ar];

export const accountDeletion: Actions = {
  'GET Customer/GetDeleteAccountRequest': (_request, { customer, language, market }) => {
    // Uses `customer` rather than `member`, since reading `member` would answer guests with HTTP
    // 401.
    if (!customer) return { g: daysToReconsider };
    const pendingDeletion = market.deletions.ofCustomer(customer.id);
    if (!pendingDeletion) {
      const reasons = deletionReasons.map((reason): DeletionReason => ({
        Id: reason.id,
        Name: translate(reasonTexts(reason), language),
        Key: reason.key,
      }));
      // The reasons to choose from go into `h`, a pending request into `r`; a reply has only one
      // of the two.
      return { g: daysToReconsider, h: encryptJson(reasons) };
    }
    const { requestedAt, id, reason } = pendingDeletion;
    const record = {
      Id: id,
      CreatedOnUtc: new Date(requestedAt).toISOString(),
      Description: translate(reasonTexts(reason), language),
    };
    return { g: daysToReconsider, r: encryptJson<AccountDeletionRequest>(record) };
  },

  'POST Customer/DeleteAccountRequest': ({ a }: { a: string }, { language, market, member }) => {
    market.deletions.request(member.id, a);
    return { r: translate(deletionRequestedText, language, daysToReconsider) };
  },

  'POST Customer/CancelDeleteAccountRequest': ({ e }: { e: string }, { language, market, member }) => {
    // The id of the request arrives as text, hence the conversion.
    market.deletions.withdraw(member.id, Number(e));
    return { r: translate(requestWithdrawnText, language) };
  },
};
