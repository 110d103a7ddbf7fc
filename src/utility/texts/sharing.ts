import { environment } from '../../environments/environment.ts';
import { onDevice } from '../../platform/device.ts';
import { openApplication } from '../../platform/links.ts';

/** What a customer passes on to friends. */
export interface ShareContent {
  message: string;
  subject: string;
  url: string | URL;
  files?: string[];
  chooserTitle?: string;
}

type Way = keyof typeof environment.sharing;

/** The address with its placeholders filled in, percent-encoded. */
export const fill = (address: string, content: ShareContent) =>
  address.replace(/\{(message|subject|url)\}/g, (_, name: 'message') => encodeURIComponent(String(content[name])));

/** Shares in one way. The outcome is not reported: the other application has taken over, or a page that stands in for it. */
export function shareVia(way: Way): (content: ShareContent) => void {
  const open = async (content: ShareContent) => {
    const addresses = environment.sharing[way].map((address) => fill(address, content));
    for (const address of onDevice() ? addresses : addresses.slice(-1)) if (await openApplication(address)) return;
  };
  return (content) => void open(content).catch(() => undefined);
}
