/*
 * Returns an information text with its title in the caller's language. The name in the request
 * must have both a title label and a text; otherwise the answer is a plain Fail status without
 * content.
 */
import { ApiResultStatus } from '../../src/common/enums.ts';
import type { ContentTopic } from '../../src/records/information.ts';
import { encryptJson } from '../cipher.ts';
import { labelText } from '../data/labels.ts';
import { topic } from '../data/topics.ts';
import { success, type Actions } from './action.ts';

/** The title of each information text, as the key of a label. */
const titleLabelKeys: Partial<Record<string, string>> = {
  AboutUs: 'appmenu.aboutus',
  PrivacyInfo: 'appmenu.privacypolicy',
  ConditionsOfUse: 'appmenu.termsconditions',
  CancellationInfo: 'order.payment.label.cancellationterms',
  CancellationPolicy: 'order.payment.label.cancellationterms',
  DeleteAccount: 'appmenu.deleteaccount',
};

export const topics: Actions = {
  'GET Enquiry/GetTopicReport': ({ systemName }: { systemName: string }, { language }) => {
    const title = titleLabelKeys[systemName];
    // Without a title, `topic` isn't called at all. A name thus has to be added to
    // `titleLabelKeys` before its text can be shown.
    const Body = title && topic(systemName, language);
    // Covers a name without a title as well as a missing or empty text.
    if (!Body) return { Status: ApiResultStatus.Fail };
    return { ...success, r: encryptJson<ContentTopic>({ Title: labelText(title, language), Body }) };
  },
};
