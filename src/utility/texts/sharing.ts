/*
 * Fills configured addresses with the content to share and hands them to openApplication until one
 * opens. On a device they are tried in order; elsewhere just the last is used.
 */
import { environment } from '../../environments/environment.ts';
import { isOnDevice } from '../../platform/device.ts';
import { openApplication } from '../../platform/links.ts';

export interface ShareContent {
  message: string;
  subject: string;
  url: string | URL;
  files?: string[];
  chooserTitle?: string;
}

type Channel = keyof typeof environment.sharing;

/**
 * Encoding keeps an & or ? in the content from being read as part of the address. String() is
 * there because url may be a URL object.
 */
export const fillShareUrl = (address: string, content: ShareContent) =>
  address.replace(/\{(message|subject|url)\}/g, (_, name: 'message') => encodeURIComponent(String(content[name])));

/** Returns a function that opens another application, or its web page, to share a text. Failures are ignored. */
export function shareVia(channel: Channel): (content: ShareContent) => Promise<void> {
  const openChannel = async (content: ShareContent) => {
    const addresses = environment.sharing[channel].map((address) => fillShareUrl(address, content));
    for (const address of isOnDevice() ? addresses : addresses.slice(-1)) if (await openApplication(address)) return;
  };
  return (content) => openChannel(content).catch(() => undefined);
}
