import { fetchWithTimeout } from '../platform/request.ts';
import type { CommonUtility } from '../utility/common-utility.ts';

const mainScriptPattern = /<script src="(main[^"]*)"/;

/** True if the site has a newer version than the one that runs here; undefined if the site can't be reached. */
export async function hasNewVersion(): Promise<boolean | undefined> {
  // Without this parameter the service worker would answer with the old page.
  const request = fetchWithTimeout('/?ngsw-bypass', { cache: 'no-store' });
  const html = await request.then((answer) => answer.text()).catch(() => '');
  const [, newestScript] = mainScriptPattern.exec(html) ?? []; // undefined if the site didn't answer
  return newestScript ? !document.querySelector(`script[src="${newestScript}"]`) : undefined;
}

/** The texts are also the keys of their labels. */
export const restartQuestions = {
  newVersion: 'A new version is available, do you want to load it?',
  missingPart: 'A part is missing. Do you want to load the page again?',
} as const;

/**
 * Asks whether the application may be loaded again. Forms then store what the customer has typed, and fill it in when
 * they open again.
 */
export function offerRestart(common: CommonUtility, question: string): void {
  if (!confirm(common.getLanguageResoureString(question) || question)) return;
  dispatchEvent(new Event('restart'));
  location.reload();
}
