import { parseUrl } from '../../../platform/links.ts';

interface InvitationTexts {
  text: string;
  link: string;
  storeName: string;
  referralCode: string;
}

/** Finds the sentence with the placeholder of the referral code. */
const referralSentence = /[^.!?؟]*\{0\}[^.!?؟]*[.!?؟]?/;

/** Returns the text and the link to invite somebody; undefined if the link isn't a valid URL. */
export function createInvitation({ text, link, storeName, referralCode }: InvitationTexts) {
  const address = parseUrl(link.replace('%Store.Name%', storeName));
  if (!address) return undefined;
  let message = text.replaceAll('%Store.Name%', storeName);
  if (referralCode) {
    address.searchParams.set('referralCode', referralCode);
    message = `${message.replace('{0}', referralCode)} `;
  } else {
    message = message.replace(referralSentence, '');
  }
  return { message, subject: 'Share', url: address.href, files: [], chooserTitle: 'Pick an app' };
}
