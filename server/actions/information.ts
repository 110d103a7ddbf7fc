/*
 * Serves the information pages, such as the privacy policy, from a folder of HTML files. The
 * requested name selects both the file and the label for the title.
 */
import { readFile, readdir } from 'node:fs/promises';
import { ApiResultStatus } from '../../src/common/enums.ts';
import type { ContentTopic } from '../../src/records/information.ts';
import { encipherJson } from '../cipher.ts';
import { labelText } from '../data/labels.ts';
import { success, type Actions } from './action.ts';

const folder = new URL('../data/life/topics/', import.meta.url);

/** The title of each topic, as the key of its label. */
const titles: Record<string, string> = {
  AboutUs: 'appmenu.aboutus',
  ConditionsOfUse: 'appmenu.termsconditions',
  DeleteAccount: 'appmenu.deleteaccount',
  PrivacyInfo: 'appmenu.privacypolicy',
};

export const information: Actions = {
  'GET Enquiry/GetTopicReport': async ({ systemName }: { systemName: string }, { language }) => {
    const file = `${systemName}.html`;
    // The name must equal an entry of the folder's listing before a file is read. A name with a
    // path in it, such as "../other", matches no entry and gets the Fail status.
    if (!(await readdir(folder)).includes(file)) return { Status: ApiResultStatus.Fail };
    const Body = await readFile(new URL(file, folder), 'utf8');
    // A topic that isn't in titles uses its own name as the label key.
    const Title = labelText(titles[systemName] ?? systemName, language);
    return { ...success, r: encipherJson<ContentTopic>({ Title, Body }) };
  },
};
