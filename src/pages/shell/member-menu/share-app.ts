export interface ShareContent {
  text: string;
  link: string;
  store: string;
  referralCode: string;
}

/** The sentence of the text that contains the referral code. */
const codeSentence = /[^.!?؟]*\{0\}[^.!?؟]*[.!?؟]?/;

/** The text and the link to invite somebody; undefined if the link isn't a valid URL. */
export function shareSheet({ text, link, store, referralCode }: ShareContent) {
  const address = URL.parse(link.replace('%Store.Name%', store));
  if (!address) return undefined;
  let message = text.replaceAll('%Store.Name%', store);
  if (referralCode) {
    address.searchParams.set('referralCode', referralCode);
    message = `${message.replace('{0}', referralCode)} `;
  } else {
    message = message.replace(codeSentence, '');
  }
  return { message, subject: 'Share', url: address.href, files: [], chooserTitle: 'Pick an app' };
}
