import { fetchWithTimeout } from '../platform/request.ts';

const mainScriptPattern = /<script src="(main[^"]*)"/;

/** True if the site has a newer version than the one that runs here; undefined if the site can't be reached. */
export async function hasNewVersion(): Promise<boolean | undefined> {
  // Without this parameter the service worker would answer with the old page.
  const request = fetchWithTimeout('/?ngsw-bypass', { cache: 'no-store' });
  const html = await request.then((answer) => answer.text()).catch(() => '');
  const [, newestScript] = mainScriptPattern.exec(html) ?? []; // undefined if the site didn't answer
  return newestScript ? !document.querySelector(`script[src="${newestScript}"]`) : undefined;
}

export function offerNewVersion(): void {
  if (confirm('A new version is available, do you want to load it?')) location.reload();
}
