import { fetchWithTimeout } from '../platform/request.ts';

const mainScriptPattern = /<script src="(main[^"]*)"/;

/** True if the site has a newer version than the one that runs here; undefined if the site can't be reached. */
export async function hasNewVersion(): Promise<boolean | undefined> {
  // Without this parameter the service worker would answer with the old page.
  const answer = fetchWithTimeout('/?ngsw-bypass', { cache: 'no-store' });
  const html = await answer.then((reply) => reply.text()).catch(() => '');
  const [, currentScript] = mainScriptPattern.exec(html) ?? []; // missing if the request failed or a proxy answered
  return currentScript ? !document.querySelector(`script[src="${currentScript}"]`) : undefined;
}

export function offerNewVersion(): void {
  if (confirm('A new version is available, do you want to load it?')) location.reload();
}
