export interface ShareFacts {
  text: string;
  link: string;
  store: string;
  referralCode: string;
}

/** The sentence that hands on the referral code. */
const codeSentence = /[^.!?؟]*\{0\}[^.!?؟]*[.!?؟]?/;

/** What is shared to invite somebody; undefined when the store's address is none. */
export function shareSheet({ text, link, store, referralCode }: ShareFacts) {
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
