import { requestPage } from '../platform/request.ts';

const code = /<script src="(main[^"]*)"/;

/** Whether the site has another version by now than the one that runs here; undefined when it can't be asked. */
export async function hasNewVersion(): Promise<boolean | undefined> {
  const answer = requestPage('/?ngsw-bypass', { cache: 'no-store' }); // the offline worker would answer with what it has
  const page = await answer.then((reply) => reply.text()).catch(() => '');
  const [, current] = code.exec(page) ?? []; // none: somebody else answers in the site's place
  return current ? !document.querySelector(`script[src="${current}"]`) : undefined;
}

export function offerNewVersion(): void {
  if (confirm('A new version is available, do you want to load it?')) location.reload();
}
