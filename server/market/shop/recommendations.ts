/*
 * Sends a mail about a product to a friend's address and answers the caller with a success flag
 * and a translated text. A request must pass the address check first and the hourly limit second;
 * only then is its time recorded and the mail handed to the outbox. The send times live in memory,
 * so a new instance starts counting from zero.
 */
import { msPerHour } from '../../../src/common/durations.ts';
import type { ProductRecommendation } from '../../../src/records/shop.ts';
import type { Product } from '../../data/shop.ts';
import { translate, type LanguageId, type Texts } from '../../texts.ts';
import type { Customer } from '../account/customers.ts';
import type { Clock } from '../clock.ts';
import type { Outbox } from '../outbox.ts';

const maxMailsPerHour = 20;

const mailText = [
  '{0} thought of you when seeing “{1}” at Korvalo. {2} (Answers go to {3}.)',
  '{0} ha pensado en ti al ver “{1}” en Korvalo. {2} (Las respuestas van a {3}.)',
  'فكّر بك {0} عند رؤية “{1}” في Korvalo. {2} (تصل الردود إلى {3}.)',
] as const;
const sentText = ['Your friend has mail.', 'Tu amigo ya tiene un correo.', 'وصلت رسالة إلى صديقك.'] as const;
const wrongAddressText = ['Check the addresses.', 'Revisa las direcciones.', 'تحقق من العناوين.'] as const;
const tooManyMailsText = [
  'That’s enough mail for now. Try again in an hour.',
  'Ya son muchos correos por ahora. Inténtalo de nuevo en una hora.',
  'يكفي هذا القدر من الرسائل الآن. حاول مجددًا بعد ساعة.',
] as const;

/** The mails with which customers recommend products to friends. */
export class Recommendations {
  private readonly clock: Clock;
  private readonly outbox: Outbox;
  private readonly sentTimesByCustomer = new Map<number, number[]>();

  constructor(clock: Clock, outbox: Outbox) {
    this.clock = clock;
    this.outbox = outbox;
  }

  send(
    product: Product,
    { firstName, id }: Customer,
    { FriendEmail, PersonalMessage, YourEmailAddress }: ProductRecommendation,
    language: LanguageId,
  ): { SuccessfullySent: boolean; Result: string } {
    // The flag compares identity, so success must be reported with the `sentText` constant itself,
    // not with a copy of it.
    const makeResult = (texts: Texts) => ({ SuccessfullySent: texts === sentText, Result: translate(texts, language) });
    const now = this.clock.now();
    // A mail sent exactly one hour ago no longer counts, because the comparison is strict.
    const sentLastHour = (this.sentTimesByCustomer.get(id) ?? []).filter((time) => time > now - msPerHour);
    // White space is not allowed in an address, because a line break could add another header to the mail.
    if (![FriendEmail, YourEmailAddress].every((address) => /^[^\s@]+@[^\s@]+$/.test(address))) {
      return makeResult(wrongAddressText);
    }
    // The 21st mail within an hour is turned down. Refused requests are not recorded, so repeated
    // attempts don't prolong the wait.
    if (sentLastHour.length >= maxMailsPerHour) return makeResult(tooManyMailsText);
    // Storing the filtered list drops expired times, so a customer's entry never grows beyond
    // `maxMailsPerHour`.
    this.sentTimesByCustomer.set(id, [...sentLastHour, now]);
    this.outbox.send(
      FriendEmail,
      translate(mailText, language, firstName, product.name, PersonalMessage ?? '', YourEmailAddress),
    );
    return makeResult(sentText);
  }
}
